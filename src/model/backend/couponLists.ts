/** Requests and replies of the content service: lists of coupons and offers. */
import { binaryData, boolean, dateTime, json, list, longInteger, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Declares the requests for coupon and offer lists, and the replies of the three home lists. A
 * home reply wraps a list of its own row structure, which therefore has to be declared first. The
 * near, inside-mall and outside-mall requests have no reply beside them. Their filters look alike
 * but differ in field types and in whether they take card numbers, so a request object for one
 * cannot simply be passed as another.
 */
export const GetFeaturedCouponsRequestRec = structure('GetFeaturedCouponsRequest', {
  CardNumbers: text(),
  IsPrestige: boolean(),
  MaxRecords: longInteger(),
  PreferenceId: text(),
  Token: text(),
})

/**
 * `COUPON_ID` is text in the home rows, while `GetSingleCouponRequestRec` takes a long integer, so
 * an id from this list must be converted before it is used there: '42' becomes 42.
 */
export const Home_CouponRec = structure('Home_Coupon', { COUPON_ID: text(), TITLE: text(), IMAGE_BINARY: binaryData() })

export const GetFeaturedCouponsResponseRec = structure('GetFeaturedCouponsResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(Home_CouponRec),
})

export const GetLatestOffersRequestRec = structure('GetLatestOffersRequest', {
  CardNumbers: text(),
  IsPrestige: boolean(),
  MaxRecords: longInteger(),
  PreferenceId: text(),
})

/**
 * Matches `Home_CouponRec` field for field, and an offer's id also sits in `COUPON_ID`. A change
 * to one row does not reach the other.
 */
export const Home_OfferRec = structure('Home_Offer', { COUPON_ID: text(), TITLE: text(), IMAGE_BINARY: binaryData() })

export const GetLatestOffersResponseRec = structure('GetLatestOffersResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(Home_OfferRec),
})

/**
 * Coupons and offers have separate limits here, in place of the single `MaxRecords` of the other
 * home lists.
 */
export const GetPicksForYouRequestRec = structure('GetPicksForYouRequest', {
  CardNumbers: text(),
  IsPrestige: boolean(),
  CouponMaxRecord: longInteger(),
  OfferMaxRecord: longInteger(),
  PreferenceId: text(),
})

export const Home_PicksForYouRec = structure('Home_PicksForYou', {
  COUPON_ID: text(),
  TITLE: text(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  IMAGE_BINARY: binaryData(),
  BANNER_BINARY: binaryData(),
  REF_TYPE: text(),
})

/**
 * The two limits of the request meet in one list here: with 5 coupons and 3 offers asked for,
 * there is still a single `ResponseData`, not one list for each kind.
 */
export const GetPicksForYouResponseRec = structure('GetPicksForYouResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(Home_PicksForYouRec),
})

/**
 * `IsPrestige` is the one field in these requests with a JSON name of its own, `isPrestige`. JSON
 * keys are case-sensitive, so dropping the `json` wrapper would change the key, not just the
 * style.
 */
export const GetNearCouponsRequestRec = structure('GetNearCouponsRequest', {
  StoreIds: text(),
  Category: text(),
  IsPrestige: json('isPrestige', boolean()),
  MaxCouponCount: longInteger(),
})

export const GetInsideMallCouponsRequestRec = structure('GetInsideMallCouponsRequest', {
  CardNumbers: text(),
  MaxCouponCount: longInteger(),
  CouponCategoryId: longInteger(),
  CorporateName: text(),
  BranchId: text(),
  Title: text(),
  IsPrestige: boolean(),
})

/**
 * Takes no `CardNumbers`, unlike the inside-mall coupon request; the remaining six fields are the
 * same in both.
 */
export const GetOutsideMallCouponsRequestRec = structure('GetOutsideMallCouponsRequest', {
  IsPrestige: boolean(),
  MaxCouponCount: longInteger(),
  CouponCategoryId: longInteger(),
  CorporateName: text(),
  BranchId: text(),
  Title: text(),
})

/**
 * `CouponCategoryId` is text here but a long integer in `GetOutsideMallOffersRequestRec`, so a
 * category kept for both searches needs a conversion for one of them.
 */
export const GetInsideMallOfferRequestRec = structure('GetInsideMallOfferRequest', {
  CardNumbers: text(),
  IsPrestige: boolean(),
  CouponCategoryId: text(),
  CorporateName: text(),
  BranchId: text(),
  MaxCouponCount: longInteger(),
  Title: text(),
})

export const GetOutsideMallOffersRequestRec = structure('GetOutsideMallOffersRequest', {
  CardNumbers: text(),
  IsPrestige: boolean(),
  CorporateName: text(),
  CouponCategoryId: longInteger(),
  BranchId: text(),
  MaxCouponCount: longInteger(),
  Title: text(),
})
