import type { LocalPerksTransactionsRec } from '@/model/local'
import { INSERT_ALL_PERKS_REDEMPTIONS } from '@/model/operations/catalogue'
import { STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec } from '@/model/ZaREDA_VOZ_UZA'
import { handled, ServerError } from '@/runtime/errors'
import { callServer } from '@/runtime/server'
import { LocalPerksTransactions } from '@/store/tables'

/**
 * Sends the queued redemptions, also those of an earlier member: the card identifies its owner. A refused one stays in
 * the queue and does not block the others.
 */
export async function Sync_LocalPerksRedeemTransactions(): Promise<void> {
  for (const redemption of await LocalPerksTransactions.rows({ order: 'Id' })) {
    await handled(
      'OfflineDataSync.Sync_LocalPerksRedeemTransactions',
      () => send(redemption),
      error => {
        if (!(error instanceof ServerError)) throw error
      },
    )
  }
}

async function send({ Id, USER_ID, DATE_REDEEMED, PERKS_ID, ...redemption }: LocalPerksTransactionsRec): Promise<void> {
  // If the answer is lost, the redemption is sent again. The server recognises it by this id.
  const EXTERNAL_ID = [USER_ID, redemption.CARD_NUMBER, Id, DATE_REDEEMED].join('-')
  const sent = STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec({ ...redemption, PERKS_ID: String(PERKS_ID), EXTERNAL_ID })
  await callServer(INSERT_ALL_PERKS_REDEMPTIONS, { PerksRedemptions: [sent] })
  await LocalPerksTransactions.Delete(Id)
}
