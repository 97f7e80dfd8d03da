// @vitest-environment happy-dom
import { act, type ReactNode } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { accounts, PASSWORD } from '../../../server/sample/accounts'
import { type LocalServer, newPhone } from '../../../tests/local'
import { UpdateLocalUserCardStorage } from '../../core/cards'
import { StoreUserInfo } from '../../core/member'
import { text } from '../../model/fields'
import type { LocalUserCardsRec, LocalUserInfoRec } from '../../model/local'
import { DoLogin } from '../../model/operations/member'
import { App } from '../../runtime/App'
import { setUserId } from '../../runtime/member'
import { startNavigation } from '../../runtime/navigation'
import { Screen } from '../../runtime/part'
import { callServer } from '../../runtime/server'
import { view } from '../../runtime/view'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '../../store/tables'
import CardBlockDetails from './CardBlockDetails.view'
import CardDetail2 from './CardDetail2.view'
import CardInfo from './CardInfo.view'
import CardList from './CardList.view'
import CardListUpdateInfoDownload from './CardListUpdateInfoDownload.view'
import CardTitle from './CardTitle.view'
import CardTitlePlain from './CardTitlePlain.view'
import PerksCardList from './PerksCardList.view'
import UpdateCardDetails from './UpdateCardDetails.view'
import UpdateCardDetailsDownload from './UpdateCardDetailsDownload.view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

const ben = accounts[1]
const [REGULAR, PREMIUM, EXPIRED, BLOCKED] = ben.cards.map(({ number }) => number) as [string, string, string, string]

let phone: LocalServer
let root: Root
let cards: LocalUserCardsRec[]
/** What the host has heard: each event with its values. */
let heard: unknown[][]
const hear =
  (...event: string[]) =>
  async (...values: unknown[]) =>
    void heard.push([...event, ...values])

class Host extends Screen('Test', 'Host') {
  Cards: readonly LocalUserCardsRec[] = []
  Flag = false
}

async function show(content: (host: Host) => ReactNode): Promise<void> {
  const step = (name: string, type = Screen('Test', name, { CardNumber: text(), CardNoToBlock: text(), CardName: text() })) => ({
    load: async () => ({ default: view(type, it => <p>{`${name} ${it.CardNumber}${it.CardNoToBlock} ${it.CardName}`}</p>) }),
  })
  const steps = { OneTimePassword: step('OneTimePassword'), AccountSecurityQuestions: step('AccountSecurityQuestions') }
  await startNavigation({ ...steps, Host: { load: async () => ({ default: view(Host, content) }) } }, 'Host')
  root = createRoot(document.getElementById('app') as HTMLElement)
  await act(async () => root.render(<App />))
  await settled()
}

const settled = () => act(() => new Promise(resolve => setTimeout(resolve, 50)))
const shown = () => document.body.textContent
const grouped = (number: string) => number.replace(/(\d{4})(?!$)/g, '$1 ')

/** Taps what names a text: of several, the last one, which is the one in an open list. */
async function tap(text: string): Promise<void> {
  const controls = [...document.querySelectorAll<HTMLElement>('button, label')]
  const control = controls.findLast(it =>
    it.hasAttribute('aria-label') ? it.getAttribute('aria-label') === text : it.textContent.includes(text),
  )
  await act(async () => control?.click())
  await settled()
}

beforeEach(async () => {
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', '/')
  heard = []
  phone = await newPhone()
  await callServer(DoLogin, { Email: ben.email, Password: PASSWORD })
  await StoreUserInfo({
    Email: ben.email,
    MobileNumber: ben.holder.mobile,
    SecuPreference: '2',
    PrimaryCard: PREMIUM,
    Notification: '01;02',
    PromoPreference: ben.interests,
  })
  await UpdateLocalUserCardStorage(ben.email)
  cards = await LocalUserCards.rows({ order: 'CardNumber' })
})
afterEach(() => act(async () => root.unmount()))

const facts = (number: string) => {
  const card = cards.find(({ CardNumber }) => CardNumber === number) as LocalUserCardsRec
  return [number, card.CardType, card.CardExpiry, card.Earned, card.Spending, card.Balance, ben.email, card.NameOnCard, card.MemberSince]
}

