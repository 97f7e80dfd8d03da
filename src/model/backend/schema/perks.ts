/** The content database: perks. */
import { boolean, date, dateTime, decimal, integer, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes perks and what surrounds them: categories, subtypes, merchant codes, redemptions and
 * views that combine these. The rows refer to a perk through `PERKS_ID`, which is text in the
 * tables and a long integer in the views. An id taken from one side therefore needs converting
 * before it is matched with the other.
 */
export const RORUZE_CMS_PERKS_CATEGORYRec = structure('RORUZE_CMS_PERKS_CATEGORY', {
  ID: mandatory(text()),
  NAME: text(),
  IS_DELETED: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/**
 * Has neither dates nor `IS_DELETED`, so a filter on deleted rows that works for categories cannot
 * be applied to subtypes.
 */
export const RORUZE_CMS_PERKS_SUBTYPERec = structure('RORUZE_CMS_PERKS_SUBTYPE', {
  PERKS_SUBTYPE_ID: mandatory(text()),
  SUBTYPE_CODE: text(),
  SUBTYPE_DESCRIPTION: text(),
})

/** The merchant codes of a perk. */
export const RORUZE_CMS_PERKS_MERCHANTRec = structure('RORUZE_CMS_PERKS_MERCHANT', {
  ID: mandatory(text()),
  PERKS_ID: text(),
  MERCHANT_CODE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/**
 * `IS_DELETED` is an integer here but a boolean in the category and merchant rows. A test such as
 * `=== false` would never match a 0, so compare with a number.
 */
export const RORUZE_CMS_PERKS_REDEEMEDRec = structure('RORUZE_CMS_PERKS_REDEEMED', {
  ID: mandatory(text()),
  PERKS_ID: text(),
  MERCHANT_CODE: text(),
  TRANSACTION_AMOUNT: decimal(),
  CARD_NUMBER: text(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  IS_DELETED: integer(),
  EXTERNAL_ID: text(),
})

/** The merchant codes of a perk, with their merchant and branch. */
export const RORUZE_CMS_PERKS_MRCH_CODE_VRec = structure('RORUZE_CMS_PERKS_MRCH_CODE_V', {
  ID: mandatory(longInteger()),
  PERKS_ID: longInteger(),
  MERCHANT_CODE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
  MERCHANT_ID: text(),
  BRANCH_CODE: text(),
})

/**
 * Pairs a perk with a merchant and a branch code. `mandatory` on `PERKS_ID` does not say that it
 * is unique, so allow for the same perk in several rows.
 */
export const RORUZE_CMS_PERKS_NEAR_MALLS_VRec = structure('RORUZE_CMS_PERKS_NEAR_MALLS_V', {
  PERKS_ID: mandatory(longInteger()),
  IS_PRESTIGE: boolean(),
  MERCHANT_ID: text(),
  BRANCH_CODE: text(),
})

/** How often each perk was redeemed. */
export const RORUZE_CMS_PERKS_RDMD_COUNT_VRec = structure('RORUZE_CMS_PERKS_RDMD_COUNT_V', {
  PERKS_ID: longInteger(),
  REDEEM_COUNT: integer(),
  LATEST_REDEEMED_DATE: dateTime(),
})

// ---- Only the server knows the columns of these

export const RORUZE_CMS_PERKSRec = structure('RORUZE_CMS_PERKS', {})
/**
 * The `{}` holds no columns, so `PERKS_ID` cannot be taken from this structure, although the rows
 * above have it.
 */
export const RORUZE_CMS_PERKS_IMAGESRec = structure('RORUZE_CMS_PERKS_IMAGES', {})
/**
 * The doubled T in `TARGETTED` is part of the name given to `structure`; the coupon and promotion
 * counterparts are called `TARGETS`.
 */
export const RORUZE_CMS_PERKS_TARGETTEDRec = structure('RORUZE_CMS_PERKS_TARGETTED', {})
export const RORUZE_CMS_PERKS_MAIN_VRec = structure('RORUZE_CMS_PERKS_MAIN_V', {})
export const RORUZE_CMS_PERKS_API_VRec = structure('RORUZE_CMS_PERKS_API_V', {})
/**
 * Marks deletion by being a view of its own; the structure has no `IS_DELETED` column to test.
 */
export const RORUZE_CMS_PERKS_DELETED_VRec = structure('RORUZE_CMS_PERKS_DELETED_V', {})
