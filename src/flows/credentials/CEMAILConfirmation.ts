import { EmailNotifMessageCodeStructureRec } from '@/model/content'
import { boolean, email, longInteger, text } from '@/model/fields'
import { ValidateEmail } from '@/model/operations/credentials'
import { isUnanswered } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { linkUsed } from './texts'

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
    const isUsed = MESSAGE_CODE === EmailNotifMessageCodeStructureRec().INVALID_USED_LINK
    // An earlier try has used the link up if only its answer was lost.
    const isConfirmed = IS_VALID || (isUnanswered(earlierError) && isUsed)
    if (isConfirmed && this.PopupVar) return
    const expired = isUsed
      ? linkUsed('Your email address', 'Login Details')
      : 'The confirmation link sent to your email has already expired.'
    const Message = isConfirmed ? 'Change email address successful.' : expired
    this.popup.notice(Message, () => this.open('Login', {}, { insteadOf: 'CEMAILConfirmation' }))
  }
}
