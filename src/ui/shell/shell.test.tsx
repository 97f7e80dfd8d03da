// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, screenName, shown, startApp, tap } from '@tests/harness/screen'
import { act, type ReactNode } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import { LocalFormInputTempo, LocalUserCards } from '@/store/tables'
import AccountActions from './menus/AccountActions.view'
import BottomMenu4Column from './menus/BottomMenu4Column.view'
import PullupPrompt from './popups/PullupPrompt.view'
import TermsCondition from './terms/TermsCondition.view'

let phone: LocalServer

/** Puts widgets on a screen; every other screen shows its name. */
async function show(content: (host: { Flag: boolean; Heard: number }) => ReactNode): Promise<void> {
  class Host extends Screen('Test', 'Host', {}, { guests: true }) {
    Flag = false
    Heard = 0
  }
  await startApp('Host', { Host: view(Host, content) })
}

beforeEach(async () => {
  phone = await newPhone()
})

test('the tab bar marks its own tab, and the Account tab leads guests and members to different screens', async () => {
  await show(() => <BottomMenu4Column ActivePage="PERKS" />)
  expect([...document.querySelectorAll('[aria-current]')].map(tab => tab.textContent)).toEqual(['Perks'])
  await tap('Account')
  expect(shown()).toContain('at UnverifiedHome')
  await act(() => signInAs('ana@example.com'))
  await goTo('Host')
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
  await signInAs('ana@example.com')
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

test('a guest reaches the sign-in without a connection', async () => {
  phone.offline = true
  await startApp('UnverifiedHome', { UnverifiedHome: 'real' })
  await tap('Login')
  expect(screenName()).toBe('Login')
})
