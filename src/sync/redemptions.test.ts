import { newPhone } from '@tests/harness/phone'
import { expect, test } from 'vitest'
import type { LocalPerksMerchantCodesRec } from '@/model/local'
import { LocalPerks, LocalPerksMerchantCodes, LocalPerksRedemptions, LocalPerksTransactions } from '@/store/tables'
import { Sync_LocalPerksRedemptions, Sync_Perks } from './perks'
import { Sync_LocalPerksRedeemTransactions } from './redemptions'

test('what was redeemed offline is sent once and counted once, whatever happens to the connection', async () => {
  const phone = await newPhone()
  await Sync_Perks()
  const perk = await LocalPerks.first({ where: { PERKS_TYPE: 1 } })
  const code = (await LocalPerksMerchantCodes.first({ where: { PERKS_ID: String(perk?.PERKS_ID) } })) as LocalPerksMerchantCodesRec
  const redeem = (MERCHANT_CODE = code.MERCHANT_CODE) =>
    LocalPerksTransactions.Create({
      PERKS_ID: perk?.PERKS_ID,
      MERCHANT_CODE,
      TRANSACTION_AMOUNT: 5000,
      CARD_NUMBER: '5888010020261017',
      CARD_STATUS: 1,
      DATE_REDEEMED: '2026-12-26 08:19:00',
    })
  const counted = async () => {
    await Sync_LocalPerksRedemptions()
    return (await LocalPerksRedemptions.Get(perk?.PERKS_ID as number))?.RedemptionCount as number
  }
  const before = await counted()
  await redeem()
  const refused = await redeem('no such code')
  await redeem()

  phone.offline = true
  await expect(Sync_LocalPerksRedeemTransactions()).rejects.toMatchObject({ name: 'CommunicationError' })
  expect(await LocalPerksTransactions.count()).toBe(3)
  phone.offline = false

  // A hotspot answers in the server's place.
  const connected = globalThis.fetch
  for (const body of ['{"message":"Please top up"}', '{"error":"Please top up"}', '[]', 'null']) {
    globalThis.fetch = async () => new Response(body)
    await Sync_LocalPerksRedeemTransactions()
    expect(await LocalPerksTransactions.count()).toBe(3)
  }
  globalThis.fetch = connected

  phone.loseAnswer('INSERT_ALL_PERKS_REDEMPTIONS')
  await expect(Sync_LocalPerksRedeemTransactions()).rejects.toMatchObject({ name: 'CommunicationError' })
  expect(await LocalPerksTransactions.count()).toBe(3)
  expect(await counted()).toBe(before + 1)

  await Sync_LocalPerksRedeemTransactions()
  expect(await counted()).toBe(before + 2)
  expect((await LocalPerksTransactions.rows()).map(({ Id }) => Id)).toEqual([refused])
})
