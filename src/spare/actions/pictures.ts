/** Whether pictures are missing, by the number of rows. The sync looks for the missing pictures themselves instead. */
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons, LocalPerks, LocalPerksImages } from '@/store/tables'

export async function Func_GetCouponImagesIsSync() {
  const coupons = await LocalCoupons.count()
  const IsBannerImageSync = (await LocalCouponBanners.count()) < coupons
  const IsMainImageSync = (await LocalCouponImages.count()) < coupons
  const IsStoreImageSync = (await LocalCouponStoreImages.count()) < coupons
  return { IsImageSync: IsBannerImageSync || IsMainImageSync || IsStoreImageSync, IsBannerImageSync, IsMainImageSync, IsStoreImageSync }
}

export const Func_GetPerkImagesIsSync = async () => (await LocalPerksImages.count()) < (await LocalPerks.count())
