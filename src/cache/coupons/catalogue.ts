import type { PictureVersion } from '@/cache/pictureBatches'
import { text } from '@/model/fields'
import { GET_ALL_COUPON_INFO, GET_ALL_DELETED_COUPONS } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { pullRows } from '@/runtime/server'
import type { Pulled } from '@/store/pull'
import { computed, type Sql, select, sql, transaction } from '@/store/sql'
import { LocalCoupons } from '@/store/tables'
import { Func_DeleteLocalImages } from './pictures'

export type PulledCoupons = Pulled<typeof LocalCoupons.row.fields>

// ---- From the server

/** Pulls the coupons and offers that have changed since a time. The null date asks for all of them. */
export function FuncGetServerCouponInfo(LastSyncDate: string): Promise<PulledCoupons> {
  const InputParam = { IValidationMessage: '', IValidationSuccess: false, LastSyncDate, MaxCoupons: 0 }
  return pullRows(GET_ALL_COUPON_INFO, { InputParam }, LocalCoupons, { from: { CATEGORY: 'CATEGORY_ID' } })
}

/** Stores all pulled coupons or none. Withdrawn coupons are removed. */
export const Insert_AllLocalCouponsInfo = (Coupons: PulledCoupons) =>
  transaction(Coupons.store(), ...Func_DeleteLocalCouponInfo(sql`${LocalCoupons.IS_DELETED} = 1`))

/** The same, but a failure is only traced, so that the sync goes on. Returns whether it worked. */
export const Insert_LocalCouponsInfo = (Coupons: PulledCoupons) =>
  handled(
    'Coupons.Insert_LocalCouponsInfo',
    () => Insert_AllLocalCouponsInfo(Coupons).then(() => true),
    () => false,
  )

/** The pulled coupons that the phone already has. Their pictures may have changed too. */
export function changedCoupons(Coupons: PulledCoupons): Promise<PictureVersion[]> {
  const stored = sql`SELECT ${LocalCoupons.COUPON_ID} FROM ${LocalCoupons}`
  const which = sql`${Coupons.IS_DELETED} = 0 AND ${Coupons.COUPON_ID} IN (${stored})`
  return select({ id: Coupons.COUPON_ID, version: Coupons.DATE_UPDATED }, sql`FROM ${Coupons} WHERE ${which}`)
}

// ---- Removing

/** The steps that remove coupons and their pictures. Bookmarks stay, because a coupon can come back. */
export function Func_DeleteLocalCouponInfo(which: Sql): Sql[] {
  const ids = sql`SELECT ${LocalCoupons.COUPON_ID} FROM ${LocalCoupons} WHERE ${which}`
  return [...Func_DeleteLocalImages(ids), sql`DELETE FROM ${LocalCoupons} WHERE ${which}`]
}

const Func_GetExpiredLocalCoupons = (serverTime: string) => sql`${LocalCoupons.DATE_END_SHOWING} < ${serverTime}`

/** Removes the coupons whose display time is over. Pass the server's time: a removed coupon does not come back. */
export const Func_DeleteExpiredCoupons = (serverTime: string) =>
  transaction(...Func_DeleteLocalCouponInfo(Func_GetExpiredLocalCoupons(serverTime)))

/** Whether the general coupon catalogue is on the phone. Targeted coupons can arrive before it. */
export const hasCouponCatalogue = async () => (await LocalCoupons.first({ where: { HAS_TARGETTED: false } })) !== undefined

async function Func_GetCouponIdString(): Promise<string> {
  const [found] = await select({ CouponIds: computed(text(), sql`GROUP_CONCAT(${LocalCoupons.COUPON_ID})`) }, sql`FROM ${LocalCoupons}`)
  return found?.CouponIds ?? ''
}

/** Asks which of these coupons the server has withdrawn. Without ids, it asks about all coupons on the phone. */
export const Func_GetServerDeletedCoupons = async (CouponIds?: string): Promise<PulledCoupons> =>
  pullRows(GET_ALL_DELETED_COUPONS, { CouponIds: CouponIds ?? (await Func_GetCouponIdString()) }, LocalCoupons)
