/** Structures of the content service. Some names stand for other structures in `RoRUZE_CMS`. */
import { boolean, date, dateTime, decimal, integer, longInteger, type Rec, record, text } from './fields'
import { contentReply } from './operation'
import { RORUZE_CMS_BRANCHESRec, TAVO_API_CATEGORY_LISTRec } from './RORUZE_CMS_DB'

export { CouponImagesRec, GetCouponImagesResponseRec } from './RoRUZE_CMS'

export const GetAllBranchResponseRec = contentReply(RORUZE_CMS_BRANCHESRec, text())
export type GetAllBranchResponseRec = Rec<typeof GetAllBranchResponseRec>

export const GetAllCategoriesResponseRec = contentReply(TAVO_API_CATEGORY_LISTRec, text())
export type GetAllCategoriesResponseRec = Rec<typeof GetAllCategoriesResponseRec>

/** A coupon or offer that can be used near the phone. */
export const ConsolidatedCouponsRec = record({ COUPON_ID: longInteger() })
export type ConsolidatedCouponsRec = Rec<typeof ConsolidatedCouponsRec>

export const STRUCT_RORUZE_CMS_PERKS_CATEGORYRec = record({
  ID: text(),
  NAME: text(),
  IS_DELETED: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})
export type STRUCT_RORUZE_CMS_PERKS_CATEGORYRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_CATEGORYRec>

export const STRUCT_RORUZE_CMS_PERKS_CATEGORY2Rec = record({ ID: text(), NAME: text() })
export type STRUCT_RORUZE_CMS_PERKS_CATEGORY2Rec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_CATEGORY2Rec>

export const STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec = record({
  ID: text(),
  PERKS_ID: text(),
  MERCHANT_CODE: text(),
  TRANSACTION_AMOUNT: decimal(),
  CARD_NUMBER: text(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  IS_DELETED: integer(),
  EXTERNAL_ID: text(),
})
export type STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec>

/** A perk or flash deal; four names and some types differ from those of `LocalPerks`. */
export const STRUCT_RORUZE_CMS_PERKS_MAIN_VRec = record({
  PERKS_ID: integer(),
  HEADLINE: text(),
  SUB_HEADLINE: text(),
  DESCRIPTION: text(),
  HOW_TO_AVAIL: text(),
  TERMS_CONDITION: text(),
  DTI_PERMIT: text(),
  MERCHANT_ID: text(),
  MERCHANT_NAME: text(),
  PERK_IMAGE_ID: longInteger(),
  CATEGORY_ID: longInteger(),
  TRANSACTION_AMOUNT: decimal(),
  IS_TARGETTED: boolean(),
  IS_PRESTIGE: boolean(),
  IS_DELETED: boolean(),
  IS_POPULAR: boolean(),
  IS_RECOMMENDED: boolean(),
  STATUS: boolean(),
  DATE_PUBLISHED: dateTime(),
  DATE_UNPUBLISHED: dateTime(),
  DATE_START_SHOWING: dateTime(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  PERK_TYPE: integer(), // 1 perk, 2 flash deal
  MAX_REDEEM_COUNT: integer(),
  FLASHDEAL_IMAGE_ID: integer(),
  SUB_TYPE_ID: text(), // the kind of flash deal
  PERK_REDEEM_COUNT: integer(),
})
export type STRUCT_RORUZE_CMS_PERKS_MAIN_VRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_MAIN_VRec>