test('the account header begins with the card chosen last, and stores another choice before it tells of it', async () => {
  const member = await LocalUserInfo.first()
  await show(() => (
    <CardTitle
      OnGetUserInfoEvent={hear('member')}
      OnGetUserCardEvent={hear('first')}
      OnChangeCardItemEvent={async number => hear('changed')(number, (await LocalUserInfo.first())?.PrimaryCard)}
    />
  ))
  expect(heard).toEqual([
    ['member', member],
    ['first', ...facts(PREMIUM)],
  ])
  await tap('My cards')
  await tap(grouped(EXPIRED))
  expect(heard.at(-1)).toEqual(['changed', EXPIRED, EXPIRED])
  expect(await LocalUserInfo.first()).toEqual({ ...member, PrimaryCard: EXPIRED })
  expect(shown()).not.toContain(grouped(BLOCKED))
})

test.each([
  ['1', `AccountSecurityQuestions ${REGULAR} BEN S CRUZ`, [['remove', PREMIUM, '2', ben.email]]],
  ['0', `AccountSecurityQuestions ${REGULAR} BEN S CRUZ`, [['remove', PREMIUM, '2', ben.email]]],
  ['2', `OneTimePassword ${REGULAR} BEN S CRUZ`, []],
  ['', `OneTimePassword ${REGULAR} BEN S CRUZ`, []],
])('with security preference "%s", removing a card leads to %s', async (SecPreference, step, events) => {
  const member = await LocalUserInfo.first()
  await LocalUserInfo.Update({ ...(member as LocalUserInfoRec), SecPreference })
  await show(() => <CardTitle OnRemoveCardEvent={hear('remove')} />)
  await tap('My cards')
  await tap(`Remove card ${grouped(REGULAR)}`)
  expect(shown()).toBe(step)
  expect(heard).toEqual(events)
})

test('a removal that cannot begin says why, and the member stays', async () => {
  const member = await LocalUserInfo.first()
  await show(() => <CardTitle OnRemoveCardEvent={hear('remove')} />)
  await tap('My cards')
  const refusals = [
    ['2', 'OTPGen', 'An Error occured when generating OTP. Please try again.'],
    ['1', 'SecurityQuestionRandom', 'No questions today.'],
  ]
  for (const [SecPreference, operation, message] of refusals) {
    await LocalUserInfo.Update({ ...(member as LocalUserInfoRec), SecPreference: SecPreference as string })
    const Response = { MessageCode: 'TAVOAPI-1', MessageText: 'No questions today.' }
    await phone.local('answers', { operation, outputs: { Response } })
    await tap(`Remove card ${grouped(REGULAR)}`)
    expect(shown()).toContain(message)
  }
  phone.offline = true
  await tap(`Remove card ${grouped(REGULAR)}`)
  expect(shown()).toContain('Please check your internet connection.')
  expect(shown()).toContain('Add Another Card')
  expect(heard).toEqual([])
})

test('the plain header shows the first card of each list that its host passes on, and keeps it when there is none', async () => {
  let host = {} as Host
  await show(it => {
    host = it
    return (
      <CardTitlePlain
        LocalUserCards={it.Cards}
        DropDownVisibility={it.Cards.length > 1}
        OnChangeCardItemEvent={hear('changed')}
        OnToggleInfoEvent={hear('toggled')}
      />
    )
  })
  const pass = (given: LocalUserCardsRec[]) => act(async () => Object.assign(host, { Cards: given }))
  await pass(cards)
  const first = grouped(cards[0]?.CardNumber ?? '')
  expect(shown()).toContain(first)
  await tap(first)
  await tap(grouped(BLOCKED))
  expect(heard).toEqual([['toggled'], ['changed', ...facts(BLOCKED).slice(0, 8)]])
  await pass([])
  expect(shown()).toContain(grouped(BLOCKED))
  await pass(cards.slice(0, 1))
  expect(shown()).toContain(first)
})

