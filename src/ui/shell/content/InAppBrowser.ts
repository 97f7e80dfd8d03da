import { addressIn, isWebAddress } from '@/device/browser'
import { text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** Shows a web page inside the app. It closes when the member closes it, or at an address that contains `CloseURL`. */
export class InAppBrowser extends Block('Common', 'InAppBrowser', { Url: text(), CloseURL: text('_CLOSE') }, { OnExit: [] }) {
  State: 'loading' | 'shown' | 'closed' | 'refused' = 'loading'
  /** The address that the frame shows now. */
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
