import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { LocalCouponImages } from '../../store/tables'

/** A coupon's main picture, from the phone. */
export class CouponImageBlock extends Block('MainFlow', 'CouponImageBlock', { CouponId: text() }) {
  GetCouponImage = this.query(limit => LocalCouponImages.rows({ where: { COUPON_ID: Number(this.CouponId) }, limit }), { limit: 50 })

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
