import type { PictureVersion } from '@/cache/pictureBatches'
import { NULL_DATE_TIME } from '@/model/fields'
import { GET_COUPON_BANNER_IMG, GET_COUPON_MAIN_IMG, GET_COUPON_STORE_IMG } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { pullRows } from '@/runtime/server'
import type { Statement } from '@/store/engine'
import { type Column, type Source, type Sql, select, sql, transaction } from '@/store/sql'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons } from '@/store/tables'
import { newestFirst } from './lists'

/** Each kind of picture has a table of its own. */
export type Images = Source & { readonly COUPON_ID: Column<number> }
export type PulledImages = Images & {
  readonly count: number
  store(): Statement[]
  discard(): Statement[]
}

const { COUPON_ID, DATE_UPDATED, HAS_TARGETTED } = LocalCoupons

// ---- From the server. A failure is only traced, and gives `undefined`

const wanted = (CouponIds: string) => ({ InputParam: { CouponIds, LastSyncDate: NULL_DATE_TIME, MaxRecords: 0 } })

export const Func_GetServerCouponMainImg = (CouponIds: string) =>
  handled('Coupons.Func_GetServerCouponMainImg', () =>
    pullRows(GET_COUPON_MAIN_IMG, wanted(CouponIds), LocalCouponImages, { from: { COUPON_ID: 'CouponId', IMAGE_BINARY: 'ImageBinary' } }),
  )

export const Func_GetServerCouponBannerImg = (CouponIds: string) =>
  handled('Coupons.Func_GetServerCouponBannerImg', () =>
    pullRows(GET_COUPON_BANNER_IMG, wanted(CouponIds), LocalCouponBanners, {
      from: { COUPON_ID: 'CouponId', BANNER_BINARY: 'ImageBinary' },
    }),
  )

export const Func_GetServerCouponStoreImg = (CouponIds: string) =>
  handled('Coupons.Func_GetServerCouponStoreImg', () =>
    pullRows(GET_COUPON_STORE_IMG, wanted(CouponIds), LocalCouponStoreImages, {
      from: { COUPON_ID: 'CouponId', STORE_IMG_BINARY: 'ImageBinary' },
    }),
  )

// ---- Storing

/**
 * Stores the pulled pictures of some coupons, and returns whether that was possible. A coupon that the reply leaves out
 * has no picture. It gets an empty row, which keeps it from being asked for again. A reply without any picture may be a
 * failure of the server, so the next run asks for all of them again.
 */
const insertInto = (table: Images, name: string) => (images: PulledImages, CouponIds: readonly number[]) =>
  handled(name, async () => {
    const hasPictures = images.count > 0
    await transaction(
      sql`DELETE FROM ${table} WHERE ${table.COUPON_ID} IN ${CouponIds}`,
      sql`INSERT INTO ${table} ("COUPON_ID") SELECT ${COUPON_ID} FROM ${LocalCoupons} WHERE ${hasPictures} AND ${COUPON_ID} IN ${CouponIds}`,
      // A coupon may have been removed while its picture was being fetched.
      sql`DELETE FROM ${images} WHERE ${images.COUPON_ID} NOT IN (SELECT ${COUPON_ID} FROM ${LocalCoupons})`,
      images.store(),
    )
    return true
  })

export const Insert_LocalCouponMainImg = insertInto(LocalCouponImages, 'Coupons.Insert_LocalCouponMainImg')
export const Insert_LocalCouponBannerImg = insertInto(LocalCouponBanners, 'Coupons.Insert_LocalCouponBannerImg')
export const Insert_LocalCouponStoreImg = insertInto(LocalCouponStoreImages, 'Coupons.Insert_LocalCouponStoreImg')

// ---- Removing

const deleteFrom = (table: Images) => (ids: Sql) => sql`DELETE FROM ${table} WHERE ${table.COUPON_ID} IN (${ids})`

const Func_DeleteLocalCouponMainImg = deleteFrom(LocalCouponImages)
const Func_DeleteLocalCouponBannerImg = deleteFrom(LocalCouponBanners)
const Func_DeleteLocalCouponStoreImg = deleteFrom(LocalCouponStoreImages)

/** The steps that remove all pictures of the coupons that `ids` selects. */
export const Func_DeleteLocalImages = (ids: Sql) => [
  Func_DeleteLocalCouponBannerImg(ids),
  Func_DeleteLocalCouponMainImg(ids),
  Func_DeleteLocalCouponStoreImg(ids),
]

// ---- Reading

/** The targeted or the general coupons that lack a picture in this table, in list order. */
export function missingImages(table: Images, targeted: boolean): Promise<PictureVersion[]> {
  const isMissing = sql`${COUPON_ID} NOT IN (SELECT ${table.COUPON_ID} FROM ${table})`
  return select(
    { id: COUPON_ID, version: DATE_UPDATED },
    sql`FROM ${LocalCoupons} WHERE ${HAS_TARGETTED} = ${targeted} AND ${isMissing} ORDER BY ${newestFirst}`,
  )
}
