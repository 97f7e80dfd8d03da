/*
 * Drives the background sync through a simulated phone: the tests trigger units, let the queues
 * drain with `syncSettled`, and then check the order of requests or the number of stored rows.
 * `beforeEach` gives each test a new phone, and real timers come back after each one.
 */
import type { LocalServer } from '@tests/harness/phone'
import { newPhone } from '@tests/harness/phone'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Func_DeleteInactiveFlashDeals } from '@/cache/perks/flashDeals'
import { LocalCoupons, LocalImages, LocalPerks, LocalPerksImages, LocalPerksTransactions } from '@/store/tables'
import { syncSettled, TriggerOfflineDataSync } from './runner'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})
afterEach(() => void vi.useRealTimers())

test('the rows of both catalogues come before any of their pictures', async () => {
  TriggerOfflineDataSync('COUPONS')
  TriggerOfflineDataSync('PERKS')
  await syncSettled()
  const paths = (await phone.local<{ path: string }[]>('requests')).map(({ path }) => path)
  // `findIndex` gives the first picture request, so a single early picture fails the test. With no
  // picture request it gives -1, which fails too.
  expect(paths.findIndex(path => /IMG|IMAGES/.test(path))).toBeGreaterThan(paths.indexOf('ActionGET_PERKS_MERCHANT_CODES'))
  expect(await LocalPerksImages.count()).toBe(await LocalPerks.count())
})

test('queued redemptions do not wait for a catalogue request that hangs', async () => {
  const catalogue = phone.hold('GET_ALL_COUPON_INFO')
  TriggerOfflineDataSync()
  // The catalogue request must be under way first, so that the rows queue is really occupied when
  // the redemption is added.
  await catalogue.sent
  await LocalPerksTransactions.Create({ PERKS_ID: 1 })
  TriggerOfflineDataSync('REDEEMED_TRANSACTION')
  // Polls because `syncSettled` would also wait for the rows queue, which cannot finish before
  // `release`.
  await expect.poll(() => phone.calls('INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(1)
  catalogue.release()
  await syncSettled()
})

test('entry pictures that a cut line has missed come with the next sync', async () => {
  phone.loseAnswer('GetAllImages')
  TriggerOfflineDataSync('ONBOARDING')
  // The two units have different keys, so this one does not replace the waiting "ONBOARDING".
  TriggerOfflineDataSync()
  await syncSettled()
  expect(await LocalImages.count()).toBeGreaterThan(0)
})

test.each([false, true])('a phone clock that is months ahead removes nothing (offline: %s)', async offline => {
  TriggerOfflineDataSync()
  await syncSettled()
  const counts = async () => [await LocalCoupons.count(), await LocalPerks.count()]
  const before = await counts()
  // Both run in one process, so the server's clock is set back by as much.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 90 * 86_400_000 })
  await phone.local('clock', { seconds: -90 * 86_400 })
  phone.offline = offline
  TriggerOfflineDataSync()
  await syncSettled()
  await Func_DeleteInactiveFlashDeals()
  expect(await counts()).toEqual(before)
})
