/*
 * Tells the member that the link has expired. The word "here" in that text becomes the link that
 * asks for a new one.
 */
import { view } from '@/runtime/view'
import { Heading } from '@/ui/kit/FormPage'
import { LinkedText } from '@/ui/kit/LinkedText'
import { Page } from '@/ui/kit/Page'
import { EmailPreferenceLink } from './EmailPreferenceLink'
import { LINK_EXPIRED } from './texts'

export default view(EmailPreferenceLink, screen => (
  <Page>
    <Heading title="Change Email Notification">
      <p>
        <LinkedText text={LINK_EXPIRED} links={{ here: screen.OnClickHere }} />
      </p>
    </Heading>
  </Page>
))
