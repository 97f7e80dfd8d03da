import { boolean, email, longInteger, text } from '@/model/fields'
import { ValidateEmail } from '@/model/operations/credentials'
import { Screen } from '@/runtime/part'

/** Opened by the link that is mailed to a new login address. `PopupVar` hides the success message. */
export class CEMAILConfirmation extends Screen(
  'AccountPage',
  'CEMAILConfirmation',
  { PopupVar: boolean(), EmailAddress: email(), EmailNotifID: longInteger(), Type: text() },
  { guests: true, linkInputs: ['PopupVar', 'EmailAddress', 'EmailNotifID', 'Type'] },
) {
  ValidateEmail = this.data(ValidateEmail, { after: (): void => this.OnAfterFetch() })

  OnAfterFetch() {
    const { IS_VALID } = this.ValidateEmail.value.Response
    if (IS_VALID && this.PopupVar) return
    const Message = IS_VALID ? 'Change email address successful.' : 'The confirmation link sent to your email has already expired.'
    this.popup.notice(Message, () => this.open('Login', {}, { insteadOf: 'CEMAILConfirmation' }))
  }
}
