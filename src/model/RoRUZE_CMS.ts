/** Structures of the content module. `ZaREDA_VOZ_UZA` has different structures under some of the same names. */
import { binaryData, boolean, dateTime, email, integer, longInteger, mandatory, type Rec, record, text } from './fields'
import { contentReply } from './operation'

const menuItem = { Id: mandatory(integer()), Order: mandatory(integer()), Caption: mandatory(text()) }

export const MenuItemRec = record(menuItem)
export type MenuItemRec = Rec<typeof MenuItemRec>

export const MenuSubItemRec = record({ ...menuItem, MenuItemId: integer() })
export type MenuSubItemRec = Rec<typeof MenuSubItemRec>

/** Asks for the coupons that have changed. */
export const SyncCouponsInfoRec = record({
  IValidationMessage: text(),
  IValidationSuccess: boolean(),
  LastSyncDate: dateTime(),
  MaxCoupons: integer(),
})

export const CouponImagesRec = record({
  CouponIds: longInteger(), // one id, in spite of its name
  CouponImage: binaryData(),
  BannerImage: binaryData(),
  CompanyImage: binaryData(),
})
export type CouponImagesRec = Rec<typeof CouponImagesRec>

export const GetCouponImagesResponseRec = contentReply(CouponImagesRec)
export type GetCouponImagesResponseRec = Rec<typeof GetCouponImagesResponseRec>

/** An answered security question. */
export const SecurityQuestionStructureV2Rec = record({ EmailAdd: email(), QRank: text(), QID: text(), Answer: text() })
export type SecurityQuestionStructureV2Rec = Rec<typeof SecurityQuestionStructureV2Rec>
