/*
 * Finds the account of an email address and hands its data to the screen that offers ways to a new
 * password. The button handler trims and checks the address, then runs the lookup as busy and
 * shows a thrown error in a popup. The lookup asks for the account first and draws a question only
 * when that account exists and is active.
 */
import { isEmailAddress } from '@/core/validations'
import { DONE } from '@/model/memberService'
import { ForgotPassword } from '@/model/operations/recovery'
import { SecurityQuestionRandom } from '@/model/operations/verification'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { backToLogin } from './steps'

/** Finds the account of an e-mail address. */
export class ForgotPasswordStep1 extends Screen('ForgotCredentials', 'ForgotPasswordStep1', {}, { guests: true }) {
  EmailVar = ''

  async ButtonOnClick() {
    const email = this.EmailVar.trim()
    if (!isEmailAddress(email)) return this.popup.error('Please enter a valid email address.')
    const showError = (error: Error) => this.popup.error(errorMessage(error))
    await this.busy(() => handled('ForgotPasswordStep1.ButtonOnClick', () => this.findAccount(email), showError))
  }

  private async findAccount(email: string) {
    const { Response } = await this.call(ForgotPassword, { email })
    const { MessageCode, MessageText, CardNumber, AccountDetails, MemberDetails } = Response
    // There is no such account, or it is blocked.
    if (MessageCode !== DONE || AccountDetails.AccountStatus !== 'true') return this.popup.error(MessageText, () => backToLogin(this))
    const { Response: drawn } = await this.call(SecurityQuestionRandom, { email, reqtype: 'FGPW', remarks: '-' })
    // Either sign is enough to disable questions: with `WithSQ` "true" but an empty `SQId`, the
    // result is still true.
    const DisableSecQues = AccountDetails.WithSQ !== 'true' || drawn.SQId === ''
    // Kept as a function because it runs either at once or after the member has closed the notice
    // below.
    const openChoice = () =>
      this.open('ForgotPasswordStep2', {
        DisableSecQues,
        CardNumber,
        MobileNumber: MemberDetails.MobileNo,
        FirstName: MemberDetails.FName,
        EmailAddress: email,
        SecPref: AccountDetails.SecPreference,
      })
    if (!DisableSecQues) return openChoice()
    this.popup.notice('Your account has no registered security questions. Please continue in another way.', openChoice)
  }

  OnAndroidBack() {
    return backToLogin(this, { transition: 'slide' })
  }
}
