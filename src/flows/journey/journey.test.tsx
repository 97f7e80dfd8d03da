// @vitest-environment happy-dom

import type { LocalServer } from '@tests/harness/phone'
import { newPhone, signInAs } from '@tests/harness/phone'
import { control, goTo, input, perform, popupText, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test } from 'vitest'
import { groupedCardNumber } from '@/core/cardFormat'
import { UpdateLocalUserCardStorage } from '@/core/cards'
import { device } from '@/device/simulated/device'
import {
  GetMilestones,
  GetRedemptionInfo,
  GetStampHistoryByCardnum,
  MilestoneRec,
  RedeemPromo,
  RedeemPromoRec,
} from '@/model/operations/journey'
import { openAddress } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LocalSessionJourney, LocalUserCards } from '@/store/tables'
import { milestoneMessage } from './milestoneMessages'
import { journeyDetailsOf } from './milestones'
import { Func_FilterRedeemedCards, Func_GetRedeemedCards } from './redeemedCards'
import { screens } from './screens'

/** Ben's regular card is half way in promotion 1. His premium card has completed 1 and redeemed 2. */
const REGULAR = '5888010020262015'
const PREMIUM = '5888000120262021'

let phone: LocalServer
// Each test starts on a phone of its own, with Ben signed in and the app at Home. Tests that need
// a guest or another member change this themselves.
beforeEach(async () => {
  phone = await newPhone()
  await signInAs('ben@example.com')
  await startApp('Home', screens)
})

async function pick(card: string) {
  // The picker has to be unfolded first, because the cards are tapped by their grouped numbers in
  // its list.
  await perform(() => document.querySelector<HTMLElement>('[aria-expanded=false]')?.click())
  await tap(groupedCardNumber(card))
}

/** The complete card is not the first in the list. */
async function openCompleteCard() {
  await goTo('TavoCircle', { PromoID: 1 })
  // This OK closes the greeting of the regular card, which is selected first. The premium card
  // brings a greeting of its own, hence the second OK below.
  await tap('OK')
  await pick(PREMIUM)
  await tap('OK')
  // This opens the banner, so the caller's next tap on Redeem is the one that sends the request.
  await tap('Claim your miles')
}

// The columns are stamps, stops, the promotion's last month and day, and words from the greeting.
// The row with 7 of 6 checks that surplus stamps still count as complete, and the last row that
// November has no greeting for the third of six stops.
test.each([
  [0, 6, '10-31', undefined],
  [1, 6, '10-31', 'You need 5 more'],
  [2, 6, '10-31', 'TAVO’n Good Job!'],
  [3, 6, '01-31', '3 more stops until January 31'],
  [4, 6, '10-31', 'your 4th stop'],
  [5, 6, '10-31', 'until October 31.\r\nDon’t miss'],
  [5, 6, '', 'The Orla Store.\r\nDon’t miss'],
  [7, 6, '10-31', 'Ready, Set, Fly!'],
  [2, 4, '11-30', 'Keep going!'],
  [3, 4, '11-30', 'until November 30'],
  [3, 6, '11-30', undefined],
])('stop %i of %i, ending %s, is greeted with %j', (NO_OF_STAMP, MAX_STAMPS, end, words) => {
  // The end '10-31' becomes '2027-10-31', while an empty end stays empty and stands for a
  // promotion without a last day.
  const greeting = milestoneMessage(journeyDetailsOf(MilestoneRec({ NO_OF_STAMP, MAX_STAMPS, PROMO_END_DATE: end && `2027-${end}` })))
  // If no words are expected, the && hands on undefined, and then the greeting itself has to be
  // missing.
  expect(greeting?.text).toEqual(words && expect.stringContaining(words))
})

test('the journeys appear when the cards arrive after the screen', async () => {
  // With the table emptied, the screen opens without cards. The later update of the table must
  // then start the fetches by itself.
  await LocalUserCards.DeleteAll()
  await goTo('StampsList')
  expect(shown()).not.toContain('Skyline Dash')
  await perform(() => UpdateLocalUserCardStorage('ben@example.com'))
  expect(shown()).toContain('Skyline Dash')
})

