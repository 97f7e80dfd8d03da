import type { PictureVersion } from '@/cache/pictureBatches'
import { NULL_DATE_TIME } from '@/model/fields'
import type { Outputs } from '@/model/operation'
import { GET_COUPON_BANNER_IMG, GET_COUPON_MAIN_IMG, GET_COUPON_STORE_IMG } from '@/model/operations/catalogue'
import { pullRows } from '@/runtime/server'
import type { Statement } from '@/store/engine'
import { type Column, type Source, select, sql, transaction } from '@/store/sql'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons } from '@/store/tables'
import { newestFirst } from './lists'

type Images = Source & { readonly COUPON_ID: Column<number> }
type PulledImages = Images & {
  readonly count: number
  readonly answer: Outputs<typeof GET_COUPON_MAIN_IMG>
  store(): Statement[]
  discard(): Statement[]
}

/** Each kind of picture has a table of its own. */
export interface ImageKind {
  readonly name: string
  readonly table: Images
  readonly fetch: (CouponIds: string) => Promise<PulledImages>
}

const { COUPON_ID, DATE_UPDATED, HAS_TARGETTED } = LocalCoupons

const wanted = (CouponIds: string) => ({ InputParam: { CouponIds, LastSyncDate: NULL_DATE_TIME, MaxRecords: 0 } })

const Func_GetServerCouponMainImg = (CouponIds: string) =>
  pullRows(GET_COUPON_MAIN_IMG, wanted(CouponIds), LocalCouponImages, { from: { COUPON_ID: 'CouponId', IMAGE_BINARY: 'ImageBinary' } })

const Func_GetServerCouponBannerImg = (CouponIds: string) =>
  pullRows(GET_COUPON_BANNER_IMG, wanted(CouponIds), LocalCouponBanners, {
    from: { COUPON_ID: 'CouponId', BANNER_BINARY: 'ImageBinary' },
  })

const Func_GetServerCouponStoreImg = (CouponIds: string) =>
  pullRows(GET_COUPON_STORE_IMG, wanted(CouponIds), LocalCouponStoreImages, {
    from: { COUPON_ID: 'CouponId', STORE_IMG_BINARY: 'ImageBinary' },
  })

export const imageKinds: readonly ImageKind[] = [
  { name: 'MainImages', table: LocalCouponImages, fetch: Func_GetServerCouponMainImg },
  { name: 'StoreBannerImages', table: LocalCouponBanners, fetch: Func_GetServerCouponBannerImg },
  { name: 'StoreImages', table: LocalCouponStoreImages, fetch: Func_GetServerCouponStoreImg },
]

/**
 * Stores the pulled pictures of some coupons, and returns whether the reply was a success. Only then does a coupon
 * without a picture get an empty row, which keeps it from being asked for again.
 */
export async function storeImages({ table }: ImageKind, images: PulledImages, CouponIds: readonly number[]): Promise<boolean> {
  const isSuccess = images.answer.Response.ResponseCode === 101
  await transaction(
    sql`INSERT OR REPLACE INTO ${table} ("COUPON_ID") SELECT ${COUPON_ID} FROM ${LocalCoupons} WHERE ${isSuccess} AND ${COUPON_ID} IN ${CouponIds}`,
    // A coupon may have been removed while its picture was being fetched.
    sql`DELETE FROM ${images} WHERE ${images.COUPON_ID} NOT IN (SELECT ${COUPON_ID} FROM ${LocalCoupons})`,
    images.store(),
  )
  return isSuccess
}

/** The targeted or the general coupons that lack a picture of this kind, in list order. */
export function missingImages({ table }: ImageKind, targeted: boolean): Promise<PictureVersion[]> {
  const isMissing = sql`${COUPON_ID} NOT IN (SELECT ${table.COUPON_ID} FROM ${table})`
  return select(
    { id: COUPON_ID, version: DATE_UPDATED },
    sql`FROM ${LocalCoupons} WHERE ${HAS_TARGETTED} = ${targeted} AND ${isMissing} ORDER BY ${newestFirst}`,
  )
}
