/**
 * The rows of the tables that the app keeps on the phone. The names are those of stored databases and of
 * the server, letter for letter, `LONGTITUDE` included.
 */
import {
  autoKey,
  binaryData,
  boolean,
  date,
  dateTime,
  decimal,
  email,
  integer,
  key,
  longInteger,
  mandatory,
  type Rec,
  record,
  reference,
  text,
} from './fields'

// ---- Member and cards

const member = {
  Email: email(),
  MobileNo: text(),
  SecPreference: text(), // 1 security question, 2 one-time password, 0 or empty not chosen
  PrimaryCard: text(),
  Notification: text(), // "01;03"
  PromoPreference: text(), // category ids, each with a semicolon behind it: "3;7;"
}

export const LocalUserInfoRec = record({ Id: key(reference(integer())), ...member, IsSyncing: boolean() })
export type LocalUserInfoRec = Rec<typeof LocalUserInfoRec>

/** The member while the sign-in steps run. */
export const LocalUserInfoTempoRec = record({ Id: key(integer()), ...member })
export type LocalUserInfoTempoRec = Rec<typeof LocalUserInfoTempoRec>

export const LocalUserInfoForUpdateRec = record({
  Id: mandatory(autoKey(longInteger())),
  Email: email(),
  Mobile: text(),
  Gender: text(),
  CivilStatus: text(),
  LandLine: text(),
  Citizenship: text(),
  Country: text(),
  Province: text(),
  Municipality: text(),
  StreetName: text(),
  Barangay: text(),
  ZipCode: integer(),
  HomeOwnership: text(),
  CarOwnership: text(),
  MotherFirstName: text(),
  MotherMiddleInitial: text(),
  MotherLastName: text(),
  DOB: text(),
  EmailNotification: email(),
})
export type LocalUserInfoForUpdateRec = Rec<typeof LocalUserInfoForUpdateRec>

/** One loyalty card; the key is the card number. */
const card = {
  Id: key(text()),
  NameOnCard: text(),
  CardType: text(), // 1 regular, 2 premium, 3 the partner bank's
  CardNumber: text(),
  CardExpiry: text(), // month, day, year
  Earned: text(),
  Spending: text(),
  Balance: text(),
  Email: email(),
  UserId: reference(integer()),
  Sequence: text(),
  DOB: text(), // eight digits: month, day, year
  Gender: text(),
  CardStatus: text(), // 1 active, 2 expired, 3 blocked
  EmployeeNo: text(),
  CompanyNo: text(),
  FirstName: text(),
  EmployeeStatus: text(),
  MemberSince: date(),
}

export const LocalUserCardsRec = record(card)
export type LocalUserCardsRec = Rec<typeof LocalUserCardsRec>

/** The cards last seen on this phone; they outlive a sign-out. */
export const LocalLastLoggedInCardsRec = record(card)
export type LocalLastLoggedInCardsRec = Rec<typeof LocalLastLoggedInCardsRec>

// ---- What screens remember

/** The stamp promotion that the member has open. */
export const LocalSessionJourneyRec = record({
  Id: autoKey(reference(integer())),
  PromoId: integer(),
  Cardnumbers: text('', { length: 9999 }),
  SelectedCard: text('', { length: 9999 }),
})
export type LocalSessionJourneyRec = Rec<typeof LocalSessionJourneyRec>

/** Which reminders the member has had. */
export const LocalPNotifHomeRec = record({
  UserId: key(integer()),
  NotificationNearMe: boolean(),
  NotifNearlyExpiredSavedCoupo: boolean(),
  NotificationOffers: boolean(),
  Longtitude: decimal(),
  Latitude: decimal(),
})
export type LocalPNotifHomeRec = Rec<typeof LocalPNotifHomeRec>

export const LocalUserSocialEmailRec = record({
  Id: autoKey(longInteger()),
  RegisteredEmail: email({ length: 250 }),
  SocialLink: text('', { length: 50 }),
  SocialEmail: email({ length: 250 }),
})
export type LocalUserSocialEmailRec = Rec<typeof LocalUserSocialEmailRec>

export const LocalFormInputTempoRec = record({
  Id: key(longInteger()),
  TermsAgreement: boolean(),
  CardNo: text(),
  NameOnCard: text(),
  CardType: integer(),
  Email: email(),
  EmailConfirmation: email(),
})
export type LocalFormInputTempoRec = Rec<typeof LocalFormInputTempoRec>

export const LocalRedirectRec = record({ Id: autoKey(longInteger()), IsRedirect: boolean() })
export type LocalRedirectRec = Rec<typeof LocalRedirectRec>

// ---- Coupons and offers

/** The text fields that all coupon and offer records share. */
export const couponTexts = {
  STORE_IDS: text(),
  BARCODE: text(),
  CATEGORY: text(), // the category's id
  DTI_PERMIT: text(),
  DESCRIPTION: text(),
  INSTRUCTIONS: text(), // markup
  TERMS_CONDITION: text(), // markup
  MECHANICS: text(),
}

