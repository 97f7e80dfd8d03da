import { Func_GetServerMallBranches, Insert_LocalMallBranches } from '../cache/perks/branches'
import { Func_GetLastDateSync } from '../core/lastSync'
import { SyncFunctions } from '../model/state'
import { handled } from '../runtime/errors'
import { withPulled } from '../store/pull'
import { Sync_Categories, Sync_Coupons } from './coupons'
import { SyncOnBoardingImages } from './images'
import { Sync_Perks } from './perks'
import { Sync_LocalPerksRedeemTransactions } from './redemptions'

/** Runs one sync unit. Its ordinary failures end here: the next run brings what is missing. */
export const OfflineDataSync = (SyncUnit: string): Promise<void> =>
  handled(
    'OfflineDataSync.OfflineDataSync',
    () => (SyncUnit === SyncFunctions.SyncPerksRedeemedTransactions ? Sync_LocalPerksRedeemTransactions() : Sync_Allv2(SyncUnit)),
    () => undefined,
  )

async function Sync_Allv2(SyncUnit: string): Promise<void> {
  await Sync_Categories()
  await Sync_MallBranches()
  if (SyncUnit === SyncFunctions.SyncCoupons) return Sync_Coupons()
  if (SyncUnit === SyncFunctions.SyncPerks) return Sync_Perks()
  if (SyncUnit === SyncFunctions.SyncOnBoarding) return SyncOnBoardingImages()
  await Sync_Coupons()
  await Sync_Perks()
}

/** Branches come whole each time: no time is ever noted for them. */
const Sync_MallBranches = (): Promise<void> =>
  handled(
    'OfflineDataSync.Sync_MallBranches',
    async () => {
      const branches = await Func_GetServerMallBranches(await Func_GetLastDateSync(SyncFunctions.SyncMallBranches))
      await withPulled(branches, () => Insert_LocalMallBranches(branches))
    },
    () => undefined,
  )
