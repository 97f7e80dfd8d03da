// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PASSWORD } from '../../../server/sample/accounts'
import { type LocalServer, newPhone } from '../../../tests/local'
import { device } from '../../device/bridge'
import { openNotification } from '../../device/push'
import { text } from '../../model/fields'
import { DoLogin } from '../../model/operations/member'
import { DeviceSession } from '../../model/operations/signin'
import { App } from '../../runtime/App'
import { userId } from '../../runtime/member'
import { openScreen, startNavigation } from '../../runtime/navigation'
import { Screen } from '../../runtime/part'
import { callServer } from '../../runtime/server'
import { view } from '../../runtime/view'
import { LocalSetting, LocalUserInfo } from '../../store/tables'
import { syncSettled, TriggerOfflineDataSync } from '../../sync/runner'
import AndroidBackButton_Press from './AndroidBackButton_Press.view'
import Baseframe_Layout from './Baseframe_Layout.view'
import MenuIcon from './MenuIcon.view'
import SetTimeout from './SetTimeout.view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

let phone: LocalServer
let root: Root
let heard: string[]

/** Two screens in the main frame, one that only a part of itself keeps awake, and one without anything. */
class Home extends Screen('MainFlow', 'Home') {
  Hear(...what: unknown[]) {
    heard.push(what.join(' '))
  }
}
class Coupons extends Screen('CouponsOffers', 'Coupons', { Category: text() }) {}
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
  UpdateOptions: view(Screen('Profile', 'UpdateOptions'), () => (
    <>
      <p id="options">at UpdateOptions</p>
      <header>Options</header>
      <SetTimeout MainContainerID="options" />
    </>
  )),
  Login: view(Screen('MainFlow', 'Login'), () => <p>at Login</p>),
}

const settled = () =>
  act(async () => {
    for (let turn = 0; turn < 30; turn++) await new Promise(resolve => setImmediate(resolve))
  })
const shown = () => document.getElementById('app')?.textContent
const open = async (name: string) => {
  await act(() => openScreen(name as never))
  await settled()
}
const minutes = async (count: number) => {
  await act(async () => vi.advanceTimersByTime(count * 60_000))
  await settled()
}
const touch = (selector = '#app') =>
  act(async () => document.querySelector(selector)?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true })))
const signOuts = async () => (await phone.local<{ path: string }[]>('requests')).filter(({ path }) => path === 'ActionUser_Logout').length

beforeEach(async () => {
  heard = []
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', '/')
  phone = await newPhone()
  await callServer(DoLogin, { Email: 'ana@example.com', Password: PASSWORD })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await startNavigation(
    Object.fromEntries(Object.entries(draws).map(([name, draw]) => [name, { load: async () => ({ default: draw }) }])),
    'Home',
  )
  root = createRoot(document.getElementById('app') as HTMLElement)
  await act(async () => root.render(<App />))
  await settled()
})
afterEach(async () => {
  await act(async () => root.unmount())
  vi.useRealTimers()
})

test('a member is signed out once, 15 minutes after the last touch, whatever screens came between', async () => {
  await minutes(14)
  await touch()
  await minutes(14)
  await open('Coupons')
  await open('Home')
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
  await open('UpdateOptions')
  await minutes(4)
  await touch('#options')
  await minutes(4)
  await touch('header')
  expect(userId()).not.toBe(0)
  await open('Coupons')
  await minutes(14)
  expect(shown()).toContain('at Coupons')
  await open('UpdateOptions')
  await minutes(4)
  await touch('header')
  await minutes(2)
  expect(shown()).toBe('at Login')
})

test('each screen in the frame asks whether this phone still holds the session; when not, its member is signed out there', async () => {
  await LocalUserInfo.Create({ Id: userId(), Email: 'ana@example.com' })
  await callServer(DeviceSession, { Email: 'ana@example.com', DeviceID: 'another phone' })
  await open('Coupons')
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
  await open('Coupons')
  heard = []
  device.back()
  await settled()
  expect(shown()).toContain('at Home')
  expect(heard).toEqual([])
})

test.each([
  ['/RiROZAd2/Coupons?Category=food', 'at Coupons food'],
  ['tavo://RiROZAd2/Coupons', 'at Coupons'],
  ['', 'at Home'],
  ['/RiROZAd2/constructor', 'at Home'],
  ['https://example.com/RiROZAd2/Coupons', 'at Home'],
  ['javascript://RiROZAd2/%0aalert(1)', 'at Home'],
])('a notification with the address "%s" leads to: %s', async (address, expected) => {
  await act(async () => openNotification(address))
  await settled()
  expect(shown()).toContain(expected)
})

test('a phone whose notifications are switched off opens nothing', async () => {
  await LocalSetting.Create({ EnablePushNotifications: false })
  await open('Home')
  await act(async () => openNotification('/RiROZAd2/Coupons'))
  await settled()
  expect(shown()).toContain('at Home')
})
