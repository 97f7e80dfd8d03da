import { isOnline, onNetworkChange } from '@/device/network'
import { BooleanRecord } from '@/model/state'
import { inBackground } from '@/runtime/errors'
import { whenIdle } from '@/runtime/timers'
import { loadEncoder } from './BarcodeGenerator'
import { COUPONS } from './catalogues'
import { ListScreen } from './ListScreen'

/** Coupons can be redeemed, so this list also has the full-screen barcode and the prompt for guests. */
export class Coupons extends ListScreen(COUPONS) {
  FSBarcode = { Barcode: '', Show: false }
  PullupPrompt = BooleanRecord()

  override OnReady() {
    super.OnReady()
    this.onLeave(whenIdle(() => this.preloadEncoder()))
    this.onLeave(onNetworkChange(() => this.preloadEncoder()))
  }

  /** At the till the connection may be gone. It waits for a network, because a browser may never retry a failed import. */
  private preloadEncoder() {
    if (isOnline()) inBackground('Coupons.preloadEncoder', loadEncoder)
  }

  OnDisplayFSBarcodeHandler(Barcode: string) {
    this.FSBarcode = { Barcode, Show: true }
  }

  CloseFSBarcode() {
    this.FSBarcode = { Barcode: '', Show: false }
  }

  OnDisplayPullupPromptHandler() {
    this.PullupPrompt = { Display: true }
  }

  ClosePullupPrompt() {
    this.PullupPrompt = { Display: false }
  }
}
