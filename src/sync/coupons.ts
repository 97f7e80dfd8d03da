import {
  changedCoupons,
  Func_DeleteExpiredCoupons,
  Func_DeleteLocalCouponInfo,
  Func_GetServerDeletedCoupons,
  FuncGetServerCouponInfo,
  Insert_LocalCouponsInfo,
  type PulledCoupons,
} from '@/cache/coupons/catalogue'
import { Func_GetServerCouponCategories, Insert_CouponCategories } from '@/cache/coupons/categories'
import { type ImageKind, imageKinds, missingImages, storeImages } from '@/cache/coupons/pictures'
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
import { LocalCouponCategories, LocalCoupons } from '@/store/tables'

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
    const { areStored, changed } = await Sync_LocalCouponInfo(coupons)
    const storeTime = async () => areStored && Success && (await Insert_LastSyncDate(SyncCoupons, ServerDateTime))
    if (changed.length === 0) await storeTime()
    await schedule(SyncCoupons, async () => {
      if (changed.length > 0 && (await syncChangedImages(changed))) await storeTime()
      await Sync_AllLocalCouponsImages(kind => missingImages(kind, false))
    })
    await Sync_DeleteTaggedCoupons()
  })

/** Updates the coupons that are targeted at the member's cards. */
export async function Sync_TargettedCoupons(): Promise<void> {
  const assertSameMember = memberGuard()
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  const cards = await Func_GetLocConcatCardnums()
  const coupons = await Func_GetTargettedCoupons(await Func_GetLastDateSync(SyncLocTargCoupons))
  const { areStored, changed } = await Sync_LocalCouponInfo(coupons, assertSameMember)
  const haveImages = await syncChangedImages(changed)
  // A card that was added meanwhile was not in the request.
  const areSameCards = cards === (await Func_GetLocConcatCardnums())
  assertSameMember()
  if (areStored && haveImages && areSameCards && Success) await Insert_LastSyncDate(SyncLocTargCoupons, ServerDateTime)
  await Sync_AllLocalCouponsImages(kind => missingImages(kind, true))
  if (coupons.count > 0) await Sync_DeleteTaggedCoupons()
}

/** Stores the pulled coupons. `changed` lists those that the phone had before. */
function Sync_LocalCouponInfo(coupons: PulledCoupons, assertSameMember = () => {}) {
  return withPulled(coupons, async () => {
    if (coupons.count === 0) return { areStored: false, changed: [] }
    const changed = await changedCoupons(coupons)
    assertSameMember()
    return { areStored: await Insert_LocalCouponsInfo(coupons), changed }
  })
}

/** Removes the coupons that the server has withdrawn. Without ids, all coupons on the phone are checked. */
export async function Sync_DeleteTaggedCoupons(CouponIds?: string): Promise<void> {
  const gone = await Func_GetServerDeletedCoupons(CouponIds)
  const isGone = sql`${LocalCoupons.COUPON_ID} IN (SELECT ${gone.COUPON_ID} FROM ${gone})`
  await withPulled(gone, () => transaction(...Func_DeleteLocalCouponInfo(isGone)))
}

const syncChangedImages = (changed: readonly PictureVersion[]) =>
  Sync_AllLocalCouponsImages(async kind => notYetFetched(kind.name, changed))

/** Returns whether all pictures are stored. When one kind fails, the other kinds are still fetched. */
async function Sync_AllLocalCouponsImages(couponsFor: (kind: ImageKind) => Promise<readonly PictureVersion[]>): Promise<boolean> {
  let haveAll = true
  for (const kind of imageKinds) {
    const fetchAndStore = async (ids: number[]) => {
      const images = await kind.fetch(ids.join(','))
      return withPulled(images, () => storeImages(kind, images, ids))
    }
    const sync = async () => fetchInBatches(kind.name, await couponsFor(kind), BATCH_SIZE, fetchAndStore)
    if (!(await handled(`OfflineDataSync.Sync_LocalCoupon${kind.name}`, sync))) haveAll = false
  }
  return haveAll
}
