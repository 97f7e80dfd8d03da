/*
 * Gets two kinds of counts from the server. Those of all perks are pulled first and then handed to
 * the insert, which replaces the local table; a failed pull reaches the caller. Those of flash
 * deals are asked for live, are not stored here, and report a failure through `HasError` instead
 * of throwing.
 */
import { NULL_DATE_TIME } from '@/model/fields'
import { GET_PERKS_REDEEMED_COUNT, GetFlashDealRdmpCount } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { callServer, pullRows } from '@/runtime/server'
import type { Pulled } from '@/store/pull'
import { transaction } from '@/store/sql'
import { LocalPerksRedemptions } from '@/store/tables'

type PulledCounts = Pulled<typeof LocalPerksRedemptions.row.fields>

// ---- How popular perks are

export function Func_GetServerPerkRedemptions(): Promise<PulledCounts> {
  const from = { PerkId: 'PERKS_ID', RedemptionCount: 'REDEEM_COUNT', LastRedemptionDate: 'LATEST_REDEEMED_DATE' } as const
  return pullRows(GET_PERKS_REDEEMED_COUNT, {}, LocalPerksRedemptions, { from })
}

/**
 * Builds the steps without running them. They must precede the store in the transaction, or the
 * new counts would be deleted too.
 */
const Func_DeleteLocalPerksRedemptions = () => LocalPerksRedemptions.steps.DeleteAll()

/** Replaces all counts. */
export const Insert_LocalPerkRedemptions = (Redemptions: PulledCounts) =>
  transaction(Func_DeleteLocalPerksRedemptions(), Redemptions.store())

// ---- What is left of flash deals

/** How many of each flash deal have been redeemed, and the server's time; "-1" asks for the time alone. */
export async function Func_GetRedemptionCount(PerksIDs: string) {
  const none = { Redemptions: [] as { PerksId: string; RedemptionCount: number }[], HasError: false, ServerDate: NULL_DATE_TIME }
  // Without ids no request is made, and the caller gets `NULL_DATE_TIME` as the server's time.
  if (PerksIDs === '') return none
  return handled(
    'FlashDeals.Func_GetRedemptionCount',
    async () => {
      const { Response } = await callServer(GetFlashDealRdmpCount, { PerksIDs })
      // Any other code, such as 103, discards the rows and the time that came with it.
      if (Response.ResponseCode !== 101 && Response.ResponseCode !== 102) return { ...none, HasError: true }
      const Redemptions = Response.FlashDealRedemption.map(({ PERKS_ID, QTY_LEFT }) => ({ PerksId: PERKS_ID, RedemptionCount: QTY_LEFT }))
      return { Redemptions, HasError: false, ServerDate: Response.ServerDate }
    },
    () => ({ ...none, HasError: true }),
  )
}
