// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { perform, screenName, startApp } from '@tests/harness/screen'
import { beforeAll, expect, test } from 'vitest'
import { device } from '@/device/simulated/device'
import { GetVersion } from '@/model/operations/member'
import { currentFeedback } from '@/runtime/feedback'
import { setUserId, userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { debugQuery } from '@/store/database'
import { LocalFlashDealFlag, LocalPerksTransactions, LocalUserCards, LocalUserInfo } from '@/store/tables'
import { onSync, syncSettled } from '@/sync/runner'
import { startSession } from './lifecycle'
import { LogoutCurrentUser } from './signOut'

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
  expect(currentFeedback()?.text).toContain('Session Expired. Please Login again.')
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

const signInAna = () => signInAs('ana@example.com')
const ANA = { id: 1001, rows: 1, cards: 1, onServer: 1001 }
const NOBODY = { id: 0, rows: 0, cards: 0, onServer: 0 }

async function whoIsSignedIn() {
  const answer = await fetch('/screenservices/RiROZAd2/ActionNothing', { method: 'POST', body: '{}' })
  return { id: userId(), rows: await LocalUserInfo.count(), cards: await LocalUserCards.count(), onServer: (await answer.json()).user }
}

/** The server does its half of the action. The phone's write to the member's row fails, as if the app were killed. */
async function cutOffAt(write: 'INSERT' | 'DELETE', action: () => Promise<void>) {
  await debugQuery(`CREATE TRIGGER killed BEFORE ${write} ON "${LocalUserInfo.table}" BEGIN SELECT RAISE(ABORT, 'Killed.'); END`)
  await expect(action()).rejects.toThrow('Killed.')
  await debugQuery('DROP TRIGGER killed')
  expect(userId()).toBe(0)
}

test.each<[string, () => Promise<unknown>, object]>([
  ['right after a sign-in', signInAna, ANA],
  ['between the server’s sign-in and the phone’s', () => cutOffAt('INSERT', signInAna), NOBODY],
  ['between the server’s sign-out and the phone’s', () => signInAna().then(() => cutOffAt('DELETE', LogoutCurrentUser)), NOBODY],
])('when the app is killed %s, the next start makes id, rows and session agree', async (_, run, expected) => {
  await syncSettled()
  phone = await newPhone()
  await run()

  // What was in memory is gone.
  setUserId(0)
  await perform(startSession)
  expect(await whoIsSignedIn()).toEqual(expected)
})

test('a full phone that has lost the session’s cookie keeps the member and the card', async () => {
  await syncSettled()
  phone = await newPhone()
  await signInAna()
  await phone.local('reset', {})
  phone.isFull = true
  await perform(() => callServer(GetVersion, {}).catch(() => {}))
  expect([userId(), await LocalUserCards.count(), currentFeedback()?.text]).toEqual([1001, 1, expect.stringContaining('is full')])
  phone.isFull = false
  await perform(() => callServer(GetVersion, {}).catch(() => {}))
  expect([userId(), await LocalUserCards.count()]).toEqual([0, 0])
})
