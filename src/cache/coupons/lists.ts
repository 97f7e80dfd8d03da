import { type CouponMainTypeRec, CouponRec, type TextLongIntegerRecord } from '@/model/content'
import { boolean, type Rec, record, text } from '@/model/fields'
import type { ConsolidatedCouponsRec } from '@/model/ZaREDA_VOZ_UZA'
import { now } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import { all, type Columns, computed, contains, count, type Sql, same, select, sql } from '@/store/sql'
import { LocalCouponBookmark, LocalCoupons } from '@/store/tables'

/** Describes a list of coupons or offers. Its rows, count, brands and positions are all derived from this. */
export interface CouponList {
  /** The families to show. Without it, all types are shown. */
  readonly families?: readonly (keyof CouponMainTypeRec)[]
  /** Adds the premium types of each family. A saved list always includes them. */
  readonly premium?: boolean
  /** Only what the member has saved. */
  readonly saved?: boolean
  /** Only what can be used near the phone, in the server's order. */
  readonly near?: readonly ConsolidatedCouponsRec[]
  readonly search?: string
  /** 0 or no value means all categories, and all brands. */
  readonly category?: number
  readonly brand?: number
  /** Any other condition on `LocalCoupons`. */
  readonly also?: Sql
}

const MAIN_TYPES: { readonly [F in keyof CouponMainTypeRec]: { everybody: string; premium?: string } } = {
  IsOrlaRetailStore: { everybody: 'ORLARETAILSTORE' },
  IsShowApp: { everybody: 'SHOWAPP', premium: 'PRESTIGE_SHOWAPP' },
  IsInsideOffer: { everybody: 'OFFERS_INSIDE', premium: 'PRESTIGE_OFFINSIDE' },
  IsOutsideOffer: { everybody: 'OFFERS_OUTSIDE', premium: 'PRESTIGE_OFFOUTSIDE' },
}

const { IsOrlaRetailStore, IsShowApp } = MAIN_TYPES
/** The main types of coupons; all others are offers. */
export const COUPON_TYPES: readonly string[] = [IsOrlaRetailStore, IsShowApp].flatMap(types => Object.values(types))

// ---- Filters and order

const { COUPON_ID, COUPON_MAINTYPE, DATE_START_SHOWING, DATE_END_SHOWING, CATEGORY, BRAND_ID, BRAND_NAME, TITLE, DESCRIPTION } =
  LocalCoupons

function isSaved(): Sql {
  const { CouponId, UserId } = LocalCouponBookmark
  return sql`${COUPON_ID} IN (SELECT ${CouponId} FROM ${LocalCouponBookmark} WHERE ${same(UserId, userId())})`
}

function isOfFamilies({ families, premium, saved }: CouponList): Sql | undefined {
  const types = families?.flatMap(family => {
    const { everybody, premium: more } = MAIN_TYPES[family]
    return more && (premium || saved) ? [everybody, more] : everybody
  })
  return types && sql`UPPER(${COUPON_MAINTYPE}) IN ${types}`
}

const searchedText = sql`${TITLE} || ' ' || ${BRAND_NAME} || ' ' || ${DESCRIPTION}`

function rowsOf(list: CouponList): Sql {
  const { near, saved, search = '', category = 0, brand = 0, also } = list
  const ids = near && JSON.stringify(near.map(({ COUPON_ID }) => COUPON_ID))
  // CROSS JOIN makes SQLite loop over the few ids, not over all coupons.
  const coupons = ids ? sql`JSON_EACH(${ids}) near CROSS JOIN ${LocalCoupons} ON ${COUPON_ID} = near.value` : sql`${LocalCoupons}`
  const time = now()
  return sql`FROM ${coupons} WHERE ${all(
    isOfFamilies(list),
    sql`${DATE_START_SHOWING} <= ${time} AND ${DATE_END_SHOWING} >= ${time}`,
    saved && isSaved(),
    search.trim() !== '' && contains(searchedText, search.trim()),
    category !== 0 && same(CATEGORY, String(category)),
    brand !== 0 && same(BRAND_ID, brand),
    also,
  )}`
}

