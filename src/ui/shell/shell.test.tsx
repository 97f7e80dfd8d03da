// @vitest-environment happy-dom
import { act, type ReactNode } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { PASSWORD } from '../../../server/sample/accounts'
import { type LocalServer, newPhone } from '../../../tests/local'
import { UpdateLocalUserCardStorage } from '../../core/cards'
import { text } from '../../model/fields'
import { DoLogin } from '../../model/operations/member'
import { App } from '../../runtime/App'
import { openScreen, startNavigation } from '../../runtime/navigation'
import { Screen } from '../../runtime/part'
import { callServer } from '../../runtime/server'
import { settings } from '../../runtime/settings'
import { view } from '../../runtime/view'
import { LocalFormInputTempo, LocalUserCards } from '../../store/tables'
import AccountActions from './AccountActions.view'
import BottomMenu4Column from './BottomMenu4Column.view'
import PullupPrompt from './PullupPrompt.view'
import TermsCondition from './TermsCondition.view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

let phone: LocalServer
let root: Root

/** Puts widgets on a screen; every other screen shows its name, and the virtual card what it was given. */
async function show(content: (host: { Flag: boolean; Heard: number }) => ReactNode): Promise<void> {
  class Host extends Screen('Test', 'Host') {
    Flag = false
    Heard = 0
  }
  class VCscreen extends Screen('Test', 'VCscreen', {
    Link: text(),
    tavocardno: text(),
    tavocardtype: text(),
    tavocardexpirydate: text(),
  }) {}
  const entry = (draw: unknown) => ({ load: async () => ({ default: draw }) })
  const plain = (name: string) => [name, entry(view(Screen('Test', name), () => <p>at {name}</p>))]
  const others = ['Login', 'Home', 'PerksHomepage', 'Coupons', 'CardDetails', 'UnverifiedHome'].map(plain)
  const card = view(VCscreen, ({ Link, tavocardno, tavocardtype, tavocardexpirydate }) => (
    <p>{`card ${tavocardno} ${tavocardtype} ${tavocardexpirydate} ${Link === '' ? 'without' : 'with'} code`}</p>
  ))
  await startNavigation({ ...Object.fromEntries(others), Host: entry(view(Host, content)), VCscreen: entry(card) }, 'Host')
  root = createRoot(document.getElementById('app') as HTMLElement)
  await act(async () => root.render(<App />))
  await settled()
}

const settled = (milliseconds = 50) => act(() => new Promise(resolve => setTimeout(resolve, milliseconds)))
const shown = () => document.body.textContent
const button = (name: string) =>
  [...document.querySelectorAll('button')].find(
    element => (element.getAttribute('aria-label') ?? element.textContent) === name,
  ) as HTMLButtonElement

async function tap(name: string): Promise<void> {
  await act(async () => button(name).click())
  await settled()
}

async function signIn(Email: string): Promise<void> {
  await callServer(DoLogin, { Email, Password: PASSWORD })
  await UpdateLocalUserCardStorage(Email)
}

beforeEach(async () => {
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', '/')
  phone = await newPhone()
})
afterEach(() => act(async () => root.unmount()))

test('the tab bar marks its own tab, and the Account tab leads guests and members to different screens', async () => {
  await show(() => <BottomMenu4Column ActivePage="PERKS" />)
  expect([...document.querySelectorAll('[aria-current]')].map(tab => tab.textContent)).toEqual(['Perks'])
  await tap('Account')
  expect(shown()).toContain('at UnverifiedHome')
  await act(() => signIn('ana@example.com'))
  await act(() => openScreen('Host' as never))
  await tap('Account')
  expect(shown()).toContain('at CardDetails')
})

test('the guest prompt follows its host, and is back only after the host has taken its wish back', async () => {
  await show(host => (
    <>
      <button type="button" onClick={() => Object.assign(host, { Flag: true })}>
        Save
      </button>
      <PullupPrompt isShow={host.Flag} OnClosePullupEvent={() => Object.assign(host, { Flag: false })} />
    </>
  ))
  for (let time = 0; time < 2; time++) {
    expect(shown()).not.toContain('Unlock exclusive features')
    await tap('Save')
    expect(shown()).toContain('Unlock exclusive features')
    await tap('Close')
  }
  await tap('Save')
  await tap('LOGIN TO YOUR ACCOUNT')
  expect(shown()).toBe('at Login')
})

test('the agreement starts from the stored one, tells its host of each change once and stores nothing', async () => {
  await LocalFormInputTempo.Create({ Id: 1, TermsAgreement: true })
  await show(host => (
    <>
      <TermsCondition TriggerPopup={() => Object.assign(host, { Heard: host.Heard + 1 })} />
      <p>heard {host.Heard}</p>
    </>
  ))
  const box = () => document.querySelector('input') as HTMLInputElement
  expect(box().checked).toBe(true)
  await act(async () => box().click())
  expect(box().checked).toBe(false)
  expect(shown()).toContain('heard 1')
  expect((await LocalFormInputTempo.first())?.TermsAgreement).toBe(true)
})

test('signing out without a connection leaves everything as it is; with one it leads to the sign-in', async () => {
  await signIn('ana@example.com')
  await show(() => <AccountActions />)
  phone.offline = true
  await tap('Logout')
  expect(shown()).toContain('Please check your internet connection.')
  expect(await LocalUserCards.count()).toBe(1)
  phone.offline = false
  await tap('Logout')
  expect(shown()).toContain('at Login')
  expect(await LocalUserCards.count()).toBe(0)
})

test('the card opens at the till with its code, and without it when the server is slow or out of reach', async () => {
  await signIn('ana@example.com')
  const [card] = await LocalUserCards.rows()
  await show(() => <AccountActions />)
  const again = () => act(() => openScreen('Host' as never))
  const facts = `card ${card?.CardNumber} 001 ${card?.CardExpiry.slice(0, 2)}${card?.CardExpiry.slice(6)}`
  await tap('Virtual Card')
  expect(shown()).toContain(`${facts} with code`)

  await again()
  settings.tillPatience = 20
  await phone.local('answers', { operation: 'SecurityKey', delay: 300 })
  await tap('Virtual Card')
  expect(shown()).toContain(`${facts} without code`)

  await again()
  phone.offline = true
  await tap('Virtual Card')
  expect(shown()).toContain(`${facts} without code`)
})
