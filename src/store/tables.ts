/*
 * Declares the app's local tables by pairing a table name with a record type, and for three of
 * them an index. Each call only builds an object and touches no database, so importing this module
 * needs no open store. The list at the end has to name every table that `openStore` should create:
 * a table that is declared but not listed would get no columns or indexes from it. The name given
 * to `table` decides the stored name, so changing it leads to a new, empty table while the old
 * rows stay under the old name.
 */
import * as rows from '@/model/local'
import { type AnyTable, table } from './table'

export const LocalPNotifHome = table('LocalPNotifHome', rows.LocalPNotifHomeRec)
export const LocalOffers = table('LocalOffers', rows.LocalOffersRec)
export const LocalFlashDealFlag = table('LocalFlashDealFlag', rows.LocalFlashDealFlagRec)
export const LocalSessionJourney = table('LocalSessionJourney', rows.LocalSessionJourneyRec)
export const LocalSiteProperties = table('LocalSiteProperties', rows.LocalSitePropertiesRec)
export const LocalUserInfoForUpdate = table('LocalUserInfoForUpdate', rows.LocalUserInfoForUpdateRec)
export const LocalSetting = table('LocalSetting', rows.LocalSettingRec)
export const LocalMallBranches = table('LocalMallBranches', rows.LocalMallBranchesRec)
export const LocalAppTutorial = table('LocalAppTutorial', rows.LocalAppTutorialRec)
export const LocalUserSocialEmail = table('LocalUserSocialEmail', rows.LocalUserSocialEmailRec)
/**
 * Deleting these rows makes the next targeted sync fetch everything again, as the coupon tests do.
 */
export const LocalLastSyncDate = table('LocalLastSyncDate', rows.LocalLastSyncDateRec)
export const LocalFormInputTempo = table('LocalFormInputTempo', rows.LocalFormInputTempoRec)
/**
 * The worker lists this table by name in ONLY_HERE and carries its rows over when a damaged
 * database is rebuilt. The same holds for LocalPerksUserRedemptions, LocalCouponBookmark,
 * LocalPerksSaved and openChanges, so renaming one of them has to be done there as well.
 */
export const LocalPerksTransactions = table('LocalPerksTransactions', rows.LocalPerksTransactionsRec)
export const LocalCouponCategories = table('LocalCouponCategories', rows.LocalCouponCategoriesRec)
export const LocalPerksUserRedemptions = table('LocalPerksUserRedemptions', rows.LocalPerksUserRedemptionsRec)
export const LocalLastLoggedInCards = table('LocalLastLoggedInCards', rows.LocalLastLoggedInCardsRec)
/**
 * The index name is joined to the stored table name with an underscore, so MOST only has to be
 * unique within this table.
 */
export const LocalPerksRedemptions = table('LocalPerksRedemptions', rows.LocalPerksRedemptionsRec, {
  MOST: '"RedemptionCount", "LastRedemptionDate"',
})
export const LocalPerks = table('LocalPerks', rows.LocalPerksRec, { POPULAR: '"IS_POPULAR"' })
export const LocalCouponBookmark = table('LocalCouponBookmark', rows.LocalCouponBookmarkRec)
export const LocalRedirect = table('LocalRedirect', rows.LocalRedirectRec)
export const LocalCouponImages = table('LocalCouponImages', rows.LocalCouponImagesRec)
export const LocalUserCards = table('LocalUserCards', rows.LocalUserCardsRec)
export const LocalCouponStoreImages = table('LocalCouponStoreImages', rows.LocalCouponStoreImagesRec)
/**
 * SQLite uses an index on an expression only for queries that contain the same expression, so a
 * list has to sort by UPPER("COUPON_MAINTYPE") and not by the bare column to profit from it.
 */
export const LocalCoupons = table('LocalCoupons', rows.LocalCouponsRec, {
  // The order of the lists, so a first page is equally fast for any size of catalogue.
  NEWEST: 'UPPER("COUPON_MAINTYPE"), "DATE_START_SHOWING" DESC, "COUPON_ID"',
})
export const LocalUserInfoTempo = table('LocalUserInfoTempo', rows.LocalUserInfoTempoRec)
export const LocalPerksImages = table('LocalPerksImages', rows.LocalPerksImagesRec)
export const LocalNearMall = table('LocalNearMall', rows.LocalNearMallRec)
export const LocalImages = table('LocalImages', rows.LocalImagesRec)
export const LocalPerksMerchantCodes = table('LocalPerksMerchantCodes', rows.LocalPerksMerchantCodesRec)
export const LocalPerksSaved = table('LocalPerksSaved', rows.LocalPerksSavedRec)
export const LocalCouponBanners = table('LocalCouponBanners', rows.LocalCouponBannersRec)
export const LocalUserInfo = table('LocalUserInfo', rows.LocalUserInfoRec)
export const openChanges = table('openChanges', rows.openChangesRec)

/** All tables, so that opening the database creates them before any screen is loaded. */
export const tables: readonly AnyTable[] = [
  LocalPNotifHome,
  LocalOffers,
  LocalFlashDealFlag,
  LocalSessionJourney,
  LocalSiteProperties,
  LocalUserInfoForUpdate,
  LocalSetting,
  LocalMallBranches,
  LocalAppTutorial,
  LocalUserSocialEmail,
  LocalLastSyncDate,
  LocalFormInputTempo,
  LocalPerksTransactions,
  LocalCouponCategories,
  LocalPerksUserRedemptions,
  LocalLastLoggedInCards,
  LocalPerksRedemptions,
  LocalPerks,
  LocalCouponBookmark,
  LocalRedirect,
  LocalCouponImages,
  LocalUserCards,
  LocalCouponStoreImages,
  LocalCoupons,
  LocalUserInfoTempo,
  LocalPerksImages,
  LocalNearMall,
  LocalImages,
  LocalPerksMerchantCodes,
  LocalPerksSaved,
  LocalCouponBanners,
  LocalUserInfo,
  openChanges,
]
