import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The content of a message popup, with one or two buttons. Screens open it with `this.popup`. */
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