export const LocalCouponsRec = record({
  COUPON_ID: key(longInteger()),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  ...couponTexts,
  DATE_END: dateTime(),
  BOOKMARKED: boolean(),
  CLAIMED: boolean(),
  USER_ID: reference(integer()),
  CLASS: integer(),
  ID: longInteger(),
  DISPLAY_BRANCH: text(),
  COUPON_MAINTYPE: text(), // ORLARETAILSTORE, SHOWAPP, OFFERS_INSIDE, OFFERS_OUTSIDE; premium: PRESTIGE_SHOWAPP, _OFFINSIDE, _OFFOUTSIDE
  COUPON_SUBTYPE: text(),
  IS_DELETED: boolean(),
  BRAND_ID: longInteger(),
  HAS_TARGETTED: boolean(), // meant for this member's cards
  BRAND_NAME: text(),
  DATE_START_SHOWING: dateTime(),
  DATE_END_SHOWING: dateTime(),
  PUBLISHED_DATE: dateTime(),
  DATE_UPDATED: dateTime(),
  DISPLAY_ON_PFY: boolean(), // among the picks for you
  DISPLAY_ON_FEATURED: boolean(),
  URL: text(),
})
export type LocalCouponsRec = Rec<typeof LocalCouponsRec>

export const LocalOffersRec = record({
  COUPON_ID: longInteger(),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_START_SHOWING: dateTime(),
  ...couponTexts,
  DATE_END_SHOWING: dateTime(),
  BOOKMARKED: boolean(),
  CLAIMED: boolean(),
  USER_ID: reference(integer()),
  CLASS: integer(),
  ID: autoKey(longInteger()),
  DISPLAY_BRANCH: text(),
})
export type LocalOffersRec = Rec<typeof LocalOffersRec>

export const LocalCouponCategoriesRec = record({
  CATEGORY_ID: integer(),
  DESCRIPTION: text('', { length: 100 }),
  ID: autoKey(longInteger()),
})
export type LocalCouponCategoriesRec = Rec<typeof LocalCouponCategoriesRec>

export const LocalCouponBookmarkRec = record({
  CouponId: key(longInteger()),
  Date: dateTime(),
  UserId: reference(integer()),
  Category: integer(),
})
export type LocalCouponBookmarkRec = Rec<typeof LocalCouponBookmarkRec>

export const LocalCouponImagesRec = record({ COUPON_ID: key(longInteger()), IMAGE_BINARY: binaryData() })
export type LocalCouponImagesRec = Rec<typeof LocalCouponImagesRec>

export const LocalCouponBannersRec = record({ COUPON_ID: key(longInteger()), BANNER_BINARY: binaryData() })
export type LocalCouponBannersRec = Rec<typeof LocalCouponBannersRec>

export const LocalCouponStoreImagesRec = record({ COUPON_ID: key(longInteger()), STORE_IMG_BINARY: binaryData() })
export type LocalCouponStoreImagesRec = Rec<typeof LocalCouponStoreImagesRec>

// ---- Perks

