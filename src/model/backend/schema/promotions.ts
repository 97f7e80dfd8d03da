/** The content database: stamp promotions. */
import { dateTime, integer, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/** An article that takes part in a promotion. */
export const RORUZE_CMS_PROMO_MECH_SKURec = structure('RORUZE_CMS_PROMO_MECH_SKU', {
  PRO_MECH_SKU_ID: mandatory(text()),
  PROMO_ID: text(),
  SKU: text(),
  DATE_ADDED: dateTime(),
  STATUS: integer(),
})

/** A department that takes part in a promotion. */
export const RORUZE_CMS_PROMO_MECH_MERCATRec = structure('RORUZE_CMS_PROMO_MECH_MERCAT', {
  PRO_MECH_MERCAT_ID: mandatory(integer()),
  PROMO_ID: text(),
  DEPT_CODE: text(),
  DATE_ADDED: dateTime(),
  STATUS: integer(),
})

/** A card that a promotion is meant for. */
export const RORUZE_CMS_TARGETS_PROMORec = structure('RORUZE_CMS_TARGETS_PROMO', {
  TARGET_ID: mandatory(text()),
  PROMO_ID: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: text(),
  CARD_NUMBER: text(),
})

/** A card's stamps in a promotion. */
export const RORUZE_CMS_STAMPS_PROMORec = structure('RORUZE_CMS_STAMPS_PROMO', {
  STAMP_ID: mandatory(integer()),
  PROMO_ID: integer(),
  CARD_NUMBER: text(),
  NO_OF_STAMP: integer(),
  DATE_UPDATED: dateTime(),
  DATE_ADDED: dateTime(),
  STATUS: integer(),
})

/** A purchase that earned stamps. */
export const RORUZE_CMS_STAMP_HISTORYRec = structure('RORUZE_CMS_STAMP_HISTORY', {
  CARD_NO: text(),
  COMPANY_NO: text('0'),
  BRANCH_NO: text('0'),
  TRANDATE: dateTime(),
  NET_TRANAMOUNT: text('0'),
  TRANNO: text('0'),
  REG_NO: text('0'),
  PROMO_ID: text('0'),
  NO_OF_STAMP: text('0'),
  RUN_DATE: dateTime(),
  FLAG: integer(),
  TR_TIME: text(),
  BRANCH_NAME: mandatory(text()),
  TRAN_DATETIME: dateTime(),
})

/**
 * `COMPANY_CODE` and `BRANCH_CODE` are integers here, while the merchant and mall branch rows hold
 * branch codes as text. A code such as '007' becomes 7 as an integer, so compare the two as
 * numbers or pad the digits first.
 */
export const RORUZE_CMS_REDEMPTIONRec = structure('RORUZE_CMS_REDEMPTION', {
  REDEMPTION_ID: mandatory(text()),
  PROMO_ID: integer(),
  DATE_REDEEMED: dateTime(),
  REDEMPTION_CODE: text(),
  CARD_NUMBER: text(),
  COMPANY_CODE: integer(),
  COMPANY_NAME: text(),
  BRANCH_CODE: integer(),
  BRANCH_NAME: text(),
  DATE_TRANS: dateTime(),
  STATUS: integer(),
})

/**
 * Three of the ids are text given '0'. In a condition the text '0' counts as true, unlike the
 * number 0, so test for '0' explicitly. The key is named `COUPON_STORE_ID` although the row is
 * about a promotion, as in `RORUZE_CMS_COUPONS_STORES_VRec`.
 */
export const RORUZE_CMS_PROMOS_STORES_VRec = structure('RORUZE_CMS_PROMOS_STORES_V', {
  COUPON_STORE_ID: text('0'),
  PROMO_ID: text('0'),
  STORE_ID: text('0'),
  STORE_NAME: text(),
})

/**
 * `PROMO_ID` is text but `STORE_ID` is a long integer, while the view above has text for both.
 * Joining the two on the store therefore needs a conversion, and joining them on the promotion
 * does not.
 */
export const RORUZE_CMS_PROMOS_STORES_LKRec = structure('RORUZE_CMS_PROMOS_STORES_LK', {
  PROMO_STORES_ID: mandatory(integer()),
  PROMO_ID: text(),
  STORE_ID: longInteger(),
  BRANCH_ID: integer(),
  COMPANY_ID: integer(),
  PARTNER_TYPE: text(),
})

// ---- Only the server knows the columns of these

export const RORUZE_CMS_PROMOSRec = structure('RORUZE_CMS_PROMOS', {})
/**
 * A separate structure from `RORUZE_CMS_PROMOSRec`, not an alias: columns added to the one will
 * not appear in the other.
 */
export const RORUZE_CMS_PROMOS_VRec = structure('RORUZE_CMS_PROMOS_V', {})
export const RORUZE_CMS_SUBPROMOSRec = structure('RORUZE_CMS_SUBPROMOS', {})
export const RORUZE_CMS_PROMO_CIRCLE_IMAGESRec = structure('RORUZE_CMS_PROMO_CIRCLE_IMAGES', {})
/**
 * Without columns, this structure gives its flag no type; flags elsewhere are text in some rows
 * and integers in others, so none can be assumed here.
 */
export const RORUZE_CMS_PROMO_SMS_FLAGRec = structure('RORUZE_CMS_PROMO_SMS_FLAG', {})
