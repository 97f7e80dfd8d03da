import { ListedCouponRec } from '@/cache/coupons/lists'
import { boolean, longInteger, text } from '@/model/fields'
import { userId } from '@/runtime/member'
import { Block } from '@/runtime/part'

/** The card of one coupon. A store's coupon is redeemed with its barcode; one with `OutsideMall` is claimed in the app. */
export class CouponTemplate extends Block(
  'Common',
  'CouponTemplate',
  { Coupon: ListedCouponRec, OutsideMall: boolean() },
  { BookmarkCouponEvent: [longInteger(), boolean()], CloseEvent: [], DisplayFSBarcode: [text()], DisplayPullupPrompt: [] },
) {
  DisplayBarcode = false

  OnClickRedeem() {
    if (userId() === 0) return this.DisplayPullupPrompt()
    if (this.OutsideMall) return this.open('CouponRedeem', { CouponId: this.Coupon.COUPON_ID })
    this.DisplayBarcode = true
  }

  OnClickBack() {
    this.DisplayBarcode = false
  }

  DisplayFSBarcodeTrigger() {
    return this.DisplayFSBarcode(this.Coupon.BARCODE)
  }
}
