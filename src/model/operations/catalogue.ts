/**
 * What the content service offers through the application server. Lists of ids travel as one text with
 * commas, and a `LastSyncDate` asks for what has changed since; the null date asks for everything.
 */
import { ImageRec } from '@/model/content'
import { boolean, dateTime, decimal, integer, list, longInteger, type Rec, record, secret, text } from '@/model/fields'
import { contentReply, dataAction, forMember, operation } from '@/model/operation'
import { RORUZE_CMS_COUPON_DELETED_VRec } from '@/model/RORUZE_CMS_DB'
import { SyncCouponsInfoRec } from '@/model/RoRUZE_CMS'
import * as content from '@/model/ZaREDA_VOZ_UZA'

// ---- Coupons and offers

export const GET_ALL_CATEGORIES = operation('GET_ALL_CATEGORIES', {}, { Categories: list(content.CouponCategoriesRec) })

export const GET_ALL_COUPON_INFO = operation(
  'GET_ALL_COUPON_INFO',
  { InputParam: SyncCouponsInfoRec },
  { Response: content.GetAllCouponsInfoRec },
)

export const GET_TARGETTED_COUPON_INFO = forMember(
  operation(
    'GET_TARGETTED_COUPON_INFO',
    { InputParam: record({ Cardnumbers: secret(), LastSyncDate: dateTime(), MaxRecords: integer() }) },
    { Response: content.GetTargettedCouponInfoResponseRec },
  ),
)

/** Which of the listed coupons are withdrawn. */
export const GET_ALL_DELETED_COUPONS = operation(
  'GET_ALL_DELETED_COUPONS',
  { CouponIds: text() },
  { DeletedCoupons: list(RORUZE_CMS_COUPON_DELETED_VRec) },
)

const couponImages = (name: string) =>
  operation(
    name,
    { InputParam: record({ CouponIds: text(), LastSyncDate: dateTime(), MaxRecords: integer() }) },
    { Response: content.GetCouponsPerTypeImgResponseRec },
  )
export const GET_COUPON_MAIN_IMG = couponImages('GET_COUPON_MAIN_IMG')
export const GET_COUPON_BANNER_IMG = couponImages('GET_COUPON_BANNER_IMG')
export const GET_COUPON_STORE_IMG = couponImages('GET_COUPON_STORE_IMG')

export const ClaimedCouponRec = record({
  CLAIMED_ID: text(),
  COUPON_ID: text(),
  STATUS: longInteger(),
  USER_ID: longInteger(),
  TX_AMOUNT: decimal(),
})

export const Func_GetClaimedCoupons = operation('Func_GetClaimedCoupons', {}, { ClaimedCoupons: list(ClaimedCouponRec) })

/** Category 1 is an offer inside the malls. */
export const StoreCategoryRec = record({ CATEGORY: longInteger() })
export const GetOfferStoreCategoryRequestRec = record({ CouponId: longInteger(), Token: text() })
export const GetOfferStoreCategoryResponseRec = record({
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: StoreCategoryRec,
})

export const GetOfferStoreCategory = operation(
  'GetOfferStoreCategory',
  { Request: GetOfferStoreCategoryRequestRec },
  { Response: GetOfferStoreCategoryResponseRec },
)

// ---- Perks and flash deals

const perkIds = { ConcatenatedPerksId: text(), ConcatenatedPerksImageId: text() }

export const GET_ALL_PERKS_INFO = operation(
  'GET_ALL_PERKS_INFO',
  { LastSyncDate: dateTime() },
  { Perks: list(content.STRUCT_RORUZE_CMS_PERKS_MAIN_VRec), ...perkIds },
)

export const GET_ALL_PERKS_INFO_TARGETTED = forMember(
  operation(
    'GET_ALL_PERKS_INFO_TARGETTED',
    { CardNumbers: secret() },
    { TargettedPerks: list(content.STRUCT_RORUZE_CMS_PERKS_MAIN_VRec), ...perkIds },
  ),
)

/** Which of the listed perks are withdrawn. */
export const GET_ALL_PERKS_DELETED = operation(
  'GET_ALL_PERKS_DELETED',
  { PerksIDs: text() },
  { DeletedPerks: list(content.STRUCT_RORUZE_CMS_PERKS_DELETED_VRec), DeletedPerksId: text(), DeletedPerksImageId: text() },
)

