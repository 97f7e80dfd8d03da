/*
 * Draws the linking page from the screen's two flags and passes its four click handlers to the
 * shared `SocialNetwork` part.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import SocialNetwork from '@/ui/verify/SocialNetwork.view'
import { AccountSocialNetwork } from './AccountSocialNetwork'

/**
 * The part sits inside `Fetched` because both flags start as false, so without an answer a linked
 * account would look unlinked.
 */
export default view(AccountSocialNetwork, screen => (
  <Page>
    <Heading title="Social Networks">
      A linked account can get your notifications. With a linked Google account you also sign in without typing your password.
    </Heading>
    <Fetched query={screen.FetchSocialPreference}>
      <SocialNetwork
        IsUpdate
        IsFB={screen.IsFBLinked}
        IsGoogle={screen.IsGmailLinked}
        OnClickFB={screen.OnClickFB}
        OnClickGoogle={screen.OnClickGoogle}
        OnClickUnlinkFB={screen.OnClickUnlinkFB}
        OnClickUnlinkGoogle={screen.OnClickUnlinkGoogle}
      />
    </Fetched>
  </Page>
))
