import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { LocalCouponBanners } from '../../store/tables'

/** A coupon's banner picture, from the phone. */
export class BannerImageBlock extends Block('MainFlow', 'BannerImageBlock', { CouponId: text() }) {
  GetCouponImage = this.query(limit => LocalCouponBanners.rows({ where: { COUPON_ID: Number(this.CouponId) }, limit }), { limit: 50 })

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
