import { integer, text } from '../../model/fields'
import { Block } from '../../runtime/part'

/** What a message popup holds: the message, with one button or with two. Its host opens and closes the popup. */
export class PopMessage extends Block(
  'Common',
  'PopMessage',
  {
    Message: text(),
    MessageType: integer(), // 0 error or question, 1 success, 2 notice
    PopupType: text('default'), // default: one button, confirm: two
    CloseText: text(),
    ConfirmText: text(),
    CancelText: text(),
  },
  { OnOk: [], OnConfirm: [], OnCancel: [] },
) {
  OnClickOk() {
    return this.OnOk()
  }

  OnClickConfirm() {
    return this.OnConfirm()
  }

  OnClickCancel() {
    return this.OnCancel()
  }
}
