import { onNetworkChange } from '../../device/network'
import { boolean, text } from '../../model/fields'
import { unhandled } from '../../runtime/navigation'
import { Block } from '../../runtime/part'
import { GetDeviceSession } from '../../session/deviceSession'
import { LocalSetting } from '../../store/tables'
import { onTouch, signOutAfter } from './idle'

/** The frame of the app's main screens. Who leaves one untouched for a while is signed out. */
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
  GetLocalSettings = this.query(limit => LocalSetting.rows({ limit }), { limit: 50 })
  private stopWaiting = () => {}

  override OnReady() {
    this.whileHere(onNetworkChange(() => void this.OnNetworkChanged()))
    this.whileHere(onTouch(() => this.ResetTimeout()))
    this.ResetTimeout()
    // The screen is ready without the server's answer.
    GetDeviceSession().catch(error => unhandled('Common', error, false))
  }

  ResetTimeout() {
    this.stopWaiting = signOutAfter(this.SiteTimeout)
  }

  async PullToRefresh({ detail }: { detail: { complete(): void } }) {
    try {
      await this.OnPullToRefresh()
    } finally {
      detail.complete()
    }
  }

  override OnDestroy() {
    this.stopWaiting()
  }
}
