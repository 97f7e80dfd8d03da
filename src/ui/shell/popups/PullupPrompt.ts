import { boolean } from '@/model/fields'
import { BooleanRecord } from '@/model/state'
import { Block } from '@/runtime/part'

/** Asks a guest to sign in or register after a tap on something for members. */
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
