/** Structures of the content module. `ZaREDA_VOZ_UZA` has different structures under some of the same names. */
import { binaryData, email, integer, longInteger, type Rec, record, text } from './fields'
import { contentReply } from './operation'
import { RORUZE_CMS_COUPON_MAIN_VRec } from './RORUZE_CMS_DB'

const menuItem = { Id: integer(), Order: integer(), Caption: text() }

export const MenuItemRec = record(menuItem)
export type MenuItemRec = Rec<typeof MenuItemRec>

export const MenuSubItemRec = record({ ...menuItem, MenuItemId: integer() })
export type MenuSubItemRec = Rec<typeof MenuSubItemRec>

export const GetAllCouponsInfoRec = contentReply(RORUZE_CMS_COUPON_MAIN_VRec)
export type GetAllCouponsInfoRec = Rec<typeof GetAllCouponsInfoRec>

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
