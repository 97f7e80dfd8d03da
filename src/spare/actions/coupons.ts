/*
 * Reads and writes coupons and offers on the phone, and asks the server about claims and store
 * categories. Both kinds have a table of their own but share three picture tables, which are
 * joined to them by coupon id. Writing stores a coupon and its pictures in one transaction, and
 * reading puts them together again for one user and class. The near-me list takes its coupons from
 * the newer version and reshapes them into the older record.
 */
import { Func_HandleFetching_NearMeV2 } from '@/cache/coupons/lists'
import { type CouponFilterTypesRec, type CouponMainTypeRec, CouponRec, type SetFiltersRec } from '@/model/content'
import { NULL_DATE_TIME } from '@/model/fields'
import { Func_GetClaimedCoupons, GetOfferStoreCategory } from '@/model/operations/catalogue'
import type { ConsolidatedCouponsRec } from '@/model/ZaREDA_VOZ_UZA'
import { callServer } from '@/runtime/server'
import { same, select, sql, transaction } from '@/store/sql'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons, LocalOffers } from '@/store/tables'

/** Rows of this class stay when a table is cleared. */
const KEPT_CLASS = 3

const NO_SHOWING_DATES = { DATE_START_SHOWING: NULL_DATE_TIME, DATE_END_SHOWING: NULL_DATE_TIME }
const NO_CHANGE_DATES = { DATE_UPDATED: NULL_DATE_TIME, PUBLISHED_DATE: NULL_DATE_TIME }

// ---- Reading

async function couponsIn(table: typeof LocalCoupons | typeof LocalOffers, UserId: number, Class: number): Promise<CouponRec[]> {
  // The left joins keep a coupon that has no pictures; an inner join would drop it from the list.
  const found = await select(
    { row: table, LocalCouponImages, LocalCouponBanners, LocalCouponStoreImages },
    sql`FROM ${table}
      LEFT JOIN ${LocalCouponImages} ON ${LocalCouponImages.COUPON_ID} = ${table.COUPON_ID}
      LEFT JOIN ${LocalCouponBanners} ON ${LocalCouponBanners.COUPON_ID} = ${table.COUPON_ID}
      LEFT JOIN ${LocalCouponStoreImages} ON ${LocalCouponStoreImages.COUPON_ID} = ${table.COUPON_ID}
      WHERE ${same(table.USER_ID, UserId)} AND ${table.CLASS} = ${Class}`,
  )
  return found.map(({ row, LocalCouponImages, LocalCouponBanners, LocalCouponStoreImages }) => {
    // The row comes last, because a missing picture has the id 0.
    const columns: Record<string, unknown> = { ...LocalCouponImages, ...LocalCouponBanners, ...LocalCouponStoreImages, ...row }
    // The joined tables also have columns that the record does not know. Only names among the
    // record's own fields are passed on.
    return CouponRec(Object.fromEntries(Object.entries(columns).filter(([name]) => name in CouponRec.fields)))
  })
}

/**
 * Coupons come back with these four dates blanked, whatever the table holds. Offers, read below,
 * keep theirs.
 */
export const Func_GetLocalCoupons = async (UserId: number, CouponClass: number) =>
  (await couponsIn(LocalCoupons, UserId, CouponClass)).map(coupon => ({ ...coupon, ...NO_SHOWING_DATES, ...NO_CHANGE_DATES }))

export const Func_GetLocalOffers = (UserId: number, OfferClass: number) => couponsIn(LocalOffers, UserId, OfferClass)

/**
 * The older near-me list. It looks only at the first `MaxCoupon` ids, so it may return fewer coupons than there are.
 * Its coupons have no id and fewer dates.
 */
