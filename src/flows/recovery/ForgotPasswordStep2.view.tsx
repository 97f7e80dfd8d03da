/*
 * Shows the ways to recover the password, or a loading sign while the screen is about to open the
 * preferred one. The code row needs a mobile number and the question row depends on
 * `DisableSecQues`, so the reset link can be the one way left.
 */
import { view } from '@/runtime/view'
import { Heading } from '@/ui/kit/FormPage'
import { mailOutline } from '@/ui/kit/icons'
import { Page } from '@/ui/kit/Page'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { Loading } from '@/ui/kit/Waiting'
import { ForgotPasswordStep2 } from './ForgotPasswordStep2'
import { CodeRow, QuestionRow } from './Ways'

export default view(ForgotPasswordStep2, screen => (
  <Page>
    <Heading title="Recover Password">{screen.showsChoice && 'How do you wish to recover your password?'}</Heading>
    {screen.showsChoice ? (
      <Rows>
        {screen.MobileNumber && <CodeRow mobile={screen.MobileNumber} onClick={screen.OnClickCode} />}
        {!screen.DisableSecQues && <QuestionRow onClick={screen.OnClickQuestion} />}
        <LinkRow icon={mailOutline} text="Reset Link" note={`By mail to ${screen.EmailAddress}`} onClick={screen.SendEmail} />
      </Rows>
    ) : (
      <Loading />
    )}
  </Page>
))