test('the way back from the history leads to the picked card, which gets one text message', async () => {
  await goTo('StampsList')
  await tap('Skyline Dash')
  expect(popupText()).toContain('halfway')
  await tap('OK')
  // A text message that fails must disturb neither the greeting nor the way to the history. Each
  // return from there loads the complete card and asks for the message again, yet the outbox must
  // end with exactly one.
  await phone.failCall('SendJourneySMS')
  await pick(PREMIUM)
  // Two rounds show that the way back finds the premium card repeatedly and not just the first
  // time; its greeting is the proof.
  for (const _ of [1, 2]) {
    await tap('OK')
    await tap('Track your journey')
    // Each purchase row shows one peso sign, so six signs are the six purchases of the complete
    // card.
    expect(shown().match(/₱/g)).toHaveLength(6)
    await tap('Back')
    expect(popupText()).toContain('Ready, Set, Fly!')
  }
  expect(await phone.outbox()).toMatchObject([{ to: '+639175550102', text: expect.stringMatching(/until November 30, \d{4} to redeem/) }])
})

test('a complete journey without dates shows none, and promises none in a text message', async () => {
  const ResponseData = { TITLE: 'Skyline Dash', NO_OF_STAMP: 6, MAX_STAMPS: 6 }
  await phone.local('answers', { operation: 'GetMilestones', outputs: { Response: { ResponseCode: 101, ResponseData } } })
  await goTo('TavoCircle', { PromoID: 1 })
  expect(popupText()).toContain('Ready, Set, Fly!')
  expect(shown()).not.toMatch(/1900|Redeem until/)
  expect(await phone.calls('SendJourneySMS')).toEqual([])
})

test('a late answer for the card picked before changes and sends nothing', async () => {
  await goTo('TavoCircle', { PromoID: 1 })
  await tap('OK')
  // The answers are held back while two cards are picked in turn, so the one for the premium card
  // comes when the regular card is selected again.
  const slow = phone.hold('GetMilestones')
  await pick(PREMIUM)
  expect(shown()).not.toContain('Track your journey')
  await pick(REGULAR)
  await perform(slow.release)
  expect(popupText()).toContain('halfway')
  expect(shown()).not.toContain('Claim your miles')
  // A late premium answer that was let through would have sent a text message and put the premium
  // card into the session row.
  expect([await phone.outbox(), await LocalSessionJourney.rows()]).toMatchObject([[], [{ SelectedCard: REGULAR }]])
})

test('a redemption whose answer is lost is not shown as done, and gives its code at the next try', async () => {
  await openCompleteCard()
  // The request reaches the server and only its answer is lost, so the reward is redeemed there
  // while the app cannot know it.
  phone.loseAnswer('RedeemPromo')
  await tap('Redeem')
  expect(popupText()).toContain('we could not confirm')
  expect(shown()).not.toContain('REDEEMED')
  // The code is read straight from the server before the second try, to compare it with the one
  // that the app shows later.
  const [stored] = (await callServer(GetRedemptionInfo, { Request: { Cardnumber: PREMIUM, PromoId: '1' } })).Response.ResponseData
  await tap('Okay')
  await tap('Redeem')
  // The repeated request must bring the code of the first redemption and not make another.
  expect(document.querySelector('output')?.textContent).toBe(stored?.RedemptionCode)
  await tap('Done')
  expect(shown()).toContain('REDEEMED')
  // Even when it is asked for by number, a card that has redeemed the promotion must not come back
  // into the picker.
  await goTo('TavoCircle', { PromoID: 1, SetSelectedCard: PREMIUM })
  expect(shown()).not.toContain(groupedCardNumber(PREMIUM))
})

test('cards that have redeemed a promotion are told from those that have not', async () => {
  const mine = ['1', '2', '3'].map(CardNumber => ({ CardNumber }))
  // Card 9 is not one of the member's, so it may appear in neither result. Card 2 is in both lists
  // and is the one that counts as redeemed.
  const ResponseData = [{ Cardnumber: '9' }, { Cardnumber: '2' }]
  // The answer is served twice, once for each of the two functions below.
  await phone.local('answers', { operation: 'GetRedeemedCardsByCardnum', outputs: { Response: { ResponseData } }, times: 2 })
  expect(await Func_GetRedeemedCards(mine, '7')).toEqual([mine[1]])
  expect(await Func_FilterRedeemedCards(mine, '7')).toEqual([mine[0], mine[2]])
})

test('a reward cannot be redeemed after its last day', async () => {
  await openCompleteCard()
  // The clock moves on by 400 days of 86,400 seconds while the banner is already open. The button
  // is therefore still there, and the refusal has to come from the server.
  await phone.local('clock', { seconds: 400 * 86_400 })
  await tap('Redeem')
  expect(popupText()).toBe('Redeem Unsuccesful.\nPlease try again.')
  await tap('Okay')
  expect(shown()).not.toContain('REDEEMED')
})

