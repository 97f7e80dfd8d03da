import { onNetworkChange } from '@/device/network'
import { boolean, text } from '@/model/fields'
import { inBackground } from '@/runtime/errors'
import { Block } from '@/runtime/part'
import { GetDeviceSession } from '@/session/deviceSession'
import { LocalSetting } from '@/store/tables'
import { onTouch, signOutAfter } from '@/ui/shell/listeners/idle'

/** The layout of the main screens. It signs the member out after 15 minutes without a touch. */
export class Baseframe_Layout extends Block(
  'Common',
  'Baseframe_Layout',
  { UsePullToRefresh: boolean(), HideHeaderOnScroll: boolean() },
  {
    OnNetworkChanged: [],
    OnSyncStart: [text()],
    OnSyncComplete: [text()],
    OnSyncError: [text(), text()],
    OnPullToRefresh: [],
  },
) {
  readonly SiteTimeout = 900_000
  GetLocalSettings = this.query(limit => LocalSetting.rows({ limit }))
  private stopWaiting = () => {}

  override OnReady() {
    this.onLeave(onNetworkChange(() => inBackground('OnNetworkChanged', this.OnNetworkChanged)))
    this.onLeave(onTouch(() => this.ResetTimeout()))
    this.ResetTimeout()
    // The screen does not wait for this check.
    inBackground('GetDeviceSession', GetDeviceSession)
  }

  ResetTimeout() {
    this.stopWaiting = signOutAfter(this.SiteTimeout)
  }

  override OnDestroy() {
    this.stopWaiting()
  }
}
