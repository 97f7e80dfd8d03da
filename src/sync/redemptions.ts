import type { LocalPerksTransactionsRec } from '../model/local'
import { INSERT_ALL_PERKS_REDEMPTIONS } from '../model/operations/catalogue'
import { STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec } from '../model/ZaREDA_VOZ_UZA'
import { handled, ServerError } from '../runtime/errors'
import { callServer } from '../runtime/server'
import { LocalPerksTransactions } from '../store/tables'

/**
 * Sends the redemptions that were made without a connection, whoever made them: the card names its owner.
 * One that the server refuses waits for the next time and holds up no other.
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
  // When the answer got lost, the same one is sent again, and the server knows it by this id.
  const EXTERNAL_ID = [USER_ID, redemption.CARD_NUMBER, Id, DATE_REDEEMED].join('-')
  const sent = STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec({ ...redemption, PERKS_ID: String(PERKS_ID), EXTERNAL_ID })
  await callServer(INSERT_ALL_PERKS_REDEMPTIONS, { PerksRedemptions: [sent] })
  await LocalPerksTransactions.Delete(Id)
}
