import { text } from '../../model/fields'
import { GET_ALL_COUPON_INFO, GET_ALL_DELETED_COUPONS } from '../../model/operations/catalogue'
import { now } from '../../runtime/clock'
import { handled } from '../../runtime/errors'
import { pullRows } from '../../runtime/server'
import type { Pulled } from '../../store/pull'
import { computed, inOneStep, type Sql, select, sql } from '../../store/sql'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons } from '../../store/tables'
import type { PictureVersion } from '../arrived'

export type PulledCoupons = Pulled<typeof LocalCoupons.row.fields>

// ---- From the server

/** Coupons and offers that have changed since a time; the null date asks for all of them. */
export function FuncGetServerCouponInfo(LastSyncDate: string): Promise<PulledCoupons> {
  const InputParam = { IValidationMessage: '', IValidationSuccess: false, LastSyncDate, MaxCoupons: 0 }
  return pullRows(GET_ALL_COUPON_INFO, { InputParam }, LocalCoupons, { from: { CATEGORY: 'CATEGORY_ID' } })
}

/** Stores all of them or none, and says whether they are stored. Withdrawn ones leave the phone at once. */
export const Insert_LocalCouponsInfo = (Coupons: PulledCoupons) =>
  handled(
    'Coupons.Insert_LocalCouponsInfo',
    async () => {
      await inOneStep(Coupons.store(), ...Func_DeleteLocalCouponInfo(sql`${LocalCoupons.IS_DELETED} = 1`))
      return true
    },
    () => false,
  )

/** Pulled coupons that the phone has already: their pictures may have changed too. */
export function changedCoupons(Coupons: PulledCoupons): Promise<PictureVersion[]> {
  const stored = sql`SELECT ${LocalCoupons.COUPON_ID} FROM ${LocalCoupons}`
  const which = sql`${Coupons.IS_DELETED} = 0 AND ${Coupons.COUPON_ID} IN (${stored})`
  return select({ id: Coupons.COUPON_ID, version: Coupons.DATE_UPDATED }, sql`FROM ${Coupons} WHERE ${which}`)
}

// ---- Off the phone

/** The steps that remove coupons together with their pictures. Bookmarks stay, as a coupon can come back. */
export function Func_DeleteLocalCouponInfo(which: Sql): Sql[] {
  const ids = sql`SELECT ${LocalCoupons.COUPON_ID} FROM ${LocalCoupons} WHERE ${which}`
  const pictures = [LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages]
  return [
    ...pictures.map(table => sql`DELETE FROM ${table} WHERE ${table.COUPON_ID} IN (${ids})`),
    sql`DELETE FROM ${LocalCoupons} WHERE ${which}`,
  ]
}

/** Removes the coupons that are no longer shown. */
export const Func_DeleteExpiredCoupons = () => inOneStep(...Func_DeleteLocalCouponInfo(sql`${LocalCoupons.DATE_END_SHOWING} < ${now()}`))

/** Those of the phone's coupons that the server has withdrawn. */
export async function Func_GetServerDeletedCoupons(): Promise<PulledCoupons> {
  const [found] = await select({ CouponIds: computed(text(), sql`GROUP_CONCAT(${LocalCoupons.COUPON_ID})`) }, sql`FROM ${LocalCoupons}`)
  return pullRows(GET_ALL_DELETED_COUPONS, { CouponIds: found?.CouponIds ?? '' }, LocalCoupons)
}
