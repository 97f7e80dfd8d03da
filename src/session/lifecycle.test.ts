// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { perform, screenName, startApp } from '@tests/harness/screen'
import { beforeAll, expect, test } from 'vitest'
import { device } from '@/device/simulated/device'
import { currentFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { LocalFlashDealFlag, LocalPerksTransactions, LocalUserCards, LocalUserInfo } from '@/store/tables'
import { onSync, syncSettled } from '@/sync/runner'
import { startSession } from './lifecycle'

/** The app starts for a member whose session the server has forgotten. */
let phone: LocalServer
beforeAll(async () => {
  phone = await newPhone()

  await LocalUserInfo.Create({ Id: 7 })
  await startApp('OnboardScreen')
  await perform(startSession)
})

test('a session that the server has forgotten leaves nothing of the member, and leads to the sign-in', async () => {
  await expect.poll(screenName).toBe('Login')
  expect(userId()).toBe(0)
  expect(await LocalUserInfo.count()).toBe(0)
  expect(currentFeedback()?.text).toBe('Session Expired. Please Login again.')
})

test('each start allows one flash deal; each return sends what was redeemed offline, then refreshes the catalogue', async () => {
  expect(await LocalFlashDealFlag.rows()).toMatchObject([{ Flag: true }])
  phone.offline = true
  const units: string[] = []
  const stop = onSync({ start: unit => units.push(unit) })
  device.resume()
  await expect.poll(() => units).toEqual([''])
  await syncSettled()
  await LocalPerksTransactions.Create({ USER_ID: 5 })
  device.resume()
  await expect.poll(() => units).toEqual(['', 'REDEEMED_TRANSACTION', ''])
  stop()
})

test('queued redemptions are sent at every start, whatever the first screen is', async () => {
  await syncSettled()
  phone.offline = false
  await startSession()
  await expect.poll(() => phone.calls('INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(1)
})

test('cards that a cut line kept from a new member come when the app is back', async () => {
  await syncSettled()
  await signInAs('ana@example.com', { cards: false })
  await perform(device.resume)
  expect(await LocalUserCards.count()).toBe(1)
})
