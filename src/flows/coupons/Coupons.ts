import { BooleanRecord } from '@/model/state'
import { COUPONS } from './catalogues'
import { ListScreen } from './ListScreen'

/** Coupons can be redeemed, so this list also has the full-screen barcode and the prompt for guests. */
export class Coupons extends ListScreen(COUPONS) {
  FSBarcode = { Barcode: '', Show: false }
  PullupPrompt = BooleanRecord()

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