test('a perk is redeemed with a card in use, also by who has signed out; the choice outlasts opening the list', async () => {
  setUserId(0)
  await LocalLastLoggedInCards.Create({ ...cards[0], Id: '3', CardNumber: '3', CardType: '3' })
  let host = {} as Host
  await show(it => {
    host = it
    return <PerksCardList IsPrestige={it.Flag} OnChangeCardItemEvent={hear('changed')} />
  })
  await tap(grouped(PREMIUM))
  const listed = [...document.querySelectorAll('li .card-number')].map(({ textContent }) => textContent)
  expect(listed[0]).toBe(grouped(PREMIUM))
  expect(listed).toHaveLength(4)
  await tap(grouped(BLOCKED))
  await tap(grouped(EXPIRED))
  expect(heard).toEqual([])
  await tap(grouped(REGULAR))
  const [, , expiry] = facts(REGULAR) as string[]
  expect(heard).toEqual([['changed', REGULAR, 1, `${expiry?.slice(6)}-${expiry?.slice(0, 2)}-${expiry?.slice(3, 5)}`, 1]])
  await tap(grouped(REGULAR))
  expect(document.querySelector('[aria-expanded]')?.textContent).toContain(grouped(REGULAR))
  await act(async () => Object.assign(host, { Flag: true }))
  await settled()
  expect(shown()).toContain(grouped(PREMIUM))
  expect(shown()).not.toContain(grouped(REGULAR))
})

const BANK = '8880512020262051'

test.each([
  ['the card chosen last', '', [PREMIUM]],
  ['the card that the host names', REGULAR, [REGULAR]],
  ['no expired card', EXPIRED, []],
  ["no card of the partner bank's", BANK, []],
])('a change of personal data applies at first to %s', async (_, InCardNo, on) => {
  await LocalUserCards.Create({ ...cards[0], Id: BANK, CardNumber: BANK, CardStatus: '1' })
  await show(() => <CardList InCardNo={InCardNo} Event1={hear()} />)
  expect(heard).toEqual(on.map(number => [number, false]))
  expect([...document.querySelectorAll('input:checked')]).toHaveLength(on.length)
})

test('the host of the change hears all cards that are on, in the order in which they were switched on', async () => {
  await LocalUserCards.Create({ ...cards[0], Id: BANK, CardNumber: BANK, CardStatus: '1' })
  await show(() => <CardList Event1={hear()} />)
  for (const number of [REGULAR, BLOCKED, BANK, REGULAR, PREMIUM, BANK]) await tap(grouped(number))
  const texts = [[PREMIUM], [PREMIUM, REGULAR], [PREMIUM, REGULAR, BANK], [PREMIUM, BANK], [BANK], []]
  expect(heard).toEqual(texts.map(on => [on.join(';'), false]))
})

test('ALL switches what is not yet so, and the single switches rest while it is on', async () => {
  await show(() => <CardListUpdateInfoDownload Event1={hear()} />)
  await tap(grouped(PREMIUM))
  await tap('ALL')
  await tap(grouped(PREMIUM))
  expect(heard[0]).toEqual([PREMIUM, true])
  expect(heard.slice(1).sort()).toEqual([REGULAR, EXPIRED, BLOCKED].map(number => [number, true]))
  heard = []
  await tap('ALL')
  expect(heard.sort()).toEqual([PREMIUM, REGULAR, EXPIRED, BLOCKED].map(number => [number, false]))
})

test('each list of cards to choose from tells its host of the card in its own way', async () => {
  await show(() => (
    <>
      <UpdateCardDetails UpdateCardDetailsEvent={hear('profile')} />
      <CardBlockDetails CardDetails2Event={hear('block')} />
      <CardDetail2 CardDetails2Event={hear('transfer')} />
      <UpdateCardDetailsDownload UpdateCardDetailsEvent={hear('download')} />
    </>
  ))
  const chosen = [...document.querySelectorAll('button')].filter(({ textContent }) => /ALL|2021/.test(textContent))
  await act(async () => {
    for (const control of chosen) control.click()
  })
  expect(heard).toEqual([
    ['profile', 'BEN S CRUZ', PREMIUM, false],
    ['block', 'BEN S CRUZ', PREMIUM, false],
    ['transfer', 'BEN S CRUZ', PREMIUM, '5,380.25', false, '2'],
    ['download', '', 'ALL', false],
    ['download', 'BEN S CRUZ', PREMIUM, false],
  ])
})

test('a transfer begins with the card chosen last; without a card its host hears nothing', async () => {
  await show(() => <CardInfo Event1={hear()} />)
  expect(heard).toEqual([[grouped(PREMIUM), 'BEN S CRUZ', '5,380.25', '2', 4]])
  await act(async () => root.unmount())
  heard = []
  await LocalUserCards.DeleteAll()
  await show(() => <CardInfo Event1={hear()} />)
  expect(heard).toEqual([])
})
