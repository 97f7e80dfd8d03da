import { GET_PERKS_MERCHANT_CODES } from '@/model/operations/catalogue'
import { pullRows } from '@/runtime/server'
import type { Pulled } from '@/store/pull'
import { type Sql, sql, transaction } from '@/store/sql'
import { LocalPerksMerchantCodes } from '@/store/tables'

type PulledCodes = Pulled<typeof LocalPerksMerchantCodes.row.fields>

export const Func_GetServerPerksMerchantCodes = (PerkIds: string, LastSyncDate: string): Promise<PulledCodes> =>
  pullRows(GET_PERKS_MERCHANT_CODES, { PerkIds, LastSyncDate }, LocalPerksMerchantCodes)

/** Replaces the codes of these perks in one transaction, because a perk without codes cannot be redeemed. */
export const Insert_LocalPerksMerchantCodes = (PerkMerchantCodes: PulledCodes, PerkIds: string) =>
  transaction(
    Func_DeleteLocalPerksMerchantCodes(sql`SELECT CAST(value AS TEXT) FROM JSON_EACH(${`[${PerkIds}]`})`),
    PerkMerchantCodes.store(),
  )

/** The step that removes all codes of some perks. */
export const Func_DeleteLocalPerksMerchantCodes = (PerkIds: Sql) =>
  sql`DELETE FROM ${LocalPerksMerchantCodes} WHERE ${LocalPerksMerchantCodes.PERKS_ID} IN (${PerkIds})`