test('the server serves only the cards of the member, and only a complete one gets a code', async () => {
  const redeem = async (CardNumber: string) =>
    (await callServer(RedeemPromo, { Request: RedeemPromoRec({ CardNumber, PromoId: '1' }) })).Response.ResponseCode
  const answers = [await redeem(REGULAR)]
  // The regular card starts with 3 of 6 stamps and gains one in each round. It is thus asked at 3,
  // 4, 5 and 6 stamps, and the code '101' may come just at the last.
  for (const _ of [4, 5, 6]) {
    await phone.local('stamps', { card: REGULAR, promo: 1 })
    answers.push(await redeem(REGULAR))
  }
  expect(answers).toEqual(['102', '102', '102', '101'])
  await signInAs('ana@example.com')
  // The requests are wrapped in functions, so each starts in its own turn and its rejection is
  // awaited right away.
  for (const request of [
    () => redeem(PREMIUM),
    () => callServer(GetMilestones, { Request: { CardNumber: PREMIUM, PromoID: '1' } }),
    () => callServer(GetStampHistoryByCardnum, { Cardnumber: PREMIUM, PromoId: '1' }),
  ]) {
    await expect(request()).rejects.toMatchObject({ kind: 'NotYourAccount' })
  }
})

test('a list that could not be fetched does not say that it is empty', async () => {
  // Offline, the list has no rows because there was no answer, which must not be shown as having
  // no promotions.
  phone.offline = true
  await goTo('StampsList')
  expect(shown()).not.toContain('no current ongoing')
  phone.offline = false
  await tap('Try again')
  expect(shown()).toContain('Skyline Dash Express')
})

test('the inquiry about a reward is prefilled, must come from the member, and ends at the list', async () => {
  await goTo('ClaimedJourney', { PromoID: 2 })
  expect(shown()).toMatch(/REDEEMED\d\d\/\d\d\/\d{4} \d+:\d\d [AP]M/)
  await tap('Ask about this reward')
  await perform(() => (control('I agree') as HTMLLabelElement).control?.click())
  await tap('Close')
  // An address other than the signed-in member's must be stopped with a popup, and no inquiry may
  // go out for it.
  await type('Email address', 'other@example.com')
  await tap('Send inquiry')
  expect(popupText()).toContain('Forgot Email Address?')
  await tap('Close')
  // The capital B differs from the address used to sign in. The inquiry sent below with this
  // spelling must be accepted all the same.
  await type('Email address', 'Ben@example.com')
  // Android's back button has to lead from the form to the list of promotions.
  await perform(device.back)
  expect(screenName()).toBe('StampsList')
  await goTo('ClaimedJourney', { PromoID: 2 })
  await tap('Ask about this reward')
  expect(input('Email address').value).toBe('Ben@example.com')
  await perform(() => (control('I agree') as HTMLLabelElement).control?.click())
  await tap('Close')
  await tap('Send inquiry')
  await tap('OK')
  expect(screenName()).toBe('StampsList')
  expect(await phone.outbox()).toMatchObject([
    {
      to: 'feedback@orla.example',
      subject: expect.stringMatching(/^Skyline Dash Express SKY-/),
      text: expect.stringContaining(`3. Card Number - ${PREMIUM}\r\n`),
    },
  ])
})

// None of these addresses may show its own screen. TavoCircle comes without a PromoID, which its
// OnInitialize turns back, and MilestoneHistory ends at the list although the address names both a
// card and a promotion.
test.each([
  'TavoCircle',
  'ClaimedJourney',
  'ContactUsJourney',
  'JourneyTerms?Terms=Free',
  `MilestoneHistory?Cardnumber=${REGULAR}&PromoId=1`,
])('the address %s leads to the list', async address => {
  await perform(() => openAddress(`/RiROZAd2/${address}`))
  expect(screenName()).toBe('StampsList')
})

test('a guest is asked to sign in, and a circle opened by a link asks the server nothing', async () => {
  // This phone replaces the one from beforeEach, because nobody has signed in on it.
  phone = await newPhone()
  await goTo('StampsList')
  expect(shown()).toContain('LOGIN TO YOUR ACCOUNT')
  await perform(() => openAddress('/RiROZAd2/TavoCircle?PromoID=1'))
  expect(shown()).toContain('Sign in to collect stamps')
  // Without a card nothing is selected, so no milestones are requested and no session row is
  // written.
  expect([await phone.calls('GetMilestones'), await LocalSessionJourney.count()]).toEqual([[], 0])
})
