import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalCouponImages } from '@/store/tables'

/** A coupon's main picture, from the phone. */
export class CouponImageBlock extends Block('MainFlow', 'CouponImageBlock', { CouponId: text() }) {
  GetCouponImage = this.query(limit => LocalCouponImages.rows({ where: { COUPON_ID: Number(this.CouponId) }, limit }), {
    preview: `picture ${this.CouponId}`,
  })

  /** On a new phone the pictures come after their coupons. */
  override OnInitialize() {
    const fill = () => this.GetCouponImage.value.length === 0 && this.GetCouponImage.reload()
    this.onLeave(onStored(LocalCouponImages, fill))
  }

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
