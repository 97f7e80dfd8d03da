// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, letTimePass, perform, screenInputs, screenName, shown, startApp, tap } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { SecurityKey } from '@/model/operations/member'
import { currentScreen, goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { LocalUserCards } from '@/store/tables'

const [, ben] = accounts
let phone: LocalServer

beforeEach(async () => {
  phone = await newPhone()
  await signInAs(ben.email)
  await startApp('CardDetails', { CardDetails: 'real', VCscreen: 'real' })
  await tap('Got it')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
})

const tapCard = () => tap('Double tap the card')
const turn = () => tapCard().then(tapCard)
const side = () => document.querySelector('button span[aria-hidden=false]')?.textContent
const CARD_SIDE = /5888010020262015[A-Z]{3,4} 20\d\dBEN S CRUZ/
const QR_SIDE = 'Present this QR code'

test('every second tap turns the card, and after the server’s time it opens afresh with the same code', async () => {
  await phone.local('answers', { operation: 'VirtualTimeout', outputs: { SetTimeout: 7000 } })
  await tap('Virtual Card')
  await tapCard()
  await letTimePass(60_000)
  expect(side()).toMatch(CARD_SIDE)
  await tapCard()
  await letTimePass(6999)
  expect(side()).toContain(QR_SIDE)
  await letTimePass(1)
  expect(side()).toMatch(CARD_SIDE)
  expect(screenInputs()).toMatchObject({ Link: expect.stringMatching(/.{20}/), tavocardtype: '001' })
  expect(await phone.calls('SecurityKey')).toHaveLength(1)
  await perform(goBack)
  expect(screenName()).toBe('CardDetails')
})

test('the timer of an earlier turn does not take the code away', async () => {
  await tap('Virtual Card')
  const opened = currentScreen()?.id
  await turn()
  const late = phone.hold('VirtualTimeout')
  await turn()
  phone.offline = true
  await turn()
  await letTimePass(120_000)
  expect([side(), currentScreen()?.id]).toEqual([expect.stringContaining(QR_SIDE), opened])
  await perform(late.release)
  await letTimePass(5000)
  expect(side()).toContain(QR_SIDE)
})

test('without a connection the card shows, and its code follows when the line is back', async () => {
  phone.offline = true
  await tap('Virtual Card')
  expect(side()).toMatch(CARD_SIDE)
  await turn()
  expect(side()).toContain('Please check your internet connection.')
  phone.offline = false
  await letTimePass(settings.cardCodeTimeout)
  expect(side()).toContain(QR_SIDE)
  await letTimePass(30_000)
  expect(side()).toMatch(CARD_SIDE)
})

test('a slow answer counts, even after the screen has asked again', async () => {
  const slow = phone.hold('SecurityKey')
  await tap('Virtual Card')
  await turn()
  expect(side()).toContain('Getting your QR code')
  for (let again = 0; again < 5; again++) {
    phone.hold('SecurityKey')
    await letTimePass(settings.cardCodeTimeout)
  }
  await perform(slow.release)
  expect(side()).toContain(QR_SIDE)
})

test('another card gets its own code, never the late one of the card before', async () => {
  const first = phone.hold('SecurityKey')
  await tap('Virtual Card')
  await tap('5888 0100 2026 2015')
  phone.hold('SecurityKey')
  await tap('5888 0001 2026 2021')
  await perform(first.release)
  expect(side()).toMatch(/Orla Vadidevi5888000120262021/)
  await turn()
  expect(shown()).not.toContain(QR_SIDE)
  await letTimePass(settings.cardCodeTimeout)
  const { SecurityKey_Result } = await callServer(SecurityKey, { ...SecurityKey.inputs(), CardNoParam: '5888000120262021' })
  expect(currentScreen()?.instance.part).toMatchObject({ Link: SecurityKey_Result })
})

test('for a blocked card the server is not asked, and the QR side says why it is empty', async () => {
  await tap('Virtual Card')
  await tap('5888 0100 2026 2015')
  const asked = await phone.calls('SecurityKey')
  await tap('5888 0100 2026 2047')
  await turn()
  await letTimePass(settings.cardCodeTimeout)
  expect([side(), await phone.calls('SecurityKey')]).toEqual([expect.stringContaining('This card is blocked'), asked])
})

test('going back does not show a card that has left the account', async () => {
  await tap('Virtual Card')
  await goTo('CardDetails')
  await LocalUserCards.Delete('5888010020262015')
  await perform(goBack)
  expect(side()).toMatch(/Orla Vadidevi5888000120262021/)
})