/** An index of the table has this order, so a first page is fast. */
export const newestFirst = sql`${DATE_START_SHOWING} DESC, ${COUPON_ID}`

export const sorted = (list: CouponList) => sql`${rowsOf(list)} ORDER BY ${list.near ? sql`near.key` : newestFirst}`

// ---- Queries for the screens

const { IMAGE_BINARY: _image, BANNER_BINARY: _banner, STORE_IMG_BINARY: _logo, ...texts } = CouponRec.fields

/** A row of a list. It has no pictures, so a long list stays small: each picture is read while it is near the view. */
export const ListedCouponRec = record({ ...texts, BRAND_NAME: text(), IsShowApp: boolean() })
export type ListedCouponRec = Rec<typeof ListedCouponRec>

const textColumns = Object.fromEntries(Object.keys(texts).map(name => [name, LocalCoupons[name as keyof typeof texts]])) as Columns<
  typeof texts
>

/** The first rows of a list, with their saved marks. Without a limit, all rows. */
export function couponsOf(list: CouponList, limit = 0): Promise<ListedCouponRec[]> {
  const BOOKMARKED = computed(boolean(), isSaved())
  const isShowApp = computed(boolean(), sql`UPPER(${COUPON_MAINTYPE}) IN ${Object.values(IsShowApp)}`)
  return select({ ...textColumns, BRAND_NAME, BOOKMARKED, IsShowApp: isShowApp }, sorted(list), limit)
}

/** The first coupons of a list that can be used near the phone, nearest first. */
export const Func_HandleFetching_NearMeV2 = (NearCouponList: readonly ConsolidatedCouponsRec[], list: CouponList, MaxCoupon: number) =>
  couponsOf({ ...list, near: NearCouponList }, MaxCoupon)

/** Updates the saved marks of a list that is already on the screen. */
export async function Func_HandleCouponBookmarked(Coupons: readonly ListedCouponRec[]): Promise<ListedCouponRec[]> {
  const saved = await LocalCouponBookmark.rows({ where: { UserId: userId() } })
  const ids = new Set(saved.map(({ CouponId }) => CouponId))
  return Coupons.map(coupon => ({ ...coupon, BOOKMARKED: ids.has(coupon.COUPON_ID) }))
}

/** Offers are saved in the same table as coupons. */
export const Func_HandleOfferBookmarked = Func_HandleCouponBookmarked

/** For `also`: none of these coupons. */
export const except = (coupons: readonly ListedCouponRec[]) =>
  sql`${COUPON_ID} NOT IN (SELECT value FROM JSON_EACH(${JSON.stringify(coupons.map(coupon => coupon.COUPON_ID))}))`

/** For `also`: saved on this phone, by any member. */
export const savedByAnybody = sql`${COUPON_ID} IN (SELECT ${LocalCouponBookmark.CouponId} FROM ${LocalCouponBookmark})`

export const countOf = (list: CouponList) => count(rowsOf(list))

/** The brands among a list's coupons, by name. */
export function brandsOf(list: CouponList, limit = 0): Promise<TextLongIntegerRecord[]> {
  const branded = rowsOf({ ...list, also: all(list.also, sql`${BRAND_ID} <> 0`) })
  return select({ BRAND_ID, BRAND_NAME }, sql`${branded} GROUP BY ${BRAND_ID}, ${BRAND_NAME} ORDER BY ${BRAND_NAME}, ${BRAND_ID}`, limit)
}

const PAGE = 10

/** A coupon's index in a list (-1 if it is not in it), and how many rows must be loaded to include it. */
export async function Func_GetSingleCouponInfo(CouponId: number, list: CouponList) {
  const Index = (await select({ COUPON_ID }, sorted(list))).findIndex(row => row.COUPON_ID === CouponId)
  return { Index, MaxRecord: (Math.floor(Index / PAGE) + 1) * PAGE }
}
