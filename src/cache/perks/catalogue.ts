import { text } from '@/model/fields'
import { GET_ALL_PERKS_DELETED, GET_ALL_PERKS_INFO } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { pullRows } from '@/runtime/server'
import { type Pulled, withPulled } from '@/store/pull'
import { computed, type Sql, same, select, sql, transaction } from '@/store/sql'
import { LocalPerks, LocalPerksImages, LocalPerksUserRedemptions } from '@/store/tables'
import { perksMember } from './member'
import { Func_DeleteLocalPerksMerchantCodes } from './merchantCodes'

export type PulledPerks = Pulled<typeof LocalPerks.row.fields>

// ---- From the server

/** Pulls the perks and flash deals that have changed since a time. The null date asks for all of them. */
export function FuncGetServerPerkInfo(LastSyncDate: string): Promise<PulledPerks> {
  const from = { PERKS_IMAGE_ID: 'PERK_IMAGE_ID', PERKS_TYPE: 'PERK_TYPE', SUB_TYPE: 'SUB_TYPE_ID' } as const
  return pullRows(GET_ALL_PERKS_INFO, { LastSyncDate }, LocalPerks, { from })
}

/** Drops withdrawn perks from the pull if the phone has them. `Func_DeleteTaggedPerks` removes those later. */
export async function Func_GetFilteredPerkList(Perks: PulledPerks): Promise<void> {
  const cached = sql`SELECT ${LocalPerks.PERKS_ID} FROM ${LocalPerks}`
  await transaction(sql`DELETE FROM ${Perks} WHERE ${Perks.IS_DELETED} = 1 AND ${Perks.PERKS_ID} IN (${cached})`)
}

/** Stores all pulled perks or none, and returns whether it worked. */
export const Insert_LocalPerksInfo = (Perks: PulledPerks) =>
  handled(
    'Perks.Insert_LocalPerksInfo',
    async () => {
      await transaction(await Func_GetIsRedeemed(Perks), Perks.store())
      return true
    },
    () => false,
  )

/** The step that marks the pulled perks that the member has redeemed. */
async function Func_GetIsRedeemed(Perks: PulledPerks): Promise<Sql> {
  const { PERKS_ID, USER_ID } = LocalPerksUserRedemptions
  const redeemed = sql`SELECT ${PERKS_ID} FROM ${LocalPerksUserRedemptions} WHERE ${same(USER_ID, await perksMember())}`
  return sql`UPDATE ${Perks} SET "IS_REDEEMED" = 1 WHERE ${Perks.PERKS_ID} IN (${redeemed})`
}

/** The ids as a comma-separated text. */
export async function Func_GetPerksIdString(Perks: PulledPerks | typeof LocalPerks): Promise<string> {
  const [found] = await select({ PerkIds: computed(text(), sql`GROUP_CONCAT(${Perks.PERKS_ID})`) }, sql`FROM ${Perks}`)
  return found?.PerkIds ?? ''
}

// ---- Removing

const Func_DeleteLocalPerkInfo = (which: Sql) => sql`DELETE FROM ${LocalPerks} WHERE ${which}`

const Func_DeleteLocalPerksImages = (imageIds: Sql) =>
  sql`DELETE FROM ${LocalPerksImages} WHERE ${LocalPerksImages.PERKS_IMAGE_ID} IN (${imageIds})`

/** Finds the pictures through their perks, so it must run before the perks are removed. */
const Func_DeleteLocalPerksImg = (which: Sql) =>
  Func_DeleteLocalPerksImages(sql`SELECT ${LocalPerks.PERKS_IMAGE_ID} FROM ${LocalPerks} WHERE ${which}`)

/** The steps that remove perks and their pictures. */
export const Func_DeleteLocalPerksInfo = (which: Sql): Sql[] => [Func_DeleteLocalPerksImg(which), Func_DeleteLocalPerkInfo(which)]

const Func_GetExpiredLocalPerks = (serverTime: string) => sql`${LocalPerks.PERKS_TYPE} = 1 AND ${LocalPerks.DATE_END} < ${serverTime}`

/** Removes ended perks, but no flash deals. Pass the server's time: a removed perk does not come back. */
export const Func_DeleteExpiredPerks = (serverTime: string) =>
  transaction(...Func_DeleteLocalPerksInfo(Func_GetExpiredLocalPerks(serverTime)))

/** Removes the perks that the server has withdrawn, with their pictures and merchant codes. */
export async function Func_DeleteTaggedPerks(): Promise<void> {
  const gone = await Func_GetServerDeletedPerks(await Func_GetPerksIdString(LocalPerks))
  await withPulled(gone, () =>
    transaction(
      Func_DeleteLocalPerkInfo(sql`${LocalPerks.PERKS_ID} IN (SELECT ${gone.PERKS_ID} FROM ${gone})`),
      Func_DeleteLocalPerksImages(sql`SELECT ${gone.PERKS_IMAGE_ID} FROM ${gone}`),
      Func_DeleteLocalPerksMerchantCodes(sql`SELECT ${gone.PERKS_ID} FROM ${gone}`),
    ),
  )
}

const Func_GetServerDeletedPerks = (PerksIDs: string): Promise<PulledPerks> =>
  pullRows(GET_ALL_PERKS_DELETED, { PerksIDs }, LocalPerks, { from: { PERKS_IMAGE_ID: 'PERK_IMAGE_ID' } })
