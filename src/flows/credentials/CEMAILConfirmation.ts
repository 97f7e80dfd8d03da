import { EmailNotifMessageCodeStructureRec } from '@/model/content'
import { boolean, email, longInteger, text } from '@/model/fields'
import { ValidateEmail } from '@/model/operations/credentials'
import { isAnswerLost } from '@/runtime/errors'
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
    const { value, error: earlierError } = this.ValidateEmail
    const { IS_VALID, MESSAGE_CODE } = value.Response
    // An earlier try has used the link up if only its answer was lost.
    const isConfirmed = IS_VALID || (isAnswerLost(earlierError) && MESSAGE_CODE === EmailNotifMessageCodeStructureRec().INVALID_USED_LINK)
    if (isConfirmed && this.PopupVar) return
    const Message = isConfirmed ? 'Change email address successful.' : 'The confirmation link sent to your email has already expired.'
    this.popup.notice(Message, () => this.open('Login', {}, { insteadOf: 'CEMAILConfirmation' }))
  }
}
