/** Requests and replies of the content service: single coupons, bookmarks, corporates and companies. */

import { CouponRec } from '@/model/content'
import { boolean, dateTime, list, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'
import { GeneralSettingRec } from './settings'

/**
 * Declares the message shapes for single coupons, bookmarks, corporates and companies; nothing
 * here sends a request or reads a reply. Each reply carries a code and a message beside
 * `ResponseData`, which holds one record or a list of them. Row structures stand above the replies
 * that wrap them, because a `const` cannot be read before its own line has run. Of the numbers
 * here, only `MaxCouponCount` is given a value, 30.
 */
export const GetSavedCouponsOffersRequestRec = structure('GetSavedCouponsOffersRequest', {
  MaxCouponCount: longInteger(30),
  CouponIds: text(),
  CorporateName: text(),
  CouponCategoryId: text(),
  BranchId: text(),
})

export const GetClaimedCouponsRequestRec = structure('GetClaimedCouponsRequest', { UserId: longInteger() })

export const GetSingleCouponRequestRec = structure('GetSingleCouponRequest', { CouponId: longInteger() })

/**
 * `ResponseCode` is a number here but text in `BookmarkCouponRec`, so a strict comparison written
 * for one reply fails on the other: `0 === '0'` is false.
 */
export const GetSingleCouponResponseRec = structure('GetSingleCouponResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: CouponRec,
})

/**
 * `QRCode` is not marked mandatory, so the structure by itself does not demand a scanned code;
 * `CouponId` is.
 */
export const CheckQrCodeCouponRequestRec = structure('CheckQrCodeCouponRequest', { CouponId: mandatory(longInteger()), QRCode: text() })

/**
 * `Bookmarked` carries the state as a boolean, so one request shape can express both true and
 * false for a coupon.
 */
export const BookmarkCouponRequestRec = structure('BookmarkCouponRequest', {
  CouponId: mandatory(longInteger()),
  Bookmarked: mandatory(boolean()),
})

/** The reply to `BookmarkCouponRequestRec`. */
export const BookmarkCouponRec = structure('BookmarkCoupon', {
  ResponseCode: text(),
  ResponseMessage: text(),
  ResponseData: GeneralSettingRec,
})

/**
 * `CouponList` is a single text, not a `list()` field, so its entries are not typed one by one.
 */
export const GetFilteredCorporateRequestRec = structure('GetFilteredCorporateRequest', {
  CouponList: text(),
  CouponType: text(),
  CouponSubType: text(),
})

/**
 * `STATUS` is a boolean here and text in `CompanyRec`, so the two kinds of row cannot share a
 * status test.
 */
export const CorporateRec = structure('Corporate', {
  DOV_CORPORATE_ID: longInteger(),
  CORPORATE_NAME: text(),
  COMPANY_TYPE_ID: longInteger(),
  DATE_ADDED: dateTime(),
  STATUS: boolean(),
})

export const GetFilteredCorporateResponseRec = structure('GetFilteredCorporateResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(CorporateRec),
})

export const GetAllCorpRequestRec = structure('GetAllCorpRequest', { Token: text() })

/**
 * Has the same single field as `GetAllCorpRequestRec`; the two differ in the name given to
 * `structure`.
 */
export const GetAllCompanyRequestRec = structure('GetAllCompanyRequest', { Token: text() })

/**
 * The database row `RORUZE_CMS_COMPANIESRec` holds `STATUS` as an integer, while this reply row
 * holds text, so the value changes type between the two.
 */
export const CompanyRec = structure('Company', {
  COMPANY_ID: longInteger(),
  COMPANY_NAME: text(),
  DATE_ADDED: dateTime(),
  STATUS: text(),
  DATE_UPDATED: dateTime(),
})

export const GetAllCompaniesResponseRec = structure('GetAllCompaniesResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(CompanyRec),
})
