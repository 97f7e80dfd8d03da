import { longInteger, text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages } from '@/store/tables'
import { storedPicture } from '@/ui/catalogue/storedPicture'

/** A coupon's picture, from the phone. `Kind` is "main", "logo" or "banner". Without a banner, the main picture is shown. */
export class CouponPicture extends Block('Common', 'CouponPicture', { CouponId: longInteger(), Kind: text('main') }) {
  picture = storedPicture(this, [LocalCouponImages, LocalCouponStoreImages, LocalCouponBanners], () => this.read())

  async read() {
    if (this.Kind === 'logo') return (await LocalCouponStoreImages.Get(this.CouponId))?.STORE_IMG_BINARY
    const banner = this.Kind === 'banner' && (await LocalCouponBanners.Get(this.CouponId))?.BANNER_BINARY
    return banner && banner.length > 0 ? banner : (await LocalCouponImages.Get(this.CouponId))?.IMAGE_BINARY
  }

  override OnParametersChanged() {
    return this.picture.refresh()
  }
}
