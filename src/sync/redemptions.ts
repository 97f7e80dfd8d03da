import { perksMember } from '@/cache/perks/member'
import type { LocalPerksTransactionsRec } from '@/model/local'
import { INSERT_ALL_PERKS_REDEMPTIONS } from '@/model/operations/catalogue'
import { FINAL_REFUSALS, redemptionId } from '@/model/operations/perks'
import { STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec } from '@/model/ZaREDA_VOZ_UZA'
import { dayOf } from '@/runtime/clock'
import { handled, ServerError } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { callServer } from '@/runtime/server'
import { all, same, sql, transaction } from '@/store/sql'
import { LocalPerks, LocalPerksTransactions, LocalPerksUserRedemptions } from '@/store/tables'

/** Queues a redemption and marks the perk as redeemed, both or neither. */
export function queueRedemption(redemption: Omit<LocalPerksTransactionsRec, 'Id'>): Promise<void> {
  const { PERKS_ID, USER_ID, DATE_REDEEMED } = redemption
  return transaction(
    LocalPerksTransactions.steps.CreateOrUpdateAll([redemption]),
    LocalPerksUserRedemptions.steps.CreateOrUpdateAll([{ PERKS_ID, USER_ID, DATE_REDEEMED }]),
  )
}

/**
 * Sends the queued redemptions, also those of an earlier member: the card identifies its owner. One that the server
 * cannot take now stays in the queue, and does not block the others.
 */
export async function Sync_LocalPerksRedeemTransactions(): Promise<void> {
  for (const redemption of await LocalPerksTransactions.rows({ order: 'Id' })) {
    await handled(
      'OfflineDataSync.Sync_LocalPerksRedeemTransactions',
      () => send(redemption),
      async error => {
        if (!(error instanceof ServerError)) throw error
        if (FINAL_REFUSALS.includes(error.kind)) await withdraw(redemption, error.message)
      },
    )
  }
}

async function send(queued: LocalPerksTransactionsRec): Promise<void> {
  const { Id, USER_ID: _, DATE_REDEEMED, PERKS_ID, ...purchase } = queued
  // If the answer is lost, the redemption is sent again. The server recognises it by this id.
  const EXTERNAL_ID = redemptionId(dayOf(DATE_REDEEMED), queued)
  const sent = STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec({ ...purchase, PERKS_ID: String(PERKS_ID), EXTERNAL_ID })
  await callServer(INSERT_ALL_PERKS_REDEMPTIONS, { PerksRedemptions: [sent] })
  await LocalPerksTransactions.Delete(Id)
}

/** Removes a refused redemption with its mark, and tells its member, who may then redeem the perk again. */
async function withdraw({ Id, PERKS_ID, USER_ID, DATE_REDEEMED }: LocalPerksTransactionsRec, reason: string): Promise<void> {
  const marks = LocalPerksUserRedemptions
  const itsMark = all(same(marks.PERKS_ID, PERKS_ID), same(marks.USER_ID, USER_ID), same(marks.DATE_REDEEMED, DATE_REDEEMED))
  await transaction(LocalPerksTransactions.steps.Delete(Id), sql`DELETE FROM ${marks} WHERE ${itsMark}`)
  if (USER_ID !== (await perksMember())) return
  const perk = await LocalPerks.Get(PERKS_ID)
  showFeedback('error', `Your redemption of ${perk ? `“${perk.HEADLINE}”` : 'a perk'} was not accepted. ${reason}`)
}
