import { boolean, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** A waiting overlay that its host switches. It always starts hidden, then follows changes of `ShowLoading`. */
export class Spinner extends Block('Common', 'Spinner', { ShowLoading: boolean(), LoadingText: text('Please wait...') }) {
  show = false
  text = ''

  override OnParametersChanged() {
    this.show = this.ShowLoading
    this.text = this.LoadingText
  }
}
