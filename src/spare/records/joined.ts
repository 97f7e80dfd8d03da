/**
 * Rows of joined tables, by name. Queries need no declaration: `select({ LocalUserCards, LocalUserInfo }, …)` returns
 * rows of the same shape.
 */
import { boolean, record, text } from '@/model/fields'
import * as rows from '@/model/local'

/**
 * These constants are used as shorthand properties, so their names become the field names of the
 * records below. Renaming one renames the field in each record that uses it.
 */
const LocalCoupons = rows.LocalCouponsRec
const LocalCouponBanners = rows.LocalCouponBannersRec
const LocalCouponBookmark = rows.LocalCouponBookmarkRec
const LocalUserCards = rows.LocalUserCardsRec
/**
 * Spread into a record, this adds two separate fields, `LocalCouponImages` and
 * `LocalCouponStoreImages`. There is no field called `pictures`.
 */
const pictures = { LocalCouponImages: rows.LocalCouponImagesRec, LocalCouponStoreImages: rows.LocalCouponStoreImagesRec }

export const LocalCouponImagesLocalCouponStoreImagesLocalCouponsLocalCouponBannersRecord = record({
  ...pictures,
  LocalCoupons,
  LocalCouponBanners,
})

export const LocalCouponBookmarkLocalCouponImagesLocalCouponStoreImagesLocalCouponsLocalCouponBannersRecord = record({
  LocalCouponBookmark,
  ...pictures,
  LocalCoupons,
  LocalCouponBanners,
})

/**
 * `LocalOffers` takes the place of `LocalCoupons` here, but the pictures and banners are still
 * those of the coupon tables.
 */
export const LocalOffersLocalCouponImagesLocalCouponStoreImagesLocalCouponBannersRecord = record({
  LocalOffers: rows.LocalOffersRec,
  ...pictures,
  LocalCouponBanners,
})

export const LocalCouponBookmarkLocalCouponsRecord = record({ LocalCouponBookmark, LocalCoupons })

export const LocalPerksLocalPerksImagesLocalPerksSavedRecord = record({
  LocalPerks: rows.LocalPerksRec,
  LocalPerksImages: rows.LocalPerksImagesRec,
  LocalPerksSaved: rows.LocalPerksSavedRec,
})

export const LocalUserCardsLocalUserInfoRecord = record({ LocalUserCards, LocalUserInfo: rows.LocalUserInfoRec })

/**
 * `IsChecked` stands beside the card's row, not inside it, so the columns of the card are read
 * through `LocalUserCards`.
 */
export const LocalUserCardsBooleanRecord = record({ LocalUserCards, IsChecked: boolean() })
export const LocalUserCardsTextBooleanRecord = record({ LocalUserCards, CardRemarks: text(), IsChecked: boolean() })
