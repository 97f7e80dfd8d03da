// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { perform, shown, startApp, tap } from '@tests/harness/screen'
import { act, type ReactNode } from 'react'
import { beforeEach, expect, test } from 'vitest'
import { groupedCardNumber } from '@/core/cardFormat'
import { text } from '@/model/fields'
import type { LocalUserCardsRec, LocalUserInfoRec } from '@/model/local'
import { DONE } from '@/model/memberService'
import { dismissFeedback } from '@/runtime/feedback'
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '@/store/tables'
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

const ben = accounts[1]
const [REGULAR, PREMIUM, EXPIRED, BLOCKED] = ben.cards.map(({ number }) => number) as [string, string, string, string]

let phone: LocalServer
let cards: LocalUserCardsRec[]
/** The events that the host has received, with their values. */
let heard: unknown[][]
const hear =
  (...event: string[]) =>
  async (...values: unknown[]) =>
    void heard.push([...event, ...values])

class Host extends Screen('Test', 'Host', {}, { guests: true }) {
  Cards: readonly LocalUserCardsRec[] = []
  Flag = false
}

async function show(content: (host: Host) => ReactNode): Promise<void> {
  const step = (name: string) =>
    view(Screen('Test', name, { CardNumber: text(), CardNoToBlock: text(), CardName: text() }), it => (
      <p>{`${name} ${it.CardNumber}${it.CardNoToBlock} ${it.CardName}`}</p>
    ))
  await startApp('Host', {
    Host: view(Host, content),
    OneTimePassword: step('OneTimePassword'),
    AccountSecurityQuestions: step('AccountSecurityQuestions'),
  })
}

beforeEach(async () => {
  heard = []
  phone = await newPhone()
  await signInAs(ben.email, { PrimaryCard: PREMIUM })
  cards = await LocalUserCards.rows({ order: 'CardNumber' })
})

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
  await tap(groupedCardNumber(EXPIRED))
  expect(heard.at(-1)).toEqual(['changed', EXPIRED, EXPIRED])
  expect(await LocalUserInfo.first()).toEqual({ ...member, PrimaryCard: EXPIRED })
  expect(shown()).not.toContain(groupedCardNumber(BLOCKED))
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
  await tap(`Remove card ${groupedCardNumber(REGULAR)}`)
  expect(shown()).toBe(step)
  expect(heard).toEqual(events)
})

test('a removal that cannot begin says why, and the member stays', async () => {
  const member = await LocalUserInfo.first()
  await show(() => <CardTitle OnRemoveCardEvent={hear('remove')} />)
  await tap('My cards')
  // Without questions, the member gets a code too.
  await phone.local('answers', { operation: 'SecurityQuestionRandom', outputs: { Response: { MessageCode: DONE } } })
  await phone.local('answers', { operation: 'OTPGen', outputs: { Response: { MessageCode: 'TAVOAPI-1' } }, times: 2 })
  for (const SecPreference of ['1', '2']) {
    await LocalUserInfo.Update({ ...(member as LocalUserInfoRec), SecPreference })
    dismissFeedback()
    await tap(`Remove card ${groupedCardNumber(REGULAR)}`)
    expect(shown()).toContain('An Error occured when generating OTP. Please try again.')
  }
  phone.offline = true
  await tap(`Remove card ${groupedCardNumber(REGULAR)}`)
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
  const first = groupedCardNumber(cards[0]?.CardNumber ?? '')
  expect(shown()).toContain(first)
  await tap(first)
  await tap(groupedCardNumber(BLOCKED))
  expect(heard).toEqual([['toggled'], ['changed', ...facts(BLOCKED).slice(0, 8)]])
  await pass([])
  expect(shown()).toContain(groupedCardNumber(BLOCKED))
  await pass(cards.slice(0, 1))
  expect(shown()).toContain(first)
})

test('a perk is redeemed with a card in use, also by who has signed out; the choice outlasts opening the list', async () => {
  setUserId(0)
  await LocalLastLoggedInCards.Create({ ...cards[0], Id: '3', CardNumber: '3', CardType: '3' })
  const blocked = await LocalLastLoggedInCards.first({ where: { CardNumber: BLOCKED } })
  await LocalLastLoggedInCards.CreateOrUpdate({ ...blocked, CardType: '2', CardExpiry: '12/31/2099' })
  let host = {} as Host
  await show(it => {
    host = it
    return <PerksCardList IsPrestige={it.Flag} OnChangeCardItemEvent={hear('changed')} />
  })
  await tap(groupedCardNumber(PREMIUM))
  const listed = [...document.querySelectorAll('li [class*=cardNumber]')].map(({ textContent }) => textContent)
  expect(listed[0]).toBe(groupedCardNumber(PREMIUM))
  expect(listed).toHaveLength(4)
  await tap(groupedCardNumber(BLOCKED))
  await tap(groupedCardNumber(EXPIRED))
  expect(heard).toEqual([])
  await tap(groupedCardNumber(REGULAR))
  const [, , expiry] = facts(REGULAR) as string[]
  expect(heard).toEqual([['changed', REGULAR, 1, `${expiry?.slice(6)}-${expiry?.slice(0, 2)}-${expiry?.slice(3, 5)}`, 1]])
  await tap(groupedCardNumber(REGULAR))
  expect(document.querySelector('[aria-expanded]')?.textContent).toContain(groupedCardNumber(REGULAR))
  await perform(() => Object.assign(host, { Flag: true }))
  expect(shown()).toContain(groupedCardNumber(PREMIUM))
  expect(shown()).not.toContain(groupedCardNumber(REGULAR))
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
  expect([...document.querySelectorAll('ion-toggle')].filter(toggle => toggle.checked)).toHaveLength(on.length)
})

test('the host of the change hears all cards that are on, in the order in which they were switched on', async () => {
  await LocalUserCards.Create({ ...cards[0], Id: BANK, CardNumber: BANK, CardStatus: '1' })
  await show(() => <CardList Event1={hear()} />)
  for (const number of [REGULAR, BLOCKED, BANK, REGULAR, PREMIUM, BANK]) await tap(groupedCardNumber(number))
  const texts = [[PREMIUM], [PREMIUM, REGULAR], [PREMIUM, REGULAR, BANK], [PREMIUM, BANK], [BANK], []]
  expect(heard).toEqual(texts.map(on => [on.join(';'), false]))
})

test('ALL switches what is not yet so, and the single switches rest while it is on', async () => {
  await show(() => <CardListUpdateInfoDownload Event1={hear()} />)
  await tap(groupedCardNumber(PREMIUM))
  await tap('ALL')
  await tap(groupedCardNumber(PREMIUM))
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
  expect(heard).toEqual([[groupedCardNumber(PREMIUM), 'BEN S CRUZ', '5,380.25', '2', 4]])
  heard = []
  await LocalUserCards.DeleteAll()
  await show(() => <CardInfo Event1={hear()} />)
  expect(heard).toEqual([])
})
