import { inPortions, type PictureVersion, stillOld } from '../cache/arrived'
import {
  changedCoupons,
  Func_DeleteLocalCouponInfo,
  Func_GetServerDeletedCoupons,
  FuncGetServerCouponInfo,
  Insert_LocalCouponsInfo,
  type PulledCoupons,
} from '../cache/coupons/catalogue'
import { type ImageKind, imageKinds, missingImages, storeImages } from '../cache/coupons/pictures'
import { Func_GetTargettedCoupons } from '../cache/coupons/targeted'
import { Func_GetLocConcatCardnums } from '../core/cards'
import { Func_GetLastDateSync, Insert_LastSyncDate } from '../core/lastSync'
import { Func_GetServerDateTime } from '../core/time'
import { NULL_DATE_TIME } from '../model/fields'
import { GET_ALL_CATEGORIES } from '../model/operations/catalogue'
import { SyncFunctions } from '../model/state'
import { handled } from '../runtime/errors'
import { onlyForThisMember } from '../runtime/member'
import { callServer } from '../runtime/server'
import { withPulled } from '../store/pull'
import { inOneStep, sql } from '../store/sql'
import { LocalCouponCategories, LocalCoupons } from '../store/tables'

const { SyncCoupons, SyncLocTargCoupons } = SyncFunctions

/** How many pictures one request asks for. */
const PORTION = 50

/** The categories hardly ever change, so they are fetched once. */
export const Sync_Categories = () =>
  handled(
    'OfflineDataSync.Sync_Categories',
    async () => {
      if ((await LocalCouponCategories.count()) > 0) return
      const { Categories } = await callServer(GET_ALL_CATEGORIES, {})
      await LocalCouponCategories.CreateOrUpdateAll(Categories)
    },
    () => undefined,
  )

/** Brings coupons and offers up to date. */
export const Sync_Coupons = () =>
  handled(
    'OfflineDataSync.Sync_Coupons',
    async () => {
      const { Success, ServerDateTime } = await Func_GetServerDateTime()
      const isFirst = (await LocalCoupons.count()) === 0
      const coupons = await FuncGetServerCouponInfo(isFirst ? NULL_DATE_TIME : await Func_GetLastDateSync(SyncCoupons))
      const isStored = await Sync_LocalCouponInfo(coupons)
      if (isStored && Success) await Insert_LastSyncDate(SyncCoupons, ServerDateTime)
      await Sync_AllLocalCouponsImages(kind => missingImages(kind, false))
      await Sync_DeleteTaggedCoupons()
    },
    () => undefined,
  )

/** Brings the coupons meant for the member's cards. */
export async function Sync_TargettedCoupons(): Promise<void> {
  const stopForOthers = onlyForThisMember()
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  const cards = await Func_GetLocConcatCardnums()
  const coupons = await Func_GetTargettedCoupons(await Func_GetLastDateSync(SyncLocTargCoupons))
  const isStored = await Sync_LocalCouponInfo(coupons, stopForOthers)
  // A card that was added meanwhile has not been asked for.
  const areAll = cards === (await Func_GetLocConcatCardnums())
  stopForOthers()
  if (isStored && areAll && Success) await Insert_LastSyncDate(SyncLocTargCoupons, ServerDateTime)
  await Sync_AllLocalCouponsImages(kind => missingImages(kind, true))
  if (coupons.count > 0) await Sync_DeleteTaggedCoupons()
}

/**
 * Stores what has changed, with new pictures for the coupons that had some. Says whether there was something and all
 * of it is stored: only then the unit's time may be noted, or nobody would ask for the rest. Pictures that the phone
 * never had are no part of it: every run asks for them.
 */
function Sync_LocalCouponInfo(coupons: PulledCoupons, stopForOthers = () => {}): Promise<boolean> {
  return withPulled(coupons, async () => {
    if (coupons.count === 0) return false
    const changed = await changedCoupons(coupons)
    stopForOthers()
    const areStored = await Insert_LocalCouponsInfo(coupons)
    const haveImages = await Sync_AllLocalCouponsImages(async kind => stillOld(kind.name, changed))
    return areStored && haveImages
  })
}

/** Removes what the server has withdrawn. */
async function Sync_DeleteTaggedCoupons(): Promise<void> {
  const gone = await Func_GetServerDeletedCoupons()
  const isGone = sql`${LocalCoupons.COUPON_ID} IN (SELECT ${gone.COUPON_ID} FROM ${gone})`
  await withPulled(gone, () => inOneStep(...Func_DeleteLocalCouponInfo(isGone)))
}

/** Says whether all came. A kind that fails keeps what it got, and holds up no other. */
async function Sync_AllLocalCouponsImages(couponsFor: (kind: ImageKind) => Promise<readonly PictureVersion[]>): Promise<boolean> {
  let haveAll = true
  for (const kind of imageKinds) {
    const have = await handled(
      `OfflineDataSync.Sync_LocalCoupon${kind.name}`,
      async () => {
        return inPortions(kind.name, await couponsFor(kind), PORTION, async ids => {
          const images = await kind.fetch(ids.join(','))
          await withPulled(images, () => storeImages(kind, images, ids))
          return true
        })
      },
      () => false,
    )
    haveAll &&= have
  }
  return haveAll
}
