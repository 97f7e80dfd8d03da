// @vitest-environment happy-dom

import { newPhone, signInAs } from '@tests/harness/phone'
import { goTo, perform, shown, startApp } from '@tests/harness/screen'
import { autorun } from 'mobx'
import { expect, onTestFinished, test } from 'vitest'
import { refreshOutdatedCards } from '@/core/cards'
import { DeviceSession } from '@/model/operations/signin'
import { Const_FlashDealTypes } from '@/model/state'
import { addDays, now } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import { currentScreen } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { GetDeviceSession } from '@/session/deviceSession'
import { LocalAppTutorial, LocalFlashDealFlag, LocalImages, LocalPerks } from '@/store/tables'
import { Sync_Coupons, Sync_TargettedCoupons } from '@/sync/coupons'
import { TriggerOfflineDataSync } from '@/sync/runner'

const showsTargeted = () => shown().includes('A free dessert with dinner')
/**
 * Premium shows only as a part of the header's class name, so that is what gets matched.
 */
const isPremium = () => document.querySelector('header[class*=premium]') !== null

test('nothing of a member stays on Home when another phone has signed them out', async () => {
  const phone = await newPhone()
  await signInAs('ben@example.com')
  await LocalAppTutorial.Create({ Description: 'HOME' })
  await Sync_Coupons()
  await Sync_TargettedCoupons()
  await startApp('Home', { Home: 'real' })
  expect([isPremium(), showsTargeted()]).toEqual([true, true])
  // Registers the same member on a second phone, so the next session check here finds that this
  // phone has been replaced.
  await callServer(DeviceSession, { Email: 'ben@example.com', DeviceID: 'another phone' })
  // Home and its layout check at the same time.
  await perform(() => Promise.all([GetDeviceSession(), GetDeviceSession()]))
  // A userId of 0 stands for a guest. The premium colours and the targeted offer must go along
  // with the member.
  expect([userId(), isPremium(), showsTargeted()]).toEqual([0, false, false])
  // Two checks ran side by side, yet the server may be told of the sign-out only once.
  expect(await phone.calls('User_Logout')).toHaveLength(1)
})

test('the next member’s Home is never drawn in the premium colours of the last', async () => {
  await newPhone()
  await signInAs('ben@example.com')
  await startApp('Home', { Home: 'real' })
  expect(isPremium()).toBe(true)
  await goTo('Login')
  await signInAs('ana@example.com')

  // Records each value IsPremium takes, not just the last. A brief true left over from Ben would
  // appear between the two expected entries, and a check at the end would miss it.
  const drawn: unknown[] = []
  // The login screen has no IsPremium, which gives the undefined at the start. The empty object
  // covers a moment without a current screen.
  onTestFinished(autorun(() => drawn.push(Reflect.get(currentScreen()?.instance.part ?? {}, 'IsPremium'))))
  await goTo('Home')
  expect(drawn).toEqual([undefined, false])
})

// Signing in without cards and then going offline makes Home start with nothing to tell premium
// by. Storing the cards later makes Home reload its lists, and that sets IsPremium again.
test('Home turns premium when the cards come late', async () => {
  const phone = await newPhone()
  await signInAs('ben@example.com', { cards: false })
  phone.offline = true
  await startApp('Home', { Home: 'real' })
  expect(isPremium()).toBe(false)
  phone.offline = false
  await perform(refreshOutdatedCards)
  expect(isPremium()).toBe(true)
})

// Both deals have a quantity of 0. Only a time-bound deal is exempt from the sold-out rule, so the
// type alone decides the outcome.
test.each([
  ['with nothing left', Const_FlashDealTypes.EventTriggered, false],
  ['that only its time ends', Const_FlashDealTypes.TimeBound, true],
])('Home offers a flash deal %s: %s', async (_, TYPE, isOffered) => {
  const phone = await newPhone()
  // The flag and the perk must be stored before the app starts. Without either one the deal stays
  // hidden whatever its type, and the first case would pass for the wrong reason.
  await Promise.all([
    LocalAppTutorial.Create({ Description: 'HOME' }),
    LocalFlashDealFlag.Create({ Flag: true }),
    LocalPerks.Create({ PERKS_ID: 7 }),
  ])
  // Leaves a full day, so the countdown cannot end during the test.
  const times = { SERVER_DATE: now(), DATE_END: addDays(now(), 1) }
  const ActiveFlashDeal = { PERKS_ID: 7, HEADLINE: 'Ice cream at ₱9', QTY_LEFT: 0, TYPE, ...times }
  await phone.local('answers', { operation: 'GetFlashDeal', outputs: { Success: true, ActiveFlashDeal } })
  await startApp('Home', { Home: 'real' })
  expect(shown().includes('Ice cream at ₱9')).toBe(isOffered)
})

test('Home reads its carousel again after a sync, and each control has a name of its own', async () => {
  await newPhone()
  await LocalAppTutorial.Create({ Description: 'HOME' })
  // Gives the carousel a row to read before the sync, so that Home has to refresh its images to
  // show the synced ones.
  await LocalImages.Create({ Id: 99, Category: 'home' })
  await startApp('Home', { Home: 'real' })
  await perform(() => TriggerOfflineDataSync('ONBOARDING'))
  const names = [...document.querySelectorAll('.swiper-slide button')].map(slide => slide.getAttribute('aria-label'))
  // The set drops repeated names, so a size of 3 needs three different labels.
  expect(new Set(names).size).toBe(3)
  // An icon must either be hidden from screen readers or carry a label.
  expect(document.querySelectorAll('ion-icon:not([aria-hidden=true], [aria-label])')).toHaveLength(0)
})
