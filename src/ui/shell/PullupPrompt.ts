import { boolean } from '../../model/fields'
import { BooleanRecord } from '../../model/state'
import { Block } from '../../runtime/part'

/** Offers a guest, who has tapped something that is for members, to sign in or to register. */
export class PullupPrompt extends Block('Common', 'PullupPrompt', { isShow: boolean() }, { OnClosePullupEvent: [] }) {
  PullupPrompt = BooleanRecord()

  override OnParametersChanged() {
    this.PullupPrompt = { Display: this.isShow }
  }

  ClosePullupPrompt() {
    this.PullupPrompt = { Display: false }
    return this.OnClosePullupEvent()
  }
}
