// @vitest-environment happy-dom
import { beforeAll, expect, test, vi } from 'vitest'
import { type LocalServer, newPhone } from '../../tests/local'
import { device } from '../device/bridge'
import { shownFeedback } from '../runtime/feedback'
import { setUserId, userId } from '../runtime/member'
import { shownScreen, startNavigation } from '../runtime/navigation'
import { Screen } from '../runtime/part'
import { LocalFlashDealFlag, LocalPerksTransactions, LocalUserInfo } from '../store/tables'
import { onSync, syncSettled } from '../sync/runner'
import { startSession } from './lifecycle'

const screen = (name: string) => ({ load: async () => ({ default: { type: Screen('MainFlow', name), draw: () => null } }) })

/** The app starts for a member whose session the server has forgotten. */
let phone: LocalServer
beforeAll(async () => {
  phone = await newPhone()
  setUserId(7)
  await LocalUserInfo.Create({ Id: 7 })
  startSession()
  await startNavigation({ OnboardScreen: screen('OnboardScreen'), Login: screen('Login') }, 'OnboardScreen')
})

test('a session that the server has forgotten leaves nothing of the member, and leads to the sign-in', async () => {
  await vi.waitFor(() => expect(shownScreen()?.life.place).toBe('MainFlow/Login'))
  expect(userId()).toBe(0)
  expect(await LocalUserInfo.count()).toBe(0)
  expect(shownFeedback()?.text).toBe('Session Expired. Please Login again.')
})

test('each start allows one flash deal; each return sends what was redeemed offline, then refreshes the catalogue', async () => {
  expect(await LocalFlashDealFlag.rows()).toMatchObject([{ Flag: true }])
  phone.offline = true
  const units: string[] = []
  const stop = onSync({ start: unit => units.push(unit) })
  device.resume()
  await vi.waitFor(() => expect(units).toEqual(['']))
  await syncSettled()
  await LocalPerksTransactions.Create({ USER_ID: 5 })
  device.resume()
  await vi.waitFor(() => expect(units).toEqual(['', 'REDEEMED_TRANSACTION', '']))
  stop()
})