export async function Func_HandleFetching_NearMe(
  NearCouponList: readonly ConsolidatedCouponsRec[],
  SetTableFilters: SetFiltersRec,
  IsPrestige: boolean,
  CouponMainType: CouponMainTypeRec,
  { Search, Category, Brand }: CouponFilterTypesRec,
  MaxCoupon: number,
): Promise<CouponRec[]> {
  // A filter that is switched off is passed as an empty text or 0, even if a value was entered for
  // it. The families are the names of the flags that are set: with only `IsShowApp` true, the list
  // is `['IsShowApp']`.
  const list = {
    families: (Object.keys(CouponMainType) as (keyof CouponMainTypeRec)[]).filter(family => CouponMainType[family]),
    premium: IsPrestige,
    search: SetTableFilters.Search ? Search : '',
    category: SetTableFilters.Categories ? Category : 0,
    brand: SetTableFilters.Brands ? Number(Brand) : 0,
  }
  // A negative limit is raised to 0. Otherwise `slice(0, -1)` would drop only the last id instead
  // of returning none.
  const coupons = await Func_HandleFetching_NearMeV2(NearCouponList.slice(0, Math.max(MaxCoupon, 0)), list, 0)
  return Promise.all(
    coupons.map(async ({ BRAND_NAME: _, IsShowApp: __, ...coupon }) => {
      // The pictures are looked up by the coupon's real id, so this must happen before the id is
      // set to 0 below.
      const pictures = await Promise.all(
        [LocalCouponImages, LocalCouponBanners, LocalCouponStoreImages].map(table => table.Get(coupon.COUPON_ID)),
      )
      return CouponRec({ ...Object.assign(coupon, ...pictures), COUPON_ID: 0, ...NO_SHOWING_DATES, ...NO_CHANGE_DATES })
    }),
  )
}

// ---- Writing

const storePictures = (Coupon: CouponRec) =>
  [LocalCouponImages, LocalCouponBanners, LocalCouponStoreImages].map(table => table.steps.CreateOrUpdateAll([Coupon]))

/**
 * `USER_ID` and `CLASS` follow the spread, so the arguments win over fields of the same name in
 * the coupon.
 */
export const Func_InsertLocalCoupon = (Coupon: CouponRec, USER_ID: number, CLASS: number) =>
  transaction(LocalCoupons.steps.CreateOrUpdateAll([{ ...Coupon, USER_ID, CLASS }]), storePictures(Coupon))

export const Func_InsertLocalOffers = (Coupon: CouponRec, USER_ID: number, CLASS: number) =>
  transaction(LocalOffers.steps.CreateOrUpdateAll([{ ...Coupon, USER_ID, CLASS }]), storePictures(Coupon))

export const Func_DeleteLocalOffers = (OfferClass: number) =>
  transaction(sql`DELETE FROM ${LocalOffers} WHERE ${LocalOffers.CLASS} = ${OfferClass}`)

/**
 * Only the offers' own rows go. Their pictures stay, because a coupon with the same id uses the
 * same picture rows.
 */
export const Func_DeleteAllLocalOffers = () => transaction(sql`DELETE FROM ${LocalOffers} WHERE ${LocalOffers.CLASS} <> ${KEPT_CLASS}`)

export const Func_DeleteAllLocalCoupons = () => transaction(sql`DELETE FROM ${LocalCoupons} WHERE ${LocalCoupons.CLASS} <> ${KEPT_CLASS}`)

// ---- Asking the server

/** Marks the coupons that the server lists as claimed. It never removes a mark. */
export async function Func_HandleCouponClaimed(Coupons: readonly CouponRec[]): Promise<CouponRec[]> {
  const { ClaimedCoupons } = await callServer(Func_GetClaimedCoupons, {})
  const claimed = new Set(ClaimedCoupons.map(({ COUPON_ID }) => COUPON_ID))
  // The server sends ids as text while the phone has numbers. Without `String`, the set would
  // never find a match.
  return Coupons.map(coupon => ({ ...coupon, CLAIMED: coupon.CLAIMED || claimed.has(String(coupon.COUPON_ID)) }))
}

/** Whether an offer is for inside or outside the malls. An offer that the server does not know counts as inside. */
export async function Func_GetOfferStoreCategory(CouponId: number): Promise<'inside' | 'outside'> {
  const { Response } = await callServer(GetOfferStoreCategory, { Request: { CouponId, Token: '' } })
  // Outside needs both the response code 101 and a category other than 1. Any other code gives
  // inside, whatever the category says.
  return Response.ResponseCode === 101 && Response.ResponseData.CATEGORY !== 1 ? 'outside' : 'inside'
}
