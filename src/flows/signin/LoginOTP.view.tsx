/*
 * Fills the shared one-time password page with the data of the current sign-in, the card number
 * without its blanks. Once the code is accepted, the page calls `CorrectVerificationHandler`,
 * which stores the number and opens the next stage.
 */
import { withoutBlanks } from '@/core/cardFormat'
import { view } from '@/runtime/view'
import OTPTemplate from '@/ui/verify/OTPTemplate.view'
import { LoginOTP } from './LoginOTP'
import { Progress } from './Stage'

export default view(LoginOTP, screen => (
  <OTPTemplate
    ReqType="UM"
    MobileNumber={screen.MobileNumber}
    CardNumber={withoutBlanks(screen.CardNumber)}
    Email={screen.Email}
    Fname={screen.GetFirstNameValue.value.Response}
    VerificationAccepted={screen.CorrectVerificationHandler}
    actions={<Progress signIn={screen.signIn} />}
  />
))
