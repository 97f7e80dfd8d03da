// @vitest-environment happy-dom

import { newPhone, signInAs } from '@tests/harness/phone'
import { perform, startApp } from '@tests/harness/screen'
import { expect, test } from 'vitest'
import { refreshOutdatedCards } from '@/core/cards'
import { DeviceSession } from '@/model/operations/signin'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { GetDeviceSession } from '@/session/deviceSession'
import { LocalAppTutorial, LocalImages } from '@/store/tables'
import { Sync_TargettedCoupons } from '@/sync/coupons'
import { TriggerOfflineDataSync } from '@/sync/runner'

const showsCoupons = () => document.querySelector('section li') !== null
const isPremium = () => document.querySelector('header[class*=premium]') !== null

test('nothing of a member stays on Home when another phone has signed them out', async () => {
  const phone = await newPhone()
  await signInAs('ben@example.com', { PromoPreference: '' })
  await LocalAppTutorial.Create({ Description: 'HOME' })
  await Sync_TargettedCoupons()
  await startApp('Home', { Home: 'real' })
  expect([isPremium(), showsCoupons()]).toEqual([true, true])
  await callServer(DeviceSession, { Email: 'ben@example.com', DeviceID: 'another phone' })
  // Home and its layout check at the same time.
  await perform(() => Promise.all([GetDeviceSession(), GetDeviceSession()]))
  expect([userId(), isPremium(), showsCoupons()]).toEqual([0, false, false])
  expect(await phone.calls('User_Logout')).toHaveLength(1)
})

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

test('Home reads its carousel again after a sync, and each control has a name of its own', async () => {
  await newPhone()
  await LocalAppTutorial.Create({ Description: 'HOME' })
  await LocalImages.Create({ Id: 99, Category: 'home' })
  await startApp('Home', { Home: 'real' })
  await perform(() => TriggerOfflineDataSync('ONBOARDING'))
  const names = [...document.querySelectorAll('.swiper-slide button')].map(slide => slide.getAttribute('aria-label'))
  expect(new Set(names).size).toBe(3)
  expect(document.querySelectorAll('ion-icon:not([aria-hidden=true], [aria-label])')).toHaveLength(0)
})
