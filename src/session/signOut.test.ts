/*
 * Checks what a sign-out takes from the phone and what it leaves there. Before each test a member
 * signs in and the tables are filled, with extra rows for targeted content. The tests then sign
 * out, once with a connection and once without, and compare the tables' whole content with what
 * should remain.
 */
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { accountDetails } from '@/core/cards'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { debugQuery } from '@/store/database'
import { LocalCouponImages, LocalCoupons, LocalLastSyncDate, LocalPerks, LocalPerksImages, tables } from '@/store/tables'
import { LogoutCurrentUser } from './signOut'

const Email = 'ana@example.com'

const content = async () =>
  Object.fromEntries(await Promise.all(tables.map(async ({ name, table }) => [name, await debugQuery(`SELECT * FROM ${table}`)] as const)))

/** A member's phone: a row in every table, and something meant for this member alone. */
let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await signInAs(Email, { cards: false })
  for (const table of tables) {
    const [key, field] = table.row.all.find(([, field]) => field.key) ?? []
    await table.Create(key ? { [key]: field?.kind === 'Text' ? '1' : 1 } : {})
  }
  // The targeted rows take id 2, because the loop above has already used key 1 for the general
  // rows.
  await LocalCoupons.Create({ COUPON_ID: 2, HAS_TARGETTED: true })
  await LocalCouponImages.Create({ COUPON_ID: 2 })
  await LocalPerks.Create({ PERKS_ID: 2, PERKS_IMAGE_ID: 2, IS_TARGETTED: true })
  await LocalPerksImages.Create({ PERKS_IMAGE_ID: 2 })
  const units = ['COUPONS', 'TARGET_COUPONS', '']
  await LocalLastSyncDate.CreateOrUpdateAll(units.map((unit, at) => ({ Id: at + 1, Function: unit })))
})

test('signing out ends the session and takes from the phone what is the member’s, and nothing else', async () => {
  await LogoutCurrentUser()
  expect(userId()).toBe(0)
  await expect(accountDetails(callServer, Email)).rejects.toThrow('Please sign in')
  const rest = await content()
  const emptied = Object.keys(rest).filter(name => rest[name]?.length === 0)
  expect(emptied.sort()).toEqual([
    'LocalFormInputTempo',
    'LocalPNotifHome',
    'LocalSessionJourney',
    'LocalUserCards',
    'LocalUserInfo',
    'LocalUserInfoForUpdate',
    'LocalUserSocialEmail',
  ])
  // The coupon and perk tables started with a general and a targeted row. They are not in the
  // emptied list above, so fewer than two rows means that exactly one of the pair has gone.
  expect(Object.values(rest).every(rows => rows.length < 2)).toBe(true)
  expect(await LocalLastSyncDate.rows()).toMatchObject([{ Function: 'COUPONS' }])
})

test('without a connection the member stays signed in, with everything', async () => {
  // Taken while the member is still signed in, so a row that is deleted before the server has
  // answered shows up as a difference.
  const before = await content()
  phone.offline = true
  await expect(LogoutCurrentUser()).rejects.toMatchObject({ name: 'CommunicationError' })
  expect(userId()).not.toBe(0)
  expect(await content()).toEqual(before)
})
