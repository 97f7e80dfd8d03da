/*
 * Draws two rows that open the address and password screens.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { keyOutline, mailOutline } from '@/ui/kit/icons'
import { Page } from '@/ui/kit/Page'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { LoginDetails } from './LoginDetails'

/**
 * The dots beside the password are fixed text and say nothing of its length. The address is read
 * from the fetched row.
 */
export default view(LoginDetails, screen => (
  <Page title="Login Details">
    <Fetched query={screen.GetLocalUserInfoes}>
      <Rows>
        <LinkRow icon={mailOutline} text="Edit email address" note={screen.CurrentEmailAddressVar} onClick={screen.OnClickEditEmail} />
        <LinkRow icon={keyOutline} text="Edit password" note="••••••••" onClick={screen.OnClickEditPassword} />
      </Rows>
    </Fetched>
  </Page>
))
