import { inPortions, type PictureVersion, stillOld } from '../cache/arrived'
import {
  Func_DeleteExpiredPerks,
  Func_DeleteTaggedPerks,
  Func_GetFilteredPerkList,
  Func_GetPerksIdString,
  FuncGetServerPerkInfo,
  Insert_LocalPerksInfo,
} from '../cache/perks/catalogue'
import { Func_GetServerPerksMerchantCodes, Insert_LocalPerksMerchantCodes } from '../cache/perks/merchantCodes'
import { changedImages, Func_GetServerPerkImg, Insert_LocalPerkImg, missingImages } from '../cache/perks/pictures'
import { Func_GetServerPerkRedemptions, Insert_LocalPerkRedemptions } from '../cache/perks/redemptionCounts'
import { Func_GetPerksTargetted } from '../cache/perks/targeted'
import { Func_GetIsSync, Func_GetLastDateSync, Insert_LastSyncDate } from '../core/lastSync'
import { Func_GetServerDateTime } from '../core/time'
import { NULL_DATE_TIME } from '../model/fields'
import { SyncFunctions } from '../model/state'
import { handled } from '../runtime/errors'
import { onlyForThisMember } from '../runtime/member'
import { withPulled } from '../store/pull'
import { sql } from '../store/sql'
import { LocalPerks } from '../store/tables'

const { SyncPerks, SyncPerksTargetted } = SyncFunctions

/** How many pictures one request asks for. */
const PORTION = 100

/**
 * Brings perks and flash deals up to date. The time is noted only when all that has changed is stored, or
 * nobody would ask for the rest. Pictures that the phone never had come last, over several runs if need be:
 * perks can be redeemed without them.
 */
export const Sync_Perks = () =>
  handled(
    'OfflineDataSync.Sync_Perks',
    async () => {
      if (await Func_GetIsSync(SyncPerks)) return
      const { Success, ServerDateTime } = await Func_GetServerDateTime()
      const { IsEmpty, PerkIds, changed, areStored } = await Sync_LocalPerkInfo(await Func_GetLastDateSync(SyncPerks))
      const haveImages = await Sync_LocalPerkImages(stillOld('perk', changed))
      await Func_DeleteExpiredPerks()
      await Func_DeleteTaggedPerks()
      if (!IsEmpty) {
        const haveCodes = await Sync_ServerPerksMerchantCode(PerkIds)
        if (Success && areStored && haveImages && haveCodes) await Insert_LastSyncDate(SyncPerks, ServerDateTime)
      }
      await Sync_LocalPerkImages(await missingImages())
    },
    () => undefined,
  )

/** Stores what has changed, or the whole catalogue on a phone that has none. */
async function Sync_LocalPerkInfo(LastSyncDate: string) {
  const isFirst = (await LocalPerks.count()) === 0
  const perks = await FuncGetServerPerkInfo(isFirst ? NULL_DATE_TIME : LastSyncDate)
  return withPulled(perks, async () => {
    await Func_GetFilteredPerkList(perks)
    const PerkIds = await Func_GetPerksIdString(perks)
    const changed = await changedImages(perks)
    return { IsEmpty: perks.count === 0, PerkIds, changed, areStored: await Insert_LocalPerksInfo(perks) }
  })
}

/** Says whether all are stored. */
const Sync_LocalPerkImages = (wanted: readonly PictureVersion[]) =>
  inPortions('perk', wanted, PORTION, async ids => {
    const images = await Func_GetServerPerkImg(ids.join(','))
    return images !== undefined && withPulled(images, () => Insert_LocalPerkImg(images))
  })

/** Says whether the perks have their codes. Where the server names none, they keep those they had. */
const Sync_ServerPerksMerchantCode = (PerkIds: string) =>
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

/** Brings the perks meant for the member's cards. The server always names them all. */
export async function Sync_TargettedPerks(): Promise<void> {
  const stopForOthers = onlyForThisMember()
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  const LastSyncDate = await Func_GetLastDateSync(SyncPerksTargetted)
  const perks = await Func_GetPerksTargetted(LastSyncDate)
  await withPulled(perks, async () => {
    if (perks.count === 0) return
    const changed = await changedImages(perks, LastSyncDate)
    const PerkIds = await Func_GetPerksIdString(perks)
    stopForOthers()
    const areStored = await Insert_LocalPerksInfo(perks)
    const haveImages = await Sync_LocalPerkImages(stillOld('perk', changed))
    // The general list leaves these perks out, and without codes nobody can redeem them.
    const haveCodes = await Sync_ServerPerksMerchantCode(PerkIds)
    await Func_DeleteTaggedPerks()
    if (Success && areStored && haveImages && haveCodes) await Insert_LastSyncDate(SyncPerksTargetted, ServerDateTime)
    await Sync_LocalPerkImages(await missingImages(sql`${LocalPerks.IS_TARGETTED} = 1`))
  })
}

/** Brings how often each perk has been redeemed, by which the lists are sorted. */
export async function Sync_LocalPerksRedemptions(): Promise<void> {
  const counts = await Func_GetServerPerkRedemptions()
  await withPulled(counts, () => Insert_LocalPerkRedemptions(counts))
}
