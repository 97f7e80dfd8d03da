import { addressIn, isWebAddress } from '../../device/browser'
import { text } from '../../model/fields'
import { Block } from '../../runtime/part'

/** One page of the web and where it leads to. It ends when the member closes it, or at an address that holds `CloseURL`. */
export class InAppBrowser extends Block('Common', 'InAppBrowser', { Url: text(), CloseURL: text('_CLOSE') }, { OnExit: [] }) {
  State: 'loading' | 'shown' | 'closed' | 'refused' = 'loading'
  /** Where the member is. */
  Address = this.Url

  override OnInitialize() {
    if (isWebAddress(this.Url)) this.goTo(this.Url)
    else this.State = 'refused'
  }

  OnLoad(frame: HTMLIFrameElement) {
    this.State = 'shown'
    this.goTo(addressIn(frame) || this.Address)
  }

  private goTo(address: string) {
    this.Address = address
    if (address.includes(this.CloseURL)) this.Close()
  }

  Close() {
    if (this.State === 'closed') return
    this.State = 'closed'
    void this.OnExit()
  }
}