export const LocalPerksRec = record({
  PERKS_ID: autoKey(reference(longInteger())),
  HEADLINE: text(),
  SUB_HEADLINE: text(),
  DESCRIPTION: text(),
  HOW_TO_AVAIL: text(),
  TERMS_CONDITION: text(),
  DTI_PERMIT: text(),
  MERCHANT_ID: text(),
  MERCHANT_NAME: text(),
  PERKS_IMAGE_ID: longInteger(),
  CATEGORY_ID: integer(),
  TRANSACTION_AMOUNT: decimal(15, 5), // the minimum purchase that earns the perk
  IS_TARGETTED: boolean(), // meant for this member's cards
  IS_PRESTIGE: boolean(), // for premium cards only
  IS_DELETED: boolean(),
  IS_POPULAR: boolean(),
  STATUS: integer(),
  DATE_PUBLISHED: dateTime(),
  DATE_UNPUBLISHED: dateTime(),
  DATE_START_SHOWING: dateTime(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_ADDED: dateTime(),
  DATE_REDEEMED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
  IS_REDEEMED: boolean(),
  IS_RECOMMENDED: boolean(),
  PERKS_TYPE: integer(), // 1 perk, 2 flash deal, 0 targeted
  MAX_REDEEM_COUNT: integer(),
  FLASHDEAL_IMAGE_ID: integer(),
  SUB_TYPE: integer(), // the kind of flash deal
  PERK_REDEEM_COUNT: integer(),
})
export type LocalPerksRec = Rec<typeof LocalPerksRec>

export const LocalPerksImagesRec = record({ PERKS_IMAGE_ID: autoKey(longInteger()), IMAGE_BINARY: binaryData() })
export type LocalPerksImagesRec = Rec<typeof LocalPerksImagesRec>

/** The codes with which a shop confirms a perk. Ids are texts here. */
export const LocalPerksMerchantCodesRec = record({
  ID: key(text()),
  PERKS_ID: text(),
  MERCHANT_ID: text(),
  BRANCH_CODE: text(),
  MERCHANT_CODE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
})
export type LocalPerksMerchantCodesRec = Rec<typeof LocalPerksMerchantCodesRec>

/** How often all members together have redeemed a perk. */
export const LocalPerksRedemptionsRec = record({
  PerkId: autoKey(reference(longInteger())),
  RedemptionCount: integer(),
  LastRedemptionDate: dateTime(),
})
export type LocalPerksRedemptionsRec = Rec<typeof LocalPerksRedemptionsRec>

/** What members have redeemed on this phone today. */
export const LocalPerksUserRedemptionsRec = record({
  Id: autoKey(longInteger()),
  PERKS_ID: reference(longInteger()),
  USER_ID: reference(integer()),
  DATE_REDEEMED: dateTime(),
})
export type LocalPerksUserRedemptionsRec = Rec<typeof LocalPerksUserRedemptionsRec>

export const LocalPerksSavedRec = record({
  SAVED_ID: autoKey(longInteger()),
  PERKS_ID: reference(longInteger()),
  DATE_SAVED: dateTime(),
  USER_ID: reference(integer()),
})
export type LocalPerksSavedRec = Rec<typeof LocalPerksSavedRec>

/** Redemptions made offline, waiting to be sent. */
export const LocalPerksTransactionsRec = record({
  Id: autoKey(longInteger()),
  USER_ID: reference(integer()),
  PERKS_ID: reference(longInteger()),
  MERCHANT_CODE: reference(text('', { length: 168 })),
  TRANSACTION_AMOUNT: decimal(15, 2),
  CARD_NUMBER: text('', { length: 50 }),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  DATE_REDEEMED: dateTime(),
})
export type LocalPerksTransactionsRec = Rec<typeof LocalPerksTransactionsRec>

// ---- Malls

export const LocalMallBranchesRec = record({
  ID: key(longInteger()),
  BRANCH_CODE: text('', { length: 10 }),
  NAME: text('', { length: 200 }),
  LOCATION: text('', { length: 150 }),
  CITY: text('', { length: 150 }),
  PROVINCE: text('', { length: 50 }),
  LATITUDE: decimal(15, 5),
  LONGTITUDE: decimal(15, 5),
  IS_DELETED: boolean(),
  STATUS: boolean(),
})
export type LocalMallBranchesRec = Rec<typeof LocalMallBranchesRec>

export const LocalNearMallRec = record({
  Id: autoKey(longInteger()),
  Name: text('', { length: 100 }),
  BranchCode: text('', { length: 5 }),
})
export type LocalNearMallRec = Rec<typeof LocalNearMallRec>

// ---- Sync, pictures, settings and flags

/** When each sync unit was last pulled. */
export const LocalLastSyncDateRec = record({
  Id: key(longInteger()),
  Function: text('', { length: 100 }), // a code of SyncFunctions
  DateTime: dateTime(),
  IsSyncing: boolean(),
})
export type LocalLastSyncDateRec = Rec<typeof LocalLastSyncDateRec>

export const LocalImagesRec = record({
  Id: autoKey(longInteger()),
  ImageBinary: binaryData(),
  ImageType: text('', { length: 100 }),
  ImageFilename: text('', { length: 100 }),
  Label: text('', { length: 9999 }),
  Title: text('', { length: 250 }),
  Category: text('', { length: 100 }), // home, logo, onboarding, in any letter case
})
export type LocalImagesRec = Rec<typeof LocalImagesRec>

export const LocalSettingRec = record({
  EnablePushNotifications: boolean(true),
  OneSignalAppId: text('', { length: 50 }),
  InFocusDisplayOption: reference(integer()),
})
export type LocalSettingRec = Rec<typeof LocalSettingRec>

/** The push service's settings. */
export const LocalSitePropertiesRec = record({
  APPID: text('', { length: 100 }),
  RESTAPIKEY: text('', { length: 100, secret: true }),
  PNOTIFDEEPLINKSCHEME: text('', { length: 100 }),
})
export type LocalSitePropertiesRec = Rec<typeof LocalSitePropertiesRec>

/** The tutorials that were seen to their end: HOME, ACCOUNT, COUPONS, OFFERS. */
export const LocalAppTutorialRec = record({ Id: autoKey(longInteger()), Description: text('True', { length: 50 }) })
export type LocalAppTutorialRec = Rec<typeof LocalAppTutorialRec>

export const LocalFlashDealFlagRec = record({ Id: autoKey(longInteger()), Flag: boolean() })
export type LocalFlashDealFlagRec = Rec<typeof LocalFlashDealFlagRec>

// ---- The app's own

/** A change whose outcome its member has not seen yet, or not long enough. `openChanges.ts` in `core/` has the details of each kind. */
export const openChangesRec = record({ id: key(text()), userId: integer(), details: text(), keptAt: dateTime(), shownAt: dateTime() })
