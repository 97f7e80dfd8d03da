// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, letTimePass, perform, popupText, settled, shown, startApp, tap } from '@tests/harness/screen'
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { notificationOpened } from '@/device/push'
import { device } from '@/device/simulated/device'
import { text } from '@/model/fields'
import { DeviceSession } from '@/model/operations/signin'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { callServer } from '@/runtime/server'
import { view } from '@/runtime/view'
import { LocalSetting } from '@/store/tables'
import { syncSettled, TriggerOfflineDataSync } from '@/sync/runner'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import SetTimeout from '@/ui/shell/listeners/SetTimeout.view'
import MenuIcon from '@/ui/shell/menus/MenuIcon.view'
import Baseframe_Layout from './Baseframe_Layout.view'

let phone: LocalServer
let heard: string[]

/** Two screens in the main layout, one with an idle timer on a single container, and one without a layout. */
class Home extends Screen('MainFlow', 'Home', {}, { guests: true }) {
  Hear(...what: unknown[]) {
    heard.push(what.join(' '))
  }
}
class BlockCard extends Screen('AccountPage', 'BlockCard', {}, { guests: true }) {
  override OnInitialize() {
    this.popup.confirm('Save it?', () => new Promise(() => {}), { onClose: () => heard.push('cancelled') })
  }
}
class Coupons extends Screen('CouponsOffers', 'Coupons', { Category: text() }, { guests: true, linkInputs: ['Category'] }) {}
const draws = {
  Home: view(Home, ({ Hear }) => (
    <Baseframe_Layout
      OnNetworkChanged={() => Hear('network')}
      OnSyncStart={unit => Hear('start', unit)}
      OnSyncComplete={unit => Hear('complete', unit)}
      bottom={<AndroidBackButton_Press onBackKeyDown_Event={() => Hear('back')} />}
    >
      at Home
    </Baseframe_Layout>
  )),
  Coupons: view(Coupons, ({ Category }) => (
    <Baseframe_Layout headerLeft={<MenuIcon />} title="Coupons" bottom={<AndroidBackButton_Press IsDefault />}>
      at Coupons {Category}
    </Baseframe_Layout>
  )),
  BlockCard: view(BlockCard, () => <Baseframe_Layout bottom={<AndroidBackButton_Press IsDefault />}>at BlockCard</Baseframe_Layout>),
  UpdateOptions: view(Screen('Profile', 'UpdateOptions', {}, { guests: true }), () => (
    <>
      <p id="options">at UpdateOptions</p>
      <header>Options</header>
      <SetTimeout MainContainerID="options" />
    </>
  )),
  Login: view(Screen('MainFlow', 'Login', {}, { guests: true }), () => <p>at Login</p>),
}

const minutes = (count: number) => letTimePass(count * 60_000)
const touch = (selector = '#app') =>
  act(async () => document.querySelector(selector)?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true })))
const signOuts = async () => (await phone.calls('User_Logout')).length

beforeEach(async () => {
  heard = []
  phone = await newPhone()
  await signInAs('ana@example.com')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await startApp('Home', draws)
})

test('a member is signed out once, 15 minutes after the last touch, whatever screens came between', async () => {
  await minutes(14)
  await touch()
  await minutes(14)
  await goTo('Coupons')
  await goTo('Home')
  await minutes(14)
  expect(userId()).not.toBe(0)
  await minutes(2)
  expect(shown()).toBe('at Login')
  await minutes(60)
  expect([userId(), await signOuts()]).toEqual([0, 1])
})

test('without a connection the member stays, and the next touch starts the time anew', async () => {
  phone.offline = true
  await minutes(16)
  expect(shown()).toContain('at Home')
  expect(userId()).not.toBe(0)
  phone.offline = false
  await touch()
  await minutes(16)
  expect(shown()).toBe('at Login')
})

test('one part of a screen can keep it awake, for five minutes, and for as long as it is shown', async () => {
  await goTo('UpdateOptions')
  await minutes(4)
  await touch('#options')
  await minutes(4)
  await touch('header')
  expect(userId()).not.toBe(0)
  await goTo('Coupons')
  await minutes(14)
  expect(shown()).toContain('at Coupons')
  await goTo('UpdateOptions')
  await minutes(4)
  await touch('header')
  await minutes(2)
  expect(shown()).toBe('at Login')
})

test('each screen in the frame asks whether this phone still holds the session; when not, its member is signed out there', async () => {
  await callServer(DeviceSession, { Email: 'ana@example.com', DeviceID: 'another phone' })
  await goTo('Coupons')
  expect(userId()).toBe(0)
  expect(shown()).toContain('at Coupons')
})

test('the screen hears of network and sync, and only the shown one of the back key', async () => {
  vi.useRealTimers()
  device.online = false
  TriggerOfflineDataSync('MALL_BRANCHES')
  await syncSettled()
  device.back()
  expect(heard).toEqual(['network', 'start MALL_BRANCHES', 'complete MALL_BRANCHES', 'back'])
  device.online = true
  await goTo('Coupons')
  heard = []
  device.back()
  await settled()
  expect(shown()).toContain('at Home')
  expect(heard).toEqual([])
})

test('the back key presses the first button of a message, also of one that opens with its screen, but not while its answer is worked on', async () => {
  vi.useRealTimers()
  await goTo('BlockCard')
  await tap('YES')
  await perform(device.back)
  expect([popupText(), heard]).toEqual(['Save it?', []])
  await goTo('BlockCard')
  await perform(device.back)
  expect([popupText(), heard]).toEqual([undefined, ['cancelled']])
  expect(shown()).toContain('at BlockCard')
})

test.each([
  ['/RiROZAd2/Coupons?Category=food', 'at Coupons food'],
  ['tavo://RiROZAd2/Coupons', 'at Coupons'],
  ['', 'at Home'],
  ['/RiROZAd2/constructor', 'at Home'],
  ['https://example.com/RiROZAd2/Coupons', 'at Home'],
  ['javascript://RiROZAd2/%0aalert(1)', 'at Home'],
])('a notification with the address "%s" leads to: %s', async (address, expected) => {
  await perform(() => notificationOpened({ notification: { payload: { launchURL: address } } }))
  expect(shown()).toContain(expected)
})

test('a phone whose notifications are switched off opens nothing', async () => {
  await LocalSetting.Create({ EnablePushNotifications: false })
  await goTo('Home')
  await perform(() => notificationOpened({ notification: { payload: { launchURL: '/RiROZAd2/Coupons' } } }))
  expect(shown()).toContain('at Home')
})
