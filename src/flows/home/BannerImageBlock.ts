import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalCouponBanners } from '@/store/tables'

/** A coupon's banner picture, from the phone. */
export class BannerImageBlock extends Block('MainFlow', 'BannerImageBlock', { CouponId: text() }) {
  GetCouponImage = this.query(limit => LocalCouponBanners.rows({ where: { COUPON_ID: Number(this.CouponId) }, limit }), {
    preview: `banner ${this.CouponId}`,
  })

  /** On a new phone the pictures come after their coupons. */
  override OnInitialize() {
    const fill = () => this.GetCouponImage.value.length === 0 && this.GetCouponImage.reload()
    this.onLeave(onStored(LocalCouponBanners, fill))
  }

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
