/** The content database: coupons and offers. */
import { integer, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

export { RORUZE_CMS_COUPON_DELETED_VRec } from '@/model/RORUZE_CMS_DB'

/** The categories of the content service. */
export const TAVO_API_CATEGORY_LISTRec = structure('TAVO_API_CATEGORY_LIST', { CATEGORY_ID: mandatory(integer()), DESCRIPTION: text() })

/**
 * The key here is `COUPONS_STORES_ID`, an integer; in the view below it is `COUPON_STORE_ID`, a
 * text, so neither its name nor its type carries over.
 */
export const RORUZE_CMS_COUPONS_STORES_LKRec = structure('RORUZE_CMS_COUPONS_STORES_LK', {
  COUPONS_STORES_ID: integer(),
  COUPON_ID: text(),
  STORE_ID: text(),
})

/**
 * Adds `STORE_NAME` to the link between coupon and store, which spares a reader of these rows a
 * separate lookup of the name.
 */
export const RORUZE_CMS_COUPONS_STORES_VRec = structure('RORUZE_CMS_COUPONS_STORES_V', {
  COUPON_STORE_ID: text(),
  COUPON_ID: text(),
  STORE_ID: text(),
  STORE_NAME: text(),
})

/**
 * `COUPON_ID` is a long integer here but text in the two store structures. Matching rows by id
 * needs a conversion first, since `15 === '15'` is false.
 */
export const RORUZE_CMS_COUPONS_FILTERED_VRec = structure('RORUZE_CMS_COUPONS_FILTERED_V', {
  SEQNUM: integer(),
  COUPON_ID: longInteger(),
  COUPON_TYPE: text(),
  COUPON_MAINTYPE: text(),
})

/**
 * One column is enough for `GetAllCouponsInfoRec`, which wraps this structure as its content, so a
 * column added here also changes that reply.
 */
export const RORUZE_CMS_COUPON_MAIN_VRec = structure('RORUZE_CMS_COUPON_MAIN_V', { COUPON_ID: longInteger() })

// ---- Only the server knows the columns of these

export const RORUZE_CMS_COUPONSRec = structure('RORUZE_CMS_COUPONS', {})
/**
 * An empty field record still yields a named structure that others can refer to, but it declares
 * no column to read or fill.
 */
export const RORUZE_CMS_CLAIMED_COUPONSRec = structure('RORUZE_CMS_CLAIMED_COUPONS', {})
export const RORUZE_CMS_TARGETS_COUPONSRec = structure('RORUZE_CMS_TARGETS_COUPONS', {})
export const RORUZE_CMS_STORESRec = structure('RORUZE_CMS_STORES', {})
export const RORUZE_CMS_COUPONS_ALL_VRec = structure('RORUZE_CMS_COUPONS_ALL_V', {})
export const RORUZE_CMS_COUPONS_INSIDE_VRec = structure('RORUZE_CMS_COUPONS_INSIDE_V', {})
export const RORUZE_CMS_COUPONS_OUTSIDE_VRec = structure('RORUZE_CMS_COUPONS_OUTSIDE_V', {})
export const RORUZE_CMS_OFFERS_INSIDE_VRec = structure('RORUZE_CMS_OFFERS_INSIDE_V', {})
export const RORUZE_CMS_OFFERS_OUTSIDE_VRec = structure('RORUZE_CMS_OFFERS_OUTSIDE_V', {})
export const RORUZE_CMS_LATEST_OFFERS_VRec = structure('RORUZE_CMS_LATEST_OFFERS_V', {})
export const RORUZE_CMS_NEAR_COUPONS_VRec = structure('RORUZE_CMS_NEAR_COUPONS_V', {})
/**
 * Being empty, these structures differ from one another in their names alone, so a mixed-up name
 * would not show in the fields.
 */
export const RORUZE_CMS_COUP_OFFERS_SAVED_VRec = structure('RORUZE_CMS_COUP_OFFERS_SAVED_V', {})
