import {
  changedCoupons,
  Func_DeleteExpiredCoupons,
  Func_DeleteLocalCouponInfo,
  Func_GetServerDeletedCoupons,
  FuncGetServerCouponInfo,
  Insert_AllLocalCouponsInfo,
  Insert_LocalCouponsInfo,
  type PulledCoupons,
} from '@/cache/coupons/catalogue'
import { Func_GetServerCouponCategories, Insert_CouponCategories } from '@/cache/coupons/categories'
import {
  Func_GetServerCouponBannerImg,
  Func_GetServerCouponMainImg,
  Func_GetServerCouponStoreImg,
  type Images,
  Insert_LocalCouponBannerImg,
  Insert_LocalCouponMainImg,
  Insert_LocalCouponStoreImg,
  missingImages,
  type PulledImages,
} from '@/cache/coupons/pictures'
import { Func_GetTargettedCoupons } from '@/cache/coupons/targeted'
import { fetchInBatches, notYetFetched, type PictureVersion, picturesAtOnce } from '@/cache/pictureBatches'
import { Func_GetLocConcatCardnums } from '@/core/cards'
import { Func_GetLastDateSync, Insert_LastSyncDate } from '@/core/lastSync'
import { Func_GetServerDateTime } from '@/core/time'
import { NULL_DATE_TIME } from '@/model/fields'
import { SyncFunctions } from '@/model/state'
import { handled } from '@/runtime/errors'
import { memberGuard } from '@/runtime/member'
import { withPulled } from '@/store/pull'
import { sql, transaction } from '@/store/sql'
import { LocalCouponBanners, LocalCouponCategories, LocalCouponImages, LocalCouponStoreImages, LocalCoupons } from '@/store/tables'

const { SyncCoupons, SyncLocTargCoupons } = SyncFunctions

/** Pictures in one request. */
const BATCH_SIZE = 50

/** Categories hardly ever change, so they are fetched once. */
export const Sync_Categories = () =>
  handled('OfflineDataSync.Sync_Categories', async () => {
    if ((await LocalCouponCategories.count()) > 0) return
    await Insert_CouponCategories(await Func_GetServerCouponCategories())
  })

/**
 * Updates coupons and offers. The sync time is stored only when every change is stored, changed pictures included;
 * otherwise no later run would ask for them. Pictures that the phone never had are asked for in every run.
 */
export const Sync_Coupons = (schedule = picturesAtOnce) =>
  handled('OfflineDataSync.Sync_Coupons', async () => {
    const { Success, ServerDateTime } = await Func_GetServerDateTime()
    if (Success) await Func_DeleteExpiredCoupons(ServerDateTime)
    const isFirst = (await LocalCoupons.count()) === 0
    const coupons = await FuncGetServerCouponInfo(isFirst ? NULL_DATE_TIME : await Func_GetLastDateSync(SyncCoupons))
    const { areStored, changed } = await Sync_LocalCouponInfo(coupons, Insert_LocalCouponsInfo)
    const storeTime = async () => areStored && Success && (await Insert_LastSyncDate(SyncCoupons, ServerDateTime))
    if (changed.length === 0) await storeTime()
    await schedule(SyncCoupons, async () => {
      if (changed.length > 0 && (await syncChangedImages(changed))) await storeTime()
      await Sync_AllLocalCouponsImages(table => missingImages(table, false))
    })
    await Sync_DeleteTaggedCoupons()
  })

/** Updates the coupons that are targeted at the member's cards. */
export async function Sync_TargettedCoupons(): Promise<void> {
  const assertSameMember = memberGuard()
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  const cards = await Func_GetLocConcatCardnums()
  const coupons = await Func_GetTargettedCoupons(await Func_GetLastDateSync(SyncLocTargCoupons))
  const { areStored, changed } = await Sync_LocalCouponInfo(coupons, async () => {
    assertSameMember()
    await Insert_AllLocalCouponsInfo(coupons)
    return true
  })
  const haveImages = await syncChangedImages(changed)
  // A card that was added meanwhile was not in the request.
  const areSameCards = cards === (await Func_GetLocConcatCardnums())
  assertSameMember()
  if (areStored && haveImages && areSameCards && Success) await Insert_LastSyncDate(SyncLocTargCoupons, ServerDateTime)
  await Sync_AllLocalCouponsImages(table => missingImages(table, true))
  if (coupons.count > 0) await Sync_DeleteTaggedCoupons()
}

/** Stores the pulled coupons. `changed` lists those that the phone had before. */
function Sync_LocalCouponInfo(coupons: PulledCoupons, insert: (coupons: PulledCoupons) => Promise<boolean>) {
  return withPulled(coupons, async () => {
    if (coupons.count === 0) return { areStored: false, changed: [] }
    const changed = await changedCoupons(coupons)
    return { areStored: await insert(coupons), changed }
  })
}

/** Removes the coupons that the server has withdrawn. Without ids, all coupons on the phone are checked. */
export async function Sync_DeleteTaggedCoupons(CouponIds?: string): Promise<void> {
  const gone = await Func_GetServerDeletedCoupons(CouponIds)
  const isGone = sql`${LocalCoupons.COUPON_ID} IN (SELECT ${gone.COUPON_ID} FROM ${gone})`
  await withPulled(gone, () => transaction(...Func_DeleteLocalCouponInfo(isGone)))
}

// ---- Pictures

/** Chooses the coupons whose pictures of one kind are fetched. */
type CouponsFor = (table: Images, kind: string) => Promise<readonly PictureVersion[]>

/** The step for one kind of picture. It returns whether all of them are stored. */
function imageStep(
  kind: string,
  table: Images,
  fetch: (CouponIds: string) => Promise<PulledImages | undefined>,
  insert: typeof Insert_LocalCouponMainImg,
) {
  async function fetchAndStore(ids: number[]) {
    const images = await fetch(ids.join(','))
    return Boolean(images && (await withPulled(images, () => insert(images, ids))))
  }
  return async (couponsFor: CouponsFor) => fetchInBatches(kind, await couponsFor(table, kind), BATCH_SIZE, fetchAndStore)
}

const Sync_LocalCouponMainImages = imageStep('main', LocalCouponImages, Func_GetServerCouponMainImg, Insert_LocalCouponMainImg)
const Sync_LocalCouponStoreBannerImages = imageStep(
  'banner',
  LocalCouponBanners,
  Func_GetServerCouponBannerImg,
  Insert_LocalCouponBannerImg,
)
const Sync_LocalCouponStoreImages = imageStep('store', LocalCouponStoreImages, Func_GetServerCouponStoreImg, Insert_LocalCouponStoreImg)

/** Returns whether all pictures are stored. When one kind cannot be fetched, the other kinds still are. */
const Sync_AllLocalCouponsImages = (couponsFor: CouponsFor) =>
  handled('OfflineDataSync.Sync_AllLocalCouponsImages', async () => {
    const haveMain = await Sync_LocalCouponMainImages(couponsFor)
    const haveBanners = await Sync_LocalCouponStoreBannerImages(couponsFor)
    const haveStores = await Sync_LocalCouponStoreImages(couponsFor)
    return haveMain && haveBanners && haveStores
  })

const syncChangedImages = (changed: readonly PictureVersion[]) =>
  Sync_AllLocalCouponsImages(async (_, kind) => notYetFetched(kind, changed))
