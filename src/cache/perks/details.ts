import { DetailsPerksRec } from '@/model/perks'
import { select, sql } from '@/store/sql'
import { LocalMallBranches, LocalPerks, LocalPerksImages, LocalPerksMerchantCodes } from '@/store/tables'

export type Perk = DetailsPerksRec & { readonly isFlashDeal: boolean; readonly DATE_START: string; readonly DATE_END: string }

/** A perk with its picture; `undefined` if the phone does not have it. */
export async function perkDetails(PerkID: number): Promise<Perk | undefined> {
  const perk = await LocalPerks.Get(PerkID)
  if (!perk) return undefined
  const image = await LocalPerksImages.Get(perk.PERKS_IMAGE_ID)
  return {
    ...DetailsPerksRec(image && { PERKS_IMAGE_BINARY: image.IMAGE_BINARY }),
    ...perk,
    PERK_REDEEMED_COUNT: perk.PERK_REDEEM_COUNT,
    isFlashDeal: perk.PERKS_TYPE === 2,
  }
}

/** The names of the malls where a perk can be redeemed, each once. */
export async function perkLocations(PerkID: number): Promise<string[]> {
  const { PERKS_ID, BRANCH_CODE } = LocalPerksMerchantCodes
  const { NAME } = LocalMallBranches
  const rows = await select(
    { NAME },
    sql`FROM ${LocalPerksMerchantCodes} JOIN ${LocalMallBranches} ON ${LocalMallBranches.BRANCH_CODE} = ${BRANCH_CODE}
      WHERE ${PERKS_ID} = ${String(PerkID)} ORDER BY ${BRANCH_CODE}, ${NAME}`,
  )
  return [...new Set(rows.map(row => row.NAME))]
}
