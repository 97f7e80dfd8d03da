/** Catalogue, look-up and contact data, as the application server and the screens exchange it. */
import { binaryData, boolean, dateTime, email, integer, longInteger, mandatory, type Rec, record, text } from './fields'
import { couponTexts } from './local'
import { contentReply } from './operation'

// ---- Look-ups, prompts, contact

export const CountryCodesRec = record({
  Id: mandatory(longInteger()),
  COUNTRY: mandatory(text()),
  COUNTRYCODE: mandatory(text()), // "+63"
})
export type CountryCodesRec = Rec<typeof CountryCodesRec>

export const CountryCodesRecord = record({ CountryCodes: CountryCodesRec })
export type CountryCodesRecord = Rec<typeof CountryCodesRecord>

/** The results of checking a mailed link. */
export const EmailNotifMessageCodeStructureRec = record({
  SUCCESS: text('EN-0000'),
  INVALID_NOT_LATEST: text('EN-0001'),
  INVALID_USED_LINK: text('EN-0002'),
  INVALID_EXPIRED_LINK: text('EN-0003'),
})
export type EmailNotifMessageCodeStructureRec = Rec<typeof EmailNotifMessageCodeStructureRec>

export const PromoCategoryRec = record({ CATEGORY_ID: longInteger(), DESCRIPTION: text() })
export type PromoCategoryRec = Rec<typeof PromoCategoryRec>

export const GetPromoCategoryListResponseRec = contentReply(PromoCategoryRec, longInteger())
export type GetPromoCategoryListResponseRec = Rec<typeof GetPromoCategoryListResponseRec>

export const PromptMessagesRec = record({
  Id: mandatory(integer()),
  Description: mandatory(text()),
  Order: mandatory(integer()),
  Is_Active: mandatory(boolean()),
  Code: integer(), // prompts are asked for by Id, never by this
})
export type PromptMessagesRec = Rec<typeof PromptMessagesRec>

export const ContactUsRec = record({
  MMContact1: text(), // MM: Metro Manila
  MMContact2: text(),
  OMMContact1: text(), // OMM: outside it
  OMMContact2: text(),
  GlobeContact: text(),
  SmartContact: text(),
  SunContact: text(),
  FBLink: text(),
  IGLink: text(),
})
export type ContactUsRec = Rec<typeof ContactUsRec>

/** A subject of the contact form, with the mailbox behind it. */
export const ContactMailOptionsRec = record({
  Id: mandatory(integer()),
  Label: mandatory(text()),
  EmailAddress: email(),
  Order: mandatory(integer()),
  Is_Active: mandatory(boolean()),
})
export type ContactMailOptionsRec = Rec<typeof ContactMailOptionsRec>

// ---- Pulls

export const GetAllCouponsInfoRequestRec = record({
  Token: text('', { json: 'token' }),
  LastSyncDate: text(), // empty: all coupons
  MaxCoupons: longInteger(),
})
export type GetAllCouponsInfoRequestRec = Rec<typeof GetAllCouponsInfoRequestRec>

export const ImageRec = record({
  IMAGE_ID: longInteger(),
  CATEGORY: text(),
  DATE_ADDED: dateTime(),
  IMAGE_TYPE: text(),
  TITLE: text(),
  LABEL: text(),
  IMAGE_BINARY: binaryData(),
  IMAGE_FILENAME: text(),
})
export type ImageRec = Rec<typeof ImageRec>

// ---- Coupons and offers

/** A coupon or offer as the screens show it. It has no main type; that follows from its list. */
export const CouponRec = record({
  COUPON_ID: longInteger(),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_START_SHOWING: dateTime(),
  ...couponTexts,
  DATE_UPDATED: dateTime(),
  DATE_END_SHOWING: dateTime(),
  IMAGE_BINARY: binaryData(),
  PUBLISHED_DATE: dateTime(),
  BANNER_BINARY: binaryData(),
  BOOKMARKED: boolean(),
  CLAIMED: boolean(),
  DISPLAY_BRANCH: text(),
  STORE_IMG_BINARY: binaryData(),
})
export type CouponRec = Rec<typeof CouponRec>

const couponReply = () => contentReply(CouponRec, longInteger())

export const GetInsideMallCouponsResponseRec = couponReply()
export type GetInsideMallCouponsResponseRec = Rec<typeof GetInsideMallCouponsResponseRec>

export const GetOutsideMallCouponsResponseRec = couponReply()
export type GetOutsideMallCouponsResponseRec = Rec<typeof GetOutsideMallCouponsResponseRec>

export const GetInsideMallOffersResponseRec = couponReply()
export type GetInsideMallOffersResponseRec = Rec<typeof GetInsideMallOffersResponseRec>

export const GetOutsideMallOffersResponseRec = couponReply()
export type GetOutsideMallOffersResponseRec = Rec<typeof GetOutsideMallOffersResponseRec>

export const GetNearCouponsResponseRec = couponReply()
export type GetNearCouponsResponseRec = Rec<typeof GetNearCouponsResponseRec>

export const GetSavedCouponsOffersResponseRec = couponReply()
export type GetSavedCouponsOffersResponseRec = Rec<typeof GetSavedCouponsOffersResponseRec>

// ---- Filters of the coupon and offer lists

/** What the member chose on each tab; 0 is no choice. */
export const TabFiltersRec = record({
  TabInsideSearch: text(),
  TabOutsideSearch: text(),
  TabSavedSearch: text(),
  TabInsideBrand: longInteger(),
  TabOutsideBrand: longInteger(),
  TabSavedBrand: longInteger(),
  TabInsideBranch: integer(),
  TabInsideCategory: integer(),
  TabOutsideBranch: integer(),
  TabOutsideCategory: integer(),
  TabSavedBranch: integer(),
  TabSavedCategory: integer(),
})
export type TabFiltersRec = Rec<typeof TabFiltersRec>

/** Which kinds of coupon and offer a list covers. */
export const CouponMainTypeRec = record({
  IsOrlaRetailStore: boolean(),
  IsShowApp: boolean(),
  IsInsideOffer: boolean(),
  IsOutsideOffer: boolean(),
})
export type CouponMainTypeRec = Rec<typeof CouponMainTypeRec>

export const CouponFilterTypesRec = record({
  Search: text(),
  Category: integer(),
  Brand: text(), // the brand's id, "0" for none
})
export type CouponFilterTypesRec = Rec<typeof CouponFilterTypesRec>

/** Which filters are in force. */
export const SetFiltersRec = record({
  AllValues: boolean(true),
  Search: boolean(),
  Categories: boolean(),
  Brands: boolean(),
  IsSearchNull: boolean(true),
  IsBrandsNull: boolean(true),
  IsCategoriesNull: boolean(true),
})
export type SetFiltersRec = Rec<typeof SetFiltersRec>

export const BrandRec = record({ BRAND_ID: longInteger(), BRAND_NAME: text() })
export type BrandRec = Rec<typeof BrandRec>

/** A brand as the tables' queries find it. */
export const TextLongIntegerRecord = record({ BRAND_NAME: text(), BRAND_ID: longInteger() })
export type TextLongIntegerRecord = Rec<typeof TextLongIntegerRecord>

export const BranchRec = record({
  BRANCH_ID: integer(), // 1 all branches, 2 near me
  BRANCH_NAME: text(),
})
export type BranchRec = Rec<typeof BranchRec>

export const GetAllBranchResponseRec = contentReply(BranchRec, text())
export type GetAllBranchResponseRec = Rec<typeof GetAllBranchResponseRec>
