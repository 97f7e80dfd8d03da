import { boolean, text } from '../../model/fields'
import { Block } from '../../runtime/part'

/**
 * Keeps the member from touching the screen while its host waits for the server. It starts hidden, whatever
 * its host says, and from then on follows the host's changes.
 */
export class Spinner extends Block('Common', 'Spinner', { ShowLoading: boolean(), LoadingText: text('Please wait...') }) {
  show = false
  text = ''

  override OnParametersChanged() {
    this.show = this.ShowLoading
    this.text = this.LoadingText
  }
}
