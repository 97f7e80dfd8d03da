/** Structures of the content service. `RoRUZE_CMS` has different structures under some of the same names. */
import { binaryData, boolean, date, dateTime, decimal, integer, longInteger, mandatory, type Rec, record, secret, text } from './fields'
import { contentReply } from './operation'

export { CouponImagesRec, GetCouponImagesResponseRec } from './RoRUZE_CMS'

/** A coupon or offer that can be used near the phone. */
export const ConsolidatedCouponsRec = record({ COUPON_ID: longInteger() })
export type ConsolidatedCouponsRec = Rec<typeof ConsolidatedCouponsRec>

export const STRUCT_RORUZE_CMS_PERKS_CATEGORYRec = record({
  ID: mandatory(text()),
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
  ID: mandatory(text()),
  PERKS_ID: text(),
  MERCHANT_CODE: secret(),
  TRANSACTION_AMOUNT: decimal(),
  CARD_NUMBER: secret(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  IS_DELETED: integer(),
  EXTERNAL_ID: secret(),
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

const { PERK_TYPE, FLASHDEAL_IMAGE_ID, ...perk } = STRUCT_RORUZE_CMS_PERKS_MAIN_VRec.fields

/** A withdrawn perk. Two of its fields have other names. */
export const STRUCT_RORUZE_CMS_PERKS_DELETED_VRec = record({ ...perk, TYPE: PERK_TYPE, LIGHTBOX_IMAGE_ID: FLASHDEAL_IMAGE_ID })

/** A coupon or offer as the catalogue pulls bring it; `CATEGORY_ID` becomes the text `CATEGORY` on the phone. */
export const STRUCT_RORUZE_CMS_COUPON_MAIN_VRec = record({
  COUPON_ID: longInteger(),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_START_SHOWING: dateTime(),
  DATE_END_SHOWING: dateTime(),
  BARCODE: text(),
  CATEGORY_ID: integer(),
  DTI_PERMIT: text(),
  DESCRIPTION: text(),
  INSTRUCTIONS: text(),
  TERMS_CONDITION: text(),
  MECHANICS: text(),
  DISPLAY_BRANCH: text(),
  COUPON_MAINTYPE: text(),
  IS_DELETED: boolean(),
  BRAND_ID: longInteger(),
  HAS_TARGETTED: boolean(),
  BRAND_NAME: text(),
  PUBLISHED_DATE: dateTime(),
  DATE_UPDATED: dateTime(),
  DISPLAY_ON_PFY: boolean(),
  DISPLAY_ON_FEATURED: boolean(),
  URL: text(),
})
export type STRUCT_RORUZE_CMS_COUPON_MAIN_VRec = Rec<typeof STRUCT_RORUZE_CMS_COUPON_MAIN_VRec>

export const GetAllCouponsInfoRec = contentReply(STRUCT_RORUZE_CMS_COUPON_MAIN_VRec)
export const GetTargettedCouponInfoResponseRec = contentReply(STRUCT_RORUZE_CMS_COUPON_MAIN_VRec)

export const CouponCategoriesRec = record({ CATEGORY_ID: longInteger(), DESCRIPTION: text() })

export const CouponPerTypeImagesRec = record({ CouponId: longInteger(), ImageBinary: binaryData() })
export type CouponPerTypeImagesRec = Rec<typeof CouponPerTypeImagesRec>

export const GetCouponsPerTypeImgResponseRec = contentReply(CouponPerTypeImagesRec)

export const STRUCT_RORUZE_CMS_PERKS_IMAGESRec = record({
  PERK_IMAGE_ID: mandatory(text()), // a number
  PERKS_ID: longInteger(),
  IMAGE_BINARY: binaryData(),
  IMAGE_FILENAME: mandatory(text()),
  IMAGE_FILETYPE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})
export type STRUCT_RORUZE_CMS_PERKS_IMAGESRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_IMAGESRec>

export const STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec = record({
  ID: longInteger(),
  PERKS_ID: longInteger(),
  MERCHANT_ID: text(),
  BRANCH_CODE: text(),
  MERCHANT_CODE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
})
export type STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec>

export const STRUCT_RORUZE_CMS_PERKS_RDMD_COUNT_VRec = record({
  PERKS_ID: longInteger(),
  REDEEM_COUNT: integer(),
  LATEST_REDEEMED_DATE: dateTime(),
})
export type STRUCT_RORUZE_CMS_PERKS_RDMD_COUNT_VRec = Rec<typeof STRUCT_RORUZE_CMS_PERKS_RDMD_COUNT_VRec>

export const STRUCT_RORUZE_CMS_MALL_BRANCHESRec = record({
  ID: mandatory(longInteger()),
  BRANCH_CODE: mandatory(text()),
  NAME: text(),
  LOCATION: text(),
  CITY: text(),
  PROVINCE: text(),
  LATITUDE: text(), // coordinates travel as texts
  LONGTITUDE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})
export type STRUCT_RORUZE_CMS_MALL_BRANCHESRec = Rec<typeof STRUCT_RORUZE_CMS_MALL_BRANCHESRec>
