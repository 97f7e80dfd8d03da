import { addressIn, isWebAddress, openInAppBrowser } from '@/device/browser'
import { text } from '@/model/fields'
import { handled } from '@/runtime/errors'
import { Block } from '@/runtime/part'

/** Shows a web page inside the app. It closes when the member closes it, or at an address that contains `CloseURL`. */
export class InAppBrowser extends Block('Common', 'InAppBrowser', { Url: text(), CloseURL: text('_CLOSE') }, { OnExit: [] }) {
  /** `native`: the phone's own browser lies over the app. Otherwise the page is shown in a frame. */
  State: 'loading' | 'shown' | 'native' | 'closed' | 'refused' = 'loading'
  /** The address that the frame shows now. */
  Address = this.Url
  private closeNative: (() => void) | undefined = undefined

  override async OnInitialize() {
    if (!isWebAddress(this.Url)) return this.refuse()
    this.goTo(this.Url)
    if (!openInAppBrowser || this.State === 'closed') return
    this.State = 'native'
    const show = async () => {
      this.closeNative = await openInAppBrowser?.(this.Url, { onAddress: address => this.goTo(address), onClose: () => this.Close() })
      if (this.State === 'closed') this.hideNative()
      this.onLeave(() => this.hideNative())
    }
    await handled('InAppBrowser.Open', show, () => this.refuse())
  }

  /** Closes the phone's browser, which would cover what the host shows next. */
  private hideNative() {
    this.closeNative?.()
    this.closeNative = undefined
  }

  private refuse() {
    this.State = 'refused'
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
    this.hideNative()
    void this.OnExit()
  }
}
