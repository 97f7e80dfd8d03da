/*
 * Follows redemptions made offline from the queue to the server, through a dead connection,
 * foreign answers and a lost answer. One long test keeps the same three queue entries throughout,
 * so each stage depends on the one before. The server's own count shows what really arrived.
 */
import { type LocalServer, newPhone } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { LocalPerksTransactionsRec } from '@/model/local'
import { dayOf } from '@/runtime/clock'
import { currentFeedback } from '@/runtime/feedback'
import {
  LocalPerks,
  LocalPerksMerchantCodes,
  LocalPerksRedemptions,
  LocalPerksTransactions,
  LocalPerksUserRedemptions,
} from '@/store/tables'
import { Sync_LocalPerksRedemptions, Sync_Perks } from './perks'
import { queueRedemption, Sync_LocalPerksRedeemTransactions } from './redemptions'

let phone: LocalServer
let PERKS_ID: number
beforeEach(async () => {
  phone = await newPhone()
  await Sync_Perks()
  PERKS_ID = (await LocalPerks.first({ where: { PERKS_TYPE: 1 } }))?.PERKS_ID ?? 0
})

async function redeem(DATE_REDEEMED: string, MERCHANT_CODE?: string) {
  const code = await LocalPerksMerchantCodes.first({ where: { PERKS_ID: String(PERKS_ID) } })
  const purchase = { MERCHANT_CODE: MERCHANT_CODE ?? code?.MERCHANT_CODE, TRANSACTION_AMOUNT: 5000, CARD_NUMBER: '5888010020261017' }
  await queueRedemption(LocalPerksTransactionsRec({ ...purchase, PERKS_ID, CARD_STATUS: 1, DATE_REDEEMED }))
}

test('what was redeemed offline is sent once and counted once, whatever happens to the connection', async () => {
  // Fetches the counts anew each time, so the result is the server's view and not the phone's.
  const counted = async () => {
    await Sync_LocalPerksRedemptions()
    return (await LocalPerksRedemptions.Get(PERKS_ID))?.RedemptionCount as number
  }
  const before = await counted()
  await redeem('2026-12-21 08:19:00')
  // The wrong code sits between two good ones, to show that a refusal does not block the entry
  // behind it.
  await redeem('2026-12-22 08:19:00', 'no such code')
  await redeem('2026-12-23 08:19:00')

  phone.offline = true
  await expect(Sync_LocalPerksRedeemTransactions()).rejects.toMatchObject({ name: 'CommunicationError' })
  expect(await LocalPerksTransactions.count()).toBe(3)
  phone.offline = false

  // A hotspot answers in the server's place.
  const connected = globalThis.fetch
  // None of these bodies may pass for a success, which would delete the entry, or for a final
  // refusal, which would withdraw it.
  for (const body of ['{"message":"Please top up"}', '{"error":"Please top up"}', '[]', 'null']) {
    globalThis.fetch = async () => new Response(body)
    await Sync_LocalPerksRedeemTransactions()
    expect(await LocalPerksTransactions.count()).toBe(3)
  }
  globalThis.fetch = connected

  phone.loseAnswer('INSERT_ALL_PERKS_REDEMPTIONS')
  await expect(Sync_LocalPerksRedeemTransactions()).rejects.toMatchObject({ name: 'CommunicationError' })
  expect(await LocalPerksTransactions.count()).toBe(3)
  // The server counted the first redemption, but the phone never heard, so all three stay queued.
  expect(await counted()).toBe(before + 1)

  await Sync_LocalPerksRedeemTransactions()
  // The first goes out again with the same EXTERNAL_ID and is not counted twice. Only the third
  // adds one, hence 2 and not 3.
  expect(await counted()).toBe(before + 2)

  // The refused one is neither sent for ever nor shown as redeemed.
  expect(await LocalPerksTransactions.count()).toBe(0)
  // Sending removes just the queue entry and keeps the mark, while a refusal removes both.
  expect((await LocalPerksUserRedemptions.rows()).map(mark => dayOf(mark.DATE_REDEEMED))).toEqual(['2026-12-21', '2026-12-23'])
  expect(currentFeedback()?.text).toMatch(/was not accepted. Invalid code.$/)
})
