import { DONE } from '../../model/memberService'
import {
  CheckPasswordStrength,
  EncryptPassword,
  GetUserForUpdate,
  LoginChangePassword,
  UpdateUser,
  User_GetIdByUsername,
  ValidatePassword,
} from '../../model/operations/signin'
import { ProgressbarRec } from '../../model/state'
import { CommunicationError, handled } from '../../runtime/errors'
import { strengthBar } from '../../ui/forms/StrengthBar'
import { StageScreen } from './stages'

/** A new password in place of one that has expired. */
export class LoginValidationStage1 extends StageScreen('LoginValidationStage1') {
  CurrentPassword = ''
  NewPassword = ''
  NewPasswordConfirm = ''
  Progressbar1 = ProgressbarRec()
  Progressbar2 = ProgressbarRec()
  IsSuccess = false
  /** The last answer of the change got lost. */
  private IsUncertain = false

  /** The rating only helps: where it does not come, the bar stays as it was. */
  async OnChangePwFields(Field: 'NewPassword' | 'NewPasswordConfirm', Text: string) {
    this[Field] = Text
    const rate = async () => {
      const { PasswordStrength } = await this.call(CheckPasswordStrength, { Password: Text })
      if (this[Field] === Text) this[Field === 'NewPassword' ? 'Progressbar1' : 'Progressbar2'] = strengthBar(PasswordStrength)
    }
    await handled('LoginValidationStage1.OnChangePwFields', rate, () => undefined)
  }

  async OnClickSave() {
    if (!this.CurrentPassword || !this.NewPassword || !this.NewPasswordConfirm) return this.tell('Please fill in all three fields.')
    if (this.NewPassword !== this.NewPasswordConfirm) return this.tell('The new passwords do not match. Please try again.')
    await this.busy(() => this.ChangePassword(this.CurrentPassword, this.NewPassword))
  }

  /**
   * The member service's own password comes last: where a connection breaks off before it, the old one still
   * begins a sign-in, which then asks for a new one again.
   */
  private async ChangePassword(curpass: string, newpass: string) {
    const email = this.Email
    const checked = await this.call(ValidatePassword, { email, newpass, curpass })
    if (checked.Response.MessageCode !== DONE) return this.tell(checked.Response.MessageText)
    const { UserId } = await this.call(User_GetIdByUsername, { Username: email })
    const { Record } = await this.call(GetUserForUpdate, { Id: UserId })
    const { EncryptedPassword } = await this.call(EncryptPassword, { Username: email, Password: newpass })
    await this.call(UpdateUser, { Source: { User: { ...Record.User, Password: EncryptedPassword } } })
    try {
      const { Response } = await this.call(LoginChangePassword, { email, newpass })
      if (Response.MessageCode !== DONE) return this.tell(Response.MessageText)
    } catch (error) {
      if (!(error instanceof CommunicationError)) throw error
      // Nobody knows which password is good now, and trying the wrong one again and again blocks the account.
      this.IsUncertain = true
      return this.tell('The connection was lost. Please sign in with your new password or, if it is refused, with the old one.')
    }
    this.IsSuccess = true
    this.tell('Your new password is set. From now on, please sign in with it.', 1)
  }

  override ClosePopup() {
    super.ClosePopup()
    if (this.IsUncertain) return this.open('Login', { FCEmail: this.Email }, { insteadOf: 'Login' })
    if (this.IsSuccess) return this.busy(() => this.goOn({ PasswordExpired: false, Password: this.NewPassword }))
  }
}
