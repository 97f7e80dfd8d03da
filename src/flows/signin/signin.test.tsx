// @vitest-environment happy-dom

import { PASSWORD } from '@server/sample/accounts'
import type { LocalServer } from '@tests/harness/phone'
import { newPhone } from '@tests/harness/phone'
import { goTo, perform, popupText, screenName, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { accountDetails } from '@/core/cards'
import { userId } from '@/runtime/member'
import { goBack, openAddress } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LocalCoupons, LocalUserInfo } from '@/store/tables'
import { Sync_Coupons } from '@/sync/coupons'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await startApp('OnboardScreen', { Login: 'real', LoginValidationStage2: 'real', LoginValidationStage6: 'real', LoginOTP: 'real' })
  await goTo('Login')
})

async function submit(email: string) {
  await type('Email address', email)
  await type('Password', PASSWORD)
  await tap('Login')
}

const withGoogle = async () => {
  await tap('Login with Google')
  await vi.dynamicImportSettled()
  await perform(() => document.querySelector('dialog')?.close('ben@example.com'))
}

test.each([
  ['LoginSocialNetwork', withGoogle],
  ['DoSocialLogin', withGoogle],
  ['ProcessLogin', () => submit('carla@example.com')],
])('a sign-in that is left during %s does not disturb the next one', async (operation, begin) => {
  const slow = phone.hold(operation)
  await begin()
  await slow.sent
  await goTo('Login')
  const next = phone.hold('DeviceSession')
  await submit('ana@example.com')
  await perform(slow.release)
  await perform(next.release)
  expect(screenName()).toBe('Home')
  expect(await LocalUserInfo.rows()).toMatchObject([{ Id: userId(), Email: 'ana@example.com', MobileNo: '+639175550101' }])
  expect(await accountDetails(callServer, 'ana@example.com')).toHaveLength(1)
})

test('a Google sign-in that was left does not replace the member who has signed in since', async () => {
  const slow = phone.hold('LoginSocialNetwork')
  await withGoogle()
  await slow.sent
  await goTo('Login')
  await submit('ana@example.com')
  await perform(slow.release)

  expect((await LocalUserInfo.first())?.Email).toBe('ana@example.com')
  expect(await accountDetails(callServer, 'ana@example.com')).toHaveLength(1)
})

test('the first name is asked for with the card and the address, because nobody is signed in yet', async () => {
  await goTo('LoginOTP', { Email: 'carla@example.com', CardNumber: '5888010020263012', MobileNumber: '+639175550133' })
  expect(await phone.calls('GetFirstNameValue')).toEqual([{ CardNumber: '***', RegisteredEmail: 'carla@example.com' }])
})

test('the first screen removes no coupon when the phone’s clock is months ahead', async () => {
  await Sync_Coupons()
  const before = await LocalCoupons.count()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 90 * 86_400_000 })
  phone.offline = true
  await startApp('OnboardScreen', { OnboardScreen: 'real' })
  expect(await LocalCoupons.count()).toBe(before)
})

test('who comes from a registration is welcomed and gets one mail; an address or going back sends none', async () => {
  await perform(() => openAddress('/RiROZAd2/Login?IsRegSuccess=1&RegEmail=new@example.com'))
  await goTo('Login', { IsRegSuccess: 1, RegEmail: 'new@example.com', FCEmail: 'new@example.com' })
  expect(popupText()).toBe('Welcome to My TAVO App!')
  await tap('OK')
  expect(document.querySelector('input')?.value).toBe('new@example.com')
  await tap('Register')
  await perform(goBack)
  expect([screenName(), (await phone.calls('ActivationLink')).length]).toEqual(['Login', 1])
})
