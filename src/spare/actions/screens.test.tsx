// @vitest-environment happy-dom
import { accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, letTimePass, perform, screenName, shown, startApp } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { hardwareId } from '@/device/phone'
import { device } from '@/device/simulated/device'
import { currentScreen } from '@/runtime/navigation'
import { view } from '@/runtime/view'
import { LocalCoupons, LocalPerksTransactions, LocalUserCards } from '@/store/tables'
import { syncSettled } from '@/sync/runner'
import { OnlineRenewalWithCards, PTScreenWithDiagnosis } from './screens'
import { OnReadyBK } from './sync'
import { VCscreenSingleTap } from './VCscreenSingleTap'

const [, ben] = accounts
const SCREENS = {
  OnlineRenewal: view(OnlineRenewalWithCards, screen => <p>{screen.GetLocalUserCardsByCurrentUserId.value.length} cards</p>),
  PTScreen: view(PTScreenWithDiagnosis, () => null),
  VCscreen: view(VCscreenSingleTap, screen => <p>{screen.Front ? 'card side' : 'code side'}</p>),
}
const current = <T,>() => currentScreen()?.instance.part as T

let server: LocalServer
beforeEach(async () => {
  server = await newPhone()
  await startApp('Login', SCREENS)
})

test.each([
  ['a guest stays', undefined, 'Login'],
  ['a member goes to Home', ben.email, 'Home'],
])('the older start sends the queue and fetches the catalogue; %s', async (_, email, screen) => {
  if (email) await signInAs(email)
  await LocalPerksTransactions.Create({ PERKS_ID: 1 })
  await perform(OnReadyBK)
  await syncSettled()
  expect(screenName()).toBe(screen)
  expect(await server.calls('INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(1)
  expect(await LocalCoupons.count()).toBeGreaterThan(0)
})

test('the renewal reads its cards again when the pick is dropped', async () => {
  await signInAs(ben.email)
  await goTo('OnlineRenewal')
  expect(shown()).toContain('4 cards')
  await LocalUserCards.Delete(ben.cards[1]?.number ?? '')
  await perform(() => current<OnlineRenewalWithCards>().OnClickToggleInfoButton())
  expect(shown()).toContain('3 cards')
})

test('the diagnosis names the build and the phone', async () => {
  await signInAs(ben.email)
  await goTo('PTScreen')
  await perform(() => current<PTScreenWithDiagnosis>().Action1())
  expect(shown()).toContain(`True ${device.version} 1 com.orla.tavo ${hardwareId()} ${device.version}`)
})

test('a flipped virtual card comes back on its card side after a second flip, or after the server’s time', async () => {
  await signInAs(ben.email)
  await server.local('answers', { operation: 'VirtualTimeout', outputs: { SetTimeout: 7000 } })
  await goTo('VCscreen')
  const flip = () => perform(() => current<VCscreenSingleTap>().FlipContentOnFlip(true))
  await flip()
  expect(shown()).toContain('code side')
  await flip()
  expect(shown()).toContain('card side')

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await flip()
  await perform(() => current<VCscreenSingleTap>().OnClick())
  await letTimePass(6999)
  expect(shown()).toContain('code side')
  await letTimePass(1)
  expect(shown()).toContain('card side')
})
