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
import { type PopupRec, ProgressbarRec, told } from '../../model/state'
import { CommunicationError, handled } from '../../runtime/errors'
import { waiting } from '../../runtime/feedback'
import { strengthBar } from '../../ui/forms/StrengthBar'
import { tellOutcome } from '../../ui/shell/outcome'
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
    await this.busy(async () => {
      const { CurrentPassword: curpass, NewPassword: newpass } = this
      const { Response } = await this.call(ValidatePassword, { email: this.Email, newpass, curpass })
      if (Response.MessageCode !== DONE) return this.tell(Response.MessageText)
      // From here on it runs to its end, whoever goes back meanwhile.
      if (!this.isLeft()) tellOutcome(this, await waiting(() => this.ChangePassword(this.Email, newpass)))
    })
  }

  /**
   * The member service's own password comes last: where a connection breaks off before it, the old one still
   * begins a sign-in, which then asks for a new one again.
   */
  private async ChangePassword(email: string, newpass: string): Promise<PopupRec> {
    const { UserId } = await this.call(User_GetIdByUsername, { Username: email })
    const { Record } = await this.call(GetUserForUpdate, { Id: UserId })
    const { EncryptedPassword } = await this.call(EncryptPassword, { Username: email, Password: newpass })
    await this.call(UpdateUser, { Source: { User: { ...Record.User, Password: EncryptedPassword } } })
    try {
      const { Response } = await this.call(LoginChangePassword, { email, newpass })
      if (Response.MessageCode !== DONE) return told(Response.MessageText)
    } catch (error) {
      if (!(error instanceof CommunicationError)) throw error
      // Nobody knows which password is good now, and trying the wrong one again and again blocks the account.
      this.IsUncertain = true
      return told('The connection was lost. Please sign in with your new password or, if it is refused, with the old one.')
    }
    this.IsSuccess = true
    return told('Your new password is set. From now on, please sign in with it.', 1)
  }

  override ClosePopup() {
    super.ClosePopup()
    if (this.IsUncertain) return this.open('Login', { FCEmail: this.Email }, { insteadOf: 'Login' })
    if (this.IsSuccess) return this.busy(() => this.goOn({ PasswordExpired: false, Password: this.NewPassword }))
  }
}
