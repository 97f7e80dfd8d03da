import {
  Func_DeleteExpiredPerks,
  Func_DeleteTaggedPerks,
  Func_GetFilteredPerkList,
  Func_GetPerksIdString,
  FuncGetServerPerkInfo,
  Insert_LocalPerksInfo,
} from '@/cache/perks/catalogue'
import { Func_GetServerPerksMerchantCodes, Insert_LocalPerksMerchantCodes } from '@/cache/perks/merchantCodes'
import {
  changedImages,
  Func_GetPerksImageIdString,
  Func_GetServerPerkImg,
  Insert_LocalPerkImg,
  missingImages,
} from '@/cache/perks/pictures'
import { Func_GetServerPerkRedemptions, Insert_LocalPerkRedemptions } from '@/cache/perks/redemptionCounts'
import { Func_GetPerksTargetted } from '@/cache/perks/targeted'
import { fetchInBatches, notYetFetched, type PictureVersion, picturesAtOnce } from '@/cache/pictureBatches'
import { Func_GetIsSync, Func_GetLastDateSync, Insert_LastSyncDate } from '@/core/lastSync'
import { Func_GetServerDateTime } from '@/core/time'
import { NULL_DATE_TIME } from '@/model/fields'
import { SyncFunctions } from '@/model/state'
import { handled } from '@/runtime/errors'
import { memberGuard } from '@/runtime/member'
import { withPulled } from '@/store/pull'
import { sql } from '@/store/sql'
import { LocalPerks } from '@/store/tables'

const { SyncPerks, SyncPerksTargetted } = SyncFunctions

/** Pictures in one request. */
const BATCH_SIZE = 100

/**
 * Updates perks and flash deals. The sync time is stored only when every change is stored, changed pictures included;
 * otherwise no later run would ask for them. Pictures that the phone never had are asked for in every run.
 */
export const Sync_Perks = (schedule = picturesAtOnce) =>
  handled('OfflineDataSync.Sync_Perks', async () => {
    if (await Func_GetIsSync(SyncPerks)) return
    const { Success, ServerDateTime } = await Func_GetServerDateTime()
    const { IsEmpty, PerkIds, changed, areStored } = await Sync_LocalPerkInfo(await Func_GetLastDateSync(SyncPerks))
    // If one of these steps fails, the stored perks still get their pictures.
    const haveCodes = await handled('OfflineDataSync.Sync_Perks', async () => {
      if (Success) await Func_DeleteExpiredPerks(ServerDateTime)
      await Sync_DeleteTaggedPerks()
      return !IsEmpty && (await Sync_ServerPerksMerchantCode(PerkIds))
    })
    const storeTime = async () => Success && areStored && haveCodes && (await Insert_LastSyncDate(SyncPerks, ServerDateTime))
    if (changed.length === 0) await storeTime()
    await schedule(SyncPerks, async () => {
      if (changed.length > 0 && (await Sync_LocalPerkImages(notYetFetched('perk', changed)))) await storeTime()
      await Sync_LocalPerkImages(await missingImages())
    })
  })

/** Stores what has changed, or the whole catalogue on a phone that has none. */
export async function Sync_LocalPerkInfo(LastSyncDate: string) {
  const isFirst = (await LocalPerks.count()) === 0
  const perks = await FuncGetServerPerkInfo(isFirst ? NULL_DATE_TIME : LastSyncDate)
  return withPulled(perks, async () => {
    await Func_GetFilteredPerkList(perks)
    const PerkIds = await Func_GetPerksIdString(perks)
    const changed = await changedImages(perks)
    return { IsEmpty: perks.count === 0, PerkIds, changed, areStored: await Insert_LocalPerksInfo(perks) }
  })
}

const Sync_DeleteTaggedPerks = Func_DeleteTaggedPerks

/** Returns whether all pictures are stored. */
export const Sync_LocalPerkImages = (wanted: readonly PictureVersion[]) =>
  fetchInBatches('perk', wanted, BATCH_SIZE, async ids => {
    const images = await Func_GetServerPerkImg(Func_GetPerksImageIdString(ids))
    return images !== undefined && withPulled(images, () => Insert_LocalPerkImg(images))
  })

/** Returns whether the call worked. If the server sends no codes, the perks keep their old ones. */
export const Sync_ServerPerksMerchantCode = (PerkIds: string) =>
  handled(
    'OfflineDataSync.Sync_ServerPerksMerchantCode',
    async () => {
      const codes = await Func_GetServerPerksMerchantCodes(PerkIds, NULL_DATE_TIME)
      await withPulled(codes, async () => {
        if (codes.count > 0) await Insert_LocalPerksMerchantCodes(codes, PerkIds)
      })
      return true
    },
    () => false,
  )

/** Updates the perks that are targeted at the member's cards. The server always sends all of them. */
export async function Sync_TargettedPerks(): Promise<void> {
  const assertSameMember = memberGuard()
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  const LastSyncDate = await Func_GetLastDateSync(SyncPerksTargetted)
  const perks = await Func_GetPerksTargetted(LastSyncDate)
  await withPulled(perks, async () => {
    if (perks.count === 0) return
    const changed = await changedImages(perks, LastSyncDate)
    const PerkIds = await Func_GetPerksIdString(perks)
    assertSameMember()
    const areStored = await Insert_LocalPerksInfo(perks)
    const haveImages = await Sync_LocalPerkImages(notYetFetched('perk', changed))
    // The general sync does not fetch codes for these perks, and they cannot be redeemed without.
    const haveCodes = await Sync_ServerPerksMerchantCode(PerkIds)
    await Sync_LocalPerkImages(await missingImages(sql`${LocalPerks.IS_TARGETTED} = 1`))
    await Sync_DeleteTaggedPerks()
    if (Success && areStored && haveImages && haveCodes) await Insert_LastSyncDate(SyncPerksTargetted, ServerDateTime)
  })
}

/** Fetches how often each perk has been redeemed. The lists are sorted by it. */
export async function Sync_LocalPerksRedemptions(): Promise<void> {
  const counts = await Func_GetServerPerkRedemptions()
  await withPulled(counts, () => Insert_LocalPerkRedemptions(counts))
}
