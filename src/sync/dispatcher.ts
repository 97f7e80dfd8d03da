import { Func_GetServerMallBranches, Insert_LocalMallBranches } from '@/cache/perks/branches'
import type { SchedulePictures } from '@/cache/pictureBatches'
import { Func_GetLastDateSync } from '@/core/lastSync'
import { SyncFunctions } from '@/model/state'
import { handled } from '@/runtime/errors'
import { withPulled } from '@/store/pull'
import { LocalImages } from '@/store/tables'
import { Sync_Categories, Sync_Coupons } from './coupons'
import { SyncOnBoardingImages } from './images'
import { Sync_Perks } from './perks'
import { Sync_LocalPerksRedeemTransactions } from './redemptions'

/** Runs one sync unit. Ordinary failures end here; the next run fetches what is missing. */
export const OfflineDataSync = (SyncUnit: string, schedule: SchedulePictures) =>
  handled('OfflineDataSync.OfflineDataSync', () =>
    SyncUnit === SyncFunctions.SyncPerksRedeemedTransactions ? Sync_LocalPerksRedeemTransactions() : Sync_Allv2(SyncUnit, schedule),
  )

async function Sync_Allv2(SyncUnit: string, schedule: SchedulePictures): Promise<void> {
  await Sync_Categories()
  await Sync_MallBranches()
  if (SyncUnit === SyncFunctions.SyncCoupons) return Sync_Coupons(schedule)
  if (SyncUnit === SyncFunctions.SyncPerks) return Sync_Perks(schedule)
  if (SyncUnit === SyncFunctions.SyncOnBoarding) return SyncOnBoardingImages()
  // The first screen requests these pictures only once, and the connection may have been down then.
  if ((await LocalImages.count()) === 0) await handled('OfflineDataSync.SyncOnBoardingImages', SyncOnBoardingImages)
  await Sync_Coupons(schedule)
  await Sync_Perks(schedule)
}

/** No sync time is ever stored for branches, so each run fetches all of them. */
export const Sync_MallBranches = () =>
  handled('OfflineDataSync.Sync_MallBranches', async () => {
    const branches = await Func_GetServerMallBranches(await Func_GetLastDateSync(SyncFunctions.SyncMallBranches))
    await withPulled(branches, () => Insert_LocalMallBranches(branches))
  })
