import { NULL_DATE_TIME } from '@/model/fields'
import type { LocalPerksMerchantCodesRec } from '@/model/local'
import { GET_PERKS_MERCHANT_CODES } from '@/model/operations/catalogue'
import { handled, UserException } from '@/runtime/errors'
import { pullRows } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import type { Pulled } from '@/store/pull'
import { type Sql, sql, transaction } from '@/store/sql'
import { LocalPerksMerchantCodes } from '@/store/tables'

type PulledCodes = Pulled<typeof LocalPerksMerchantCodes.row.fields>

export const Func_GetServerPerksMerchantCodes = (PerkIds: string, LastSyncDate: string, timeout?: number): Promise<PulledCodes> =>
  pullRows(GET_PERKS_MERCHANT_CODES, { PerkIds, LastSyncDate }, LocalPerksMerchantCodes, {}, { timeout })

/** Replaces the codes of these perks in one transaction, because a perk without codes cannot be redeemed. */
export const Insert_LocalPerksMerchantCodes = (PerkMerchantCodes: PulledCodes, PerkIds: string) =>
  transaction(
    Func_DeleteLocalPerksMerchantCodes(sql`SELECT CAST(value AS TEXT) FROM JSON_EACH(${`[${PerkIds}]`})`),
    PerkMerchantCodes.store(),
  )

/** The step that removes all codes of some perks. */
export const Func_DeleteLocalPerksMerchantCodes = (PerkIds: Sql) =>
  sql`DELETE FROM ${LocalPerksMerchantCodes} WHERE ${LocalPerksMerchantCodes.PERKS_ID} IN (${PerkIds})`

/** The perk's code with this text. A phone that has no code at all for the perk fetches them, because the last sync may have failed. */
export async function findMerchantCode(PerkID: number, MERCHANT_CODE: string): Promise<LocalPerksMerchantCodesRec | undefined> {
  const PERKS_ID = String(PerkID)
  if ((await LocalPerksMerchantCodes.count({ PERKS_ID })) === 0) {
    const fetchCodes = () => Func_GetServerPerksMerchantCodes(PERKS_ID, NULL_DATE_TIME, settings.tillTimeout)
    const codes = await handled('Perks.FindMerchantCode', fetchCodes)
    if (!codes) throw new UserException('The merchant code could not be checked. Please check your internet connection.')
    await Insert_LocalPerksMerchantCodes(codes, PERKS_ID)
  }
  return LocalPerksMerchantCodes.first({ where: { PERKS_ID, MERCHANT_CODE } })
}
