import { problemOf } from '@/core/lostAnswer'
import { DONE } from '@/model/memberService'
import {
  EncryptPassword,
  GetUserForUpdate,
  LoginChangePassword,
  UpdateUser,
  User_GetIdByUsername,
  ValidatePassword,
} from '@/model/operations/signin'
import { sendChange } from '@/runtime/sendChange'
import { PASSWORDS_DIFFER } from '@/ui/forms/texts'
import { StageScreen } from './stages'

/** A new password in place of one that has expired. */
export class LoginValidationStage1 extends StageScreen('LoginValidationStage1') {
  CurrentPassword = ''
  NewPassword = ''
  NewPasswordConfirm = ''

  async OnClickSave() {
    if (!this.CurrentPassword || !this.NewPassword || !this.NewPasswordConfirm) return this.popup.error('Please fill in all three fields.')
    if (this.NewPassword !== this.NewPasswordConfirm) return this.popup.error(PASSWORDS_DIFFER)
    await this.busy(async () => {
      const { CurrentPassword: curpass, NewPassword: newpass } = this
      const { Response } = await this.call(ValidatePassword, { email: this.Email, newpass, curpass })
      if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText)
      if (!this.hasLeft()) await this.busy(() => this.ChangePassword(this.Email, newpass), { outlivesScreen: true })
    })
  }

  /**
   * Changes both password stores, the member service's last. If the connection breaks before that, the old password
   * still starts a sign-in, which asks for a new password again.
   */
  private async ChangePassword(email: string, newpass: string) {
    const { UserId } = await this.call(User_GetIdByUsername, { Username: email })
    const { Record } = await this.call(GetUserForUpdate, { Id: UserId })
    const { EncryptedPassword } = await this.call(EncryptPassword, { Username: email, Password: newpass })
    await this.call(UpdateUser, { Source: { User: { ...Record.User, Password: EncryptedPassword } } })
    const sent = await sendChange(() => this.call(LoginChangePassword, { email, newpass }))
    if (sent.outcome !== 'made') {
      // Either password may be valid now. Trying the wrong one many times would block the account.
      const text = problemOf(sent, 'Please sign in with your new password or, if it is refused, with the old one.')
      return this.reportOutcome(
        'error',
        text,
        () => sent.outcome === 'unknown' && this.open('Login', { FCEmail: email }, { insteadOf: 'Login' }),
      )
    }
    this.reportOutcome('success', 'Your new password is set. From now on, please sign in with it.', () =>
      this.openNextStage({ PasswordExpired: false, Password: newpass }),
    )
  }
}
