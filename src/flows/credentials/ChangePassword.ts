/*
 * Checks a typed password change and hands it on to a verification step. `OnClickSave` tests the
 * form first, then asks the server about both passwords, and opens the verification by question or
 * by code if the answer is `DONE`. The screen is opened again with the result: success brings a
 * notice and a sign-out, failure an error message.
 */
import { EventTrack } from '@/core/analytics'
import { primaryCard, primaryNumber } from '@/core/cards'
import { loginEmail } from '@/core/loginEmail'
import { BY_QUESTION, memberRow } from '@/core/member'
import { boolean, email, text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { PasswordChangeQuestion } from '@/model/operations/credentials'
import { ValidatePassword } from '@/model/operations/signin'
import { Screen } from '@/runtime/part'
import { PASSWORDS_DIFFER, TERMS_NOT_AGREED } from '@/ui/forms/texts'
import { CHANGE_PASSWORD, PendingRec, signOut } from '@/ui/verify/pending'
import { askQuestion, verifyByCode } from '@/ui/verify/start'

const MIN_LENGTH = 6

/**
 * Checks the current and the new password. The verification step that follows sets the new one, and comes back here
 * with `SuccessChangePass`.
 */
export class ChangePassword extends Screen(
  'AccountPage',
  'ChangePassword',
  { Email: email(), SuccessChangePass: boolean(), FailedMessage: text() },
  { resultInputs: ['SuccessChangePass', 'FailedMessage'] },
) {
  CurrentPassword = ''
  NewPassword = ''
  NewPasswordConfirm = ''
  Terms = false

  override async OnInitialize() {
    // Set for a return after success, when the back key has to reach `OnAndroidBack` and sign the
    // member out. On a plain visit it is false.
    this.popup.leavesBackKey = this.SuccessChangePass
    if (this.SuccessChangePass)
      this.popup.success('Your password has been changed. Please sign in with the new one.', () => this.ClosePopup())
    if (this.FailedMessage) this.popup.error(this.FailedMessage)
    this.Email ||= await loginEmail()
  }

  OnClickTerms() {
    this.Terms = !this.Terms
  }

  /**
   * Gives the first problem found, or undefined if the form can be sent. The order matters: empty
   * fields are reported before a mismatch, and the terms come last.
   */
  private findProblem(): string | undefined {
    if (!this.CurrentPassword || !this.NewPassword || !this.NewPasswordConfirm) return 'Please fill out the required fields.'
    if (this.NewPassword !== this.NewPasswordConfirm) return PASSWORDS_DIFFER
    if (this.NewPassword.length < MIN_LENGTH) return 'The new password is too short.'
    if (!this.Terms) return TERMS_NOT_AGREED
  }

  async OnClickSave() {
    const problem = this.findProblem()
    if (problem) return this.popup.error(problem)
    EventTrack('Change Password', 'OnClick Save Changes Button')
    await this.busy(async () => {
      const { Email: email, NewPassword: newpass, CurrentPassword: curpass } = this
      const { Response } = await this.call(ValidatePassword, { email, newpass, curpass })
      // Any code but `DONE` ends the save with the server's own text, before a verification is
      // started.
      if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText)
      await this.OpenVerification(newpass)
    })
  }

  private async OpenVerification(Password: string) {
    const [member, card] = await Promise.all([memberRow(), primaryCard()])
    const pending = PendingRec({
      ReqType: CHANGE_PASSWORD,
      Email: this.Email,
      Password,
      MobileNumber: member?.MobileNo ?? '',
      CardNumber: await primaryNumber(),
      Fname: card?.FirstName ?? '',
    })
    // A question is drawn just for members who prefer that way. If none was asked for, or the
    // answer has no `SQId`, the next line falls back to verification by code, so the member is
    // never left without a step.
    const drawn =
      member?.SecPreference === BY_QUESTION ? (await this.call(PasswordChangeQuestion, { Email: this.Email })).Response : undefined
    await (drawn?.SQId ? askQuestion(this, pending, drawn) : verifyByCode(this, pending))
  }

  /** The notice closes first, so a member without a connection is not locked behind it. */
  private async ClosePopup() {
    this.popup.close()
    // Both flags are cleared before the sign-out, so a back press from now on takes the
    // `CardDetails` way in `OnAndroidBack`.
    this.popup.leavesBackKey = false
    this.SuccessChangePass = false
    await signOut()
  }

  OnAndroidBack() {
    this.popup.close()
    // After a successful change, leaving by the back key signs out just as closing the notice
    // does.
    return this.SuccessChangePass ? this.busy(signOut) : this.open('CardDetails', {}, { insteadOf: 'CardDetails' })
  }
}
