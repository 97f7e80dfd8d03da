/*
 * Reads one coupon's banner bytes from LocalCouponBanners and reads them again when the block's
 * parameters change.
 */
import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalCouponBanners } from '@/store/tables'
import { storedPicture } from '@/ui/catalogue/storedPicture'

/** A coupon's banner picture, from the phone. */
export class BannerImageBlock extends Block('MainFlow', 'BannerImageBlock', { CouponId: text() }) {
  /**
   * CouponId arrives as text but the table is asked with a number. A coupon without a stored row
   * gives undefined instead of failing.
   */
  GetCouponImage = storedPicture(
    this,
    [LocalCouponBanners],
    async () => (await LocalCouponBanners.Get(Number(this.CouponId)))?.BANNER_BINARY,
    {
      preview: `banner ${this.CouponId}`,
    },
  )

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
