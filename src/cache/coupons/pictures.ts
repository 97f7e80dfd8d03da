import { NULL_DATE_TIME } from '../../model/fields'
import type { Outputs } from '../../model/operation'
import { GET_COUPON_BANNER_IMG, GET_COUPON_MAIN_IMG, GET_COUPON_STORE_IMG } from '../../model/operations/catalogue'
import { pullRows } from '../../runtime/server'
import type { Statement } from '../../store/engine'
import { type Column, inOneStep, type Source, select, sql } from '../../store/sql'
import { LocalCouponBanners, LocalCouponImages, LocalCouponStoreImages, LocalCoupons } from '../../store/tables'
import type { PictureVersion } from '../arrived'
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
 * Stores the pictures that came for some coupons. A coupon that has none of this kind gets an empty row, or it
 * would count as missing for ever.
 */
export function storeImages({ table }: ImageKind, images: PulledImages, CouponIds: readonly number[]): Promise<void> {
  // No picture at all is only believed of a success.
  const isTold = images.count > 0 || images.answer.Response.ResponseCode === 101
  return inOneStep(
    // A coupon may have left the phone while its picture was on the way.
    sql`DELETE FROM ${images} WHERE ${images.COUPON_ID} NOT IN (SELECT ${COUPON_ID} FROM ${LocalCoupons})`,
    images.store(),
    sql`INSERT OR IGNORE INTO ${table} ("COUPON_ID") SELECT ${COUPON_ID} FROM ${LocalCoupons} WHERE ${isTold} AND ${COUPON_ID} IN ${CouponIds}`,
  )
}

/** Targeted coupons, or all others, whose pictures of one kind never came; those first that lists show first. */
export function missingImages({ table }: ImageKind, targeted: boolean): Promise<PictureVersion[]> {
  const isMissing = sql`${COUPON_ID} NOT IN (SELECT ${table.COUPON_ID} FROM ${table})`
  return select(
    { id: COUPON_ID, version: DATE_UPDATED },
    sql`FROM ${LocalCoupons} WHERE ${HAS_TARGETTED} = ${targeted} AND ${isMissing} ORDER BY ${newestFirst}`,
  )
}
