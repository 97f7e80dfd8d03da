/*
 * Lists the two ways to recover the email address as rows, each tied to a click handler of the
 * screen, with the mobile number passed to the code row.
 */
import { view } from '@/runtime/view'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { Rows } from '@/ui/kit/Rows'
import { ForgotEmailStep2 } from './ForgotEmailStep2'
import { CodeRow, QuestionRow } from './Ways'

export default view(ForgotEmailStep2, screen => (
  <Page>
    <Heading title="Recover Email">How do you wish to recover your email address?</Heading>
    <Rows>
      <CodeRow mobile={screen.MobileNumber} onClick={screen.OnClickCode} />
      <QuestionRow onClick={screen.OnClickQuestion} />
    </Rows>
  </Page>
))
