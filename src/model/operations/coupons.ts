/** Claiming a show-app coupon at the cashier. */
import { CouponRec } from '@/model/content'
import { boolean, dateTime, decimal, list, longInteger, type Rec, record, text } from '@/model/fields'
import { dataAction, operation } from '@/model/operation'

/**
 * The spread keeps what `longInteger()` sets up and overrides only `json`, so code reads and
 * writes `CouponId` while this one field carries the JSON name `couponId`. Dropping the override
 * would change that name; `AmountSpent` and `UserId` have none.
 */
export const ClaimCouponRequestRec = record({
  CouponId: { ...longInteger(), json: 'couponId' },
  AmountSpent: decimal(),
  UserId: longInteger(),
})
export type ClaimCouponRequestRec = Rec<typeof ClaimCouponRequestRec>

export const ResponseDatumItemRec = record({
  DOV_CORPORATE_ID: longInteger(),
  CORPORATE_NAME: text(),
  COMPANY_TYPE_ID: longInteger(),
  DATE_ADDED: dateTime(),
  STATUS: boolean(),
})
export type ResponseDatumItemRec = Rec<typeof ResponseDatumItemRec>

export const CheckQrCodeCouponRec = record({
  ResponseCode: text(),
  ResponseMessage: text(),
  Valid: boolean(),
  ResponseData: list(ResponseDatumItemRec),
})
export type CheckQrCodeCouponRec = Rec<typeof CheckQrCodeCouponRec>

/** The `ResponseCode` of an accepted claim. It counts whatever `Valid` says. */
export const CLAIM_ACCEPTED = '101'

export const ClaimCoupon = operation('ClaimCoupon', { Request: ClaimCouponRequestRec }, { Response: CheckQrCodeCouponRec })

/**
 * `dataAction` takes the outputs before the inputs, the reverse of `operation`: here `Coupon`
 * comes back and `CouponId` is sent, without the `Request` wrapper that `ClaimCoupon` has.
 */
export const GetCoupon = dataAction('CouponsOffers/CouponRedeem', 'GetCoupon', { Coupon: CouponRec }, { CouponId: longInteger() })
