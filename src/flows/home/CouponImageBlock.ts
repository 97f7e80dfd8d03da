/*
 * Reads one coupon's main picture from LocalCouponImages and reads it again when the block's
 * parameters change.
 */
import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalCouponImages } from '@/store/tables'
import { storedPicture } from '@/ui/catalogue/storedPicture'

/** A coupon's main picture, from the phone. */
export class CouponImageBlock extends Block('MainFlow', 'CouponImageBlock', { CouponId: text() }) {
  /**
   * The id is read inside the function, so a refresh uses the current CouponId. A missing row
   * gives undefined.
   */
  GetCouponImage = storedPicture(
    this,
    [LocalCouponImages],
    async () => (await LocalCouponImages.Get(Number(this.CouponId)))?.IMAGE_BINARY,
    {
      preview: `picture ${this.CouponId}`,
    },
  )

  override OnParametersChanged() {
    return this.GetCouponImage.refresh()
  }
}
