import { date, text } from '@/model/fields'
import { all, type Column, computed, select, sql } from '@/store/sql'
import { LocalCoupons } from '@/store/tables'
import { type CouponList, sorted } from './lists'

/** The short lists of the home screen, by the categories that the member prefers. */

const { COUPON_ID, COUPON_MAINTYPE, TITLE, CATEGORY, DATE_START, DATE_END, DISPLAY_ON_PFY, DISPLAY_ON_FEATURED } = LocalCoupons

const ROWS = 5

/** The first five category ids of a text like "5;2;". An empty list means all categories. */
const Func_SplitCategoryIds = (CategoryIds: string) => CategoryIds.split(';').filter(Boolean).slice(0, 5)

function shortList(CategoryIds: string, list: CouponList, flag?: Column<boolean>) {
  const categories = Func_SplitCategoryIds(CategoryIds)
  // A tap opens the coupons or the offers by the exact type, so other letter cases are left out.
  const isExactType = list.families && sql`${COUPON_MAINTYPE} = UPPER(${COUPON_MAINTYPE})`
  const also = all(isExactType, flag && sql`${flag} = 1`, categories.length > 0 && sql`${CATEGORY} IN ${categories}`)
  const row = {
    COUPON_ID: computed(text(), sql`${COUPON_ID}`),
    COUPON_MAINTYPE,
    TITLE,
    DATE_END: computed(date(), sql`${DATE_END}`),
    DATE_START: computed(date(), sql`${DATE_START}`),
  }
  return select(row, sorted({ ...list, also }), ROWS)
}

/** Premium members get picks of every type. */
export function GetLocalPicksForYou(CategoryIds: string, premium: boolean) {
  const families = ['IsOrlaRetailStore', 'IsShowApp', 'IsInsideOffer', 'IsOutsideOffer'] as const
  return shortList(CategoryIds, premium ? {} : { families }, DISPLAY_ON_PFY)
}

export const GetLocalLatestOffers = (CategoryIds: string, premium: boolean) =>
  shortList(CategoryIds, { families: ['IsInsideOffer', 'IsOutsideOffer'], premium })

export const GetLocalFeaturedCoupons = (CategoryIds: string, premium: boolean) =>
  shortList(CategoryIds, { families: ['IsOrlaRetailStore', 'IsShowApp'], premium }, DISPLAY_ON_FEATURED)
