/** The older steps of the sync, written with the steps that replaced them. */
import { Func_DeleteExpiredPerks, Func_DeleteLocalPerksInfo, Func_DeleteTaggedPerks, Func_GetPerksIdString } from '@/cache/perks/catalogue'
import { Func_DeleteLocalPerksMerchantCodes } from '@/cache/perks/merchantCodes'
import { missingImages } from '@/cache/perks/pictures'
import { Func_GetLastDateSync, Insert_LastSyncDate } from '@/core/lastSync'
import { Func_GetServerDateTime } from '@/core/time'
import { dateTime } from '@/model/fields'
import { ServerDataSync } from '@/model/operations/catalogue'
import { SyncFunctions } from '@/model/state'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import { pullRows } from '@/runtime/server'
import { TextDateTimeRecord } from '@/spare/records/results'
import { withPulled } from '@/store/pull'
import { computed, count, same, select, sql, transaction } from '@/store/sql'
import { LocalImages, LocalLastSyncDate, LocalPerks, LocalPerksMerchantCodes, LocalPerksTransactions } from '@/store/tables'
import { Sync_Categories, Sync_Coupons, Sync_DeleteTaggedCoupons } from '@/sync/coupons'
import { Sync_MallBranches } from '@/sync/dispatcher'
import { Insert_LocalOnBoardingImages, imageColumns } from '@/sync/images'
import { Sync_LocalPerkImages, Sync_LocalPerkInfo, Sync_Perks, Sync_ServerPerksMerchantCode } from '@/sync/perks'
import { Sync_LocalPerksRedeemTransactions } from '@/sync/redemptions'
import { TriggerOfflineDataSync } from '@/sync/runner'
import { Func_GetLocalPerksMerchantCodeProperties } from './properties'

const { SyncPerks, SyncPerksRedeemedTransactions } = SyncFunctions

/** The older start of the entry screen. */
export async function OnReadyBK(): Promise<void> {
  if ((await LocalPerksTransactions.count()) > 0) TriggerOfflineDataSync(SyncPerksRedeemedTransactions)
  TriggerOfflineDataSync()
  if (userId() !== 0) await openScreen('Home')
}

/** Any catalogue unit fetches the onboarding pictures and then the whole catalogue. */
export const OfflineDataSyncBK = (SyncUnit: string) =>
  handled('OfflineDataSync.OfflineDataSyncBK', async () => {
    if (SyncUnit === SyncPerksRedeemedTransactions) return Sync_LocalPerksRedeemTransactions()
    const images = await pullRows(ServerDataSync, { SyncUnit }, LocalImages, { from: imageColumns })
    await withPulled(images, () => Insert_LocalOnBoardingImages(images))
    await Sync_All()
  })

export async function Sync_All(): Promise<void> {
  await Sync_Categories()
  await Sync_MallBranches()
  await Sync_Coupons()
  await Sync_Perks()
}

export async function Func_GetLastDateSyncBK(SyncFunction: string): Promise<string> {
  const { Function: unit, DateTime } = LocalLastSyncDate
  const [latest = TextDateTimeRecord()] = await select(
    { Function: unit, MaxDateTime: computed(dateTime(), sql`MAX(${DateTime})`) },
    sql`FROM ${LocalLastSyncDate} WHERE ${same(unit, SyncFunction)} GROUP BY ${unit}`,
  )
  return latest.MaxDateTime
}

/** Asks only about the given coupons. */
export const Sync_DeleteTaggedCouponsBK = (CouponIds: string) => Sync_DeleteTaggedCoupons(CouponIds)

/** Unlike `Sync_Perks`, it ignores the syncing flag, and fetches missing codes and stores the time after an empty pull too. */
export const Sync_PerksBK = () =>
  handled('OfflineDataSync.Sync_PerksBK', async () => {
    const { Success, ServerDateTime } = await Func_GetServerDateTime()
    const { IsEmpty, PerkIds, changed, areStored } = await Sync_LocalPerkInfo(await Func_GetLastDateSync(SyncPerks))
    const pictures = [...changed, ...(await missingImages())]
    const haveImages = await Sync_LocalPerkImages(pictures)
    const needsCodes = !IsEmpty || pictures.length > 0 || (await Func_GetLocalPerksMerchantCodeProperties()).IsEmpty
    const haveCodes = !needsCodes || (await Sync_ServerPerksMerchantCode(IsEmpty ? await Func_GetPerksIdString(LocalPerks) : PerkIds))
    await Func_DeleteTaggedPerks()
    if (!Success) return
    await Func_DeleteExpiredPerks(ServerDateTime)
    if (areStored && haveImages && haveCodes) await Insert_LastSyncDate(SyncPerks, ServerDateTime)
  })

/** Fetches the codes of all perks again if not every perk has some. The old codes stay until the new ones are there. */
export const Sync_LocalPerksMerchantCodeBK = () =>
  handled('OfflineDataSync.Sync_LocalPerksMerchantCodeBK', async () => {
    const withCodes = await count(sql`FROM (SELECT DISTINCT ${LocalPerksMerchantCodes.PERKS_ID} FROM ${LocalPerksMerchantCodes})`)
    if (withCodes !== (await LocalPerks.count())) await Sync_ServerPerksMerchantCode(await Func_GetPerksIdString(LocalPerks))
  })

/** Removes the perks that a pull has marked as deleted, without asking the server. */
export function Sync_DeleteTaggedPerksBK(): Promise<void> {
  const isDeleted = sql`${LocalPerks.IS_DELETED} = 1`
  return transaction(
    Func_DeleteLocalPerksMerchantCodes(sql`SELECT ${LocalPerks.PERKS_ID} FROM ${LocalPerks} WHERE ${isDeleted}`),
    ...Func_DeleteLocalPerksInfo(isDeleted),
  )
}

/** This action has no steps. */
export function Sync_PerksProperties(): void {}