export const GET_PERKS_IMAGES = operation(
  'GET_PERKS_IMAGES',
  { PerkImageIds: text() },
  { PerkImages: list(content.STRUCT_RORUZE_CMS_PERKS_IMAGESRec) },
)

export const GET_PERKS_MERCHANT_CODES = operation(
  'GET_PERKS_MERCHANT_CODES',
  { PerkIds: text(), LastSyncDate: dateTime() },
  { PerkMerchantCodes: list(content.STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec) },
)

export const GET_PERKS_REDEEMED_COUNT = operation(
  'GET_PERKS_REDEEMED_COUNT',
  {},
  { PerksRedeemedCount: list(content.STRUCT_RORUZE_CMS_PERKS_RDMD_COUNT_VRec) },
)

export const GET_ALL_PERKS_MALL_BRANCHES = operation(
  'GET_ALL_PERKS_MALL_BRANCHES',
  { LastSyncDate: dateTime() },
  { MallBranches: list(content.STRUCT_RORUZE_CMS_MALL_BRANCHESRec) },
)

/** Despite its name, `QTY_LEFT` is the number already redeemed. */
export const GetFlashDealRdmpCount = operation(
  'GetFlashDealRdmpCount',
  { PerksIDs: text() },
  {
    Response: record({
      ResponseMessage: text(),
      FlashDealRedemption: list(record({ QTY_LEFT: integer(), PERKS_ID: text() })),
      ServerDate: dateTime(),
      ResponseCode: integer(),
    }),
  },
)

/** `SubStatus` says why a perk is not available: 2 sold out, 3 expired. */
export const GetPerkSubStatus = operation(
  'GetPerkSubStatus',
  { PerksID: text() },
  { Response: record({ Status: boolean(), SubStatus: integer() }) },
)

/** Redemptions made without a connection. The server stores each `EXTERNAL_ID` once, however often it comes. */
export const INSERT_ALL_PERKS_REDEMPTIONS = operation(
  'INSERT_ALL_PERKS_REDEMPTIONS',
  { PerksRedemptions: list(content.STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec) },
  {},
)

/** The current flash deal. Here `QTY_LEFT` really is the number left. */
export const LocalPerksIdentifierTextTextTextDateTimeDateTimeIntegerIntegerRecord = record({
  PERKS_ID: longInteger(),
  HEADLINE: text(),
  IMG_URL: text(),
  SUB_HEADLINE: text(),
  DATE_END: dateTime(),
  SERVER_DATE: dateTime(),
  QTY_LEFT: integer(),
  TYPE: integer(), // one of Const_FlashDealTypes
})
export type LocalPerksIdentifierTextTextTextDateTimeDateTimeIntegerIntegerRecord = Rec<
  typeof LocalPerksIdentifierTextTextTextDateTimeDateTimeIntegerIntegerRecord
>

export const GetFlashDeal = dataAction('MainFlow/FlashDealBlock', 'GetFlashDeal', {
  ActiveFlashDeal: LocalPerksIdentifierTextTextTextDateTimeDateTimeIntegerIntegerRecord,
  Success: boolean(),
})

// ---- Near the phone

const position = { Latitude: decimal(), Longtitude: decimal() }

/** Coupons and offers that can be used near a position, the nearest first. */
export const GET_NEAR_COUPON_IDS = operation('GET_NEAR_COUPON_IDS', position, { NearCouponsIdList: list(content.ConsolidatedCouponsRec) })

/** A mall branch and its distance in kilometres. The code is empty if none is near. */
export const MallBranchNameRec = record({ BranchCode: text(), BranchDistance: decimal() })
export type MallBranchNameRec = Rec<typeof MallBranchNameRec>

export const GetNearMallBrnchId = operation('GetNearMallBrnchId', position, { NearestBranch: MallBranchNameRec })
export const GetNearestBranchName = operation('GetNearestBranchName', { GetNearestMallBranch: MallBranchNameRec }, { Response: text() })

// ---- Pictures and time

export const GetAllImagesRequestRec = record({ Token: text() })
export const GetAllImagesResponseRec = contentReply(ImageRec, longInteger())

/** Every picture of the entry, sign-in and home screens, all in one answer. */
export const GetAllImages = operation('GetAllImages', { Request: GetAllImagesRequestRec }, { Response: GetAllImagesResponseRec })

export const ServerDataSync = operation('ServerDataSync', { SyncUnit: text() }, { LocalImages: list(ImageRec) })

export const GetServerDateTime = operation('GetServerDateTime', {}, { DateTime: dateTime() })
