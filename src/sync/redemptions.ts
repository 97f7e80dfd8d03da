import { perksMember } from '@/cache/perks/member'
import { openPurchases } from '@/cache/perks/openPurchases'
import type { LocalPerksTransactionsRec } from '@/model/local'
import { INSERT_ALL_PERKS_REDEMPTIONS } from '@/model/operations/catalogue'
import { FINAL_REFUSALS, redemptionId } from '@/model/operations/perks'
import { STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec } from '@/model/ZaREDA_VOZ_UZA'
import { dayOf } from '@/runtime/clock'
import { handled, ServerError } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import type { Sent } from '@/runtime/sendChange'
import { callServer } from '@/runtime/server'
import type { Statement } from '@/store/engine'
import { all, type Sql, same, sql, transaction } from '@/store/sql'
import { LocalPerks, LocalPerksTransactions, LocalPerksUserRedemptions } from '@/store/tables'

type Redemption = Omit<LocalPerksTransactionsRec, 'Id'>

/** Queues a redemption and marks the perk as redeemed, both or neither. `steps` run in the same transaction. */
export function queueRedemption(redemption: Redemption, ...steps: Statement[]): Promise<void> {
  const { PERKS_ID, USER_ID, DATE_REDEEMED } = redemption
  return transaction(
    LocalPerksTransactions.steps.CreateOrUpdateAll([redemption]),
    LocalPerksUserRedemptions.steps.CreateOrUpdateAll([{ PERKS_ID, USER_ID, DATE_REDEEMED }]),
    ...steps,
  )
}

/** The step that removes a redemption from the queue, or its mark. */
function removal(table: typeof LocalPerksTransactions | typeof LocalPerksUserRedemptions, it: Redemption): Sql {
  const { PERKS_ID, USER_ID, DATE_REDEEMED } = table
  return sql`DELETE FROM ${table} WHERE ${all(same(PERKS_ID, it.PERKS_ID), same(USER_ID, it.USER_ID), same(DATE_REDEEMED, it.DATE_REDEEMED))}`
}

/** The steps that undo a redemption, with its receipt. */
const withdrawal = (it: Redemption) => [
  removal(LocalPerksTransactions, it),
  removal(LocalPerksUserRedemptions, it),
  openPurchases.ending(it.PERKS_ID, it.USER_ID),
]

/** The perks whose redemption a screen is sending itself. The queue leaves them alone meanwhile. */
const sentByScreen = new Set<number>()

/** Sends a queued redemption directly. Without an answer it stays in the queue, and a refusal undoes it. */
export async function sendNow<T>(redemption: Redemption, send: () => Promise<Sent<T>>): Promise<Sent<T>> {
  sentByScreen.add(redemption.PERKS_ID)
  try {
    const sent = await send()
    if (sent.outcome === 'refused') await transaction(...withdrawal(redemption))
    // The server has it, whether or not the phone can note that. From the queue it would count only once.
    if (sent.outcome === 'made') await handled('Redemptions.Unqueue', () => transaction(removal(LocalPerksTransactions, redemption)))
    return sent
  } finally {
    sentByScreen.delete(redemption.PERKS_ID)
  }
}

/**
 * Sends the queued redemptions, also those of an earlier member: the card identifies its owner. One that the server
 * cannot take now stays in the queue, and does not block the others.
 */
export async function Sync_LocalPerksRedeemTransactions(): Promise<void> {
  for (const redemption of await LocalPerksTransactions.rows({ order: 'Id' })) {
    if (sentByScreen.has(redemption.PERKS_ID)) continue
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

/** Undoes a refused redemption, and tells its member, who may then redeem the perk again. */
async function withdraw(redemption: LocalPerksTransactionsRec, reason: string): Promise<void> {
  const { PERKS_ID, USER_ID } = redemption
  await transaction(...withdrawal(redemption))
  if (USER_ID !== (await perksMember())) return
  const perk = await LocalPerks.Get(PERKS_ID)
  showFeedback('error', `Your redemption of ${perk ? `“${perk.HEADLINE}”` : 'a perk'} was not accepted. ${reason}`)
}
