// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { confirmOperation, control, goTo, perform, popupText, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { markCardsOutdated, refreshOutdatedCards, UpdateLocalUserCardStorage } from '@/core/cards'
import { Func_GetServerDateTime, noteServerTime } from '@/core/time'
import { DONE } from '@/model/memberService'
import { ActionPointsTransfer } from '@/model/operations/verification'
import { addDays, now } from '@/runtime/clock'
import { goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LocalUserCards } from '@/store/tables'
import { destinationName, destinationNumber, pointsAmount } from './fields'
import { transferMail } from './transferMail'

const [, ben] = accounts
/**
 * The expected balances rest on 612.40 points on `REGULAR` and 5,380.25 on `PREMIUM` at the start.
 * Moving 1,200.50 from the second to the first leaves 4,179.75 and 1,812.90.
 */
const [REGULAR, PREMIUM, ANAS] = ['5888010020262015', '5888000120262021', '5888010020261017']

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

// Some tests move the clock ten minutes ahead, which would otherwise carry over into the next
// test.
afterEach(() => void vi.useRealTimers())

/**
 * With the default preference, an accepted form leads to `PTOTP`, which several tests use as the
 * sign that nothing stopped the transfer.
 */
async function open(SecuPreference = '2') {
  await signInAs(ben.email, { SecuPreference })
  await startApp('PTScreen', { PTScreen: 'real', PTOTP: 'real', PTSecurityQuestions: 'real', CardDetails: 'real' })
}

/**
 * Only sends the form. Points move later, in `confirmOperation`, so a test can arrange failures
 * between the two.
 */
async function submit(number: string, name: string, amount: string) {
  await type('Card number', number)
  await type('Name on card', name)
  await type('Points to transfer', amount)
  await tap('Transfer points')
}

/** The transfer is made, but neither its answer nor the new balance arrives. */
async function confirmWithoutAnswer() {
  // The confirmation asks for the balance before it transfers, and without that balance nothing is
  // sent. So this first request is held, and the loss of an answer is set up only afterwards, to
  // hit the request that follows the transfer.
  const balanceBefore = phone.hold('AccountDetails')
  phone.loseAnswer('PointsTransfer')
  await confirmOperation(phone)
  phone.loseAnswer('AccountDetails')
  await perform(balanceBefore.release)
}

/**
 * The answer reports success but carries no card data, so it says nothing about a balance.
 */
const listNoCardsOnce = () =>
  phone.local('answers', { operation: 'AccountDetails', outputs: { Response: JSON.stringify({ MessageCode: DONE }) } })

/**
 * Reads the cards stored on the phone, not the server, and gives `undefined` for a card that is
 * not stored.
 */
const balance = async (number: string) => (await LocalUserCards.Get(number))?.Balance

test.each(['1', '2'])('points move once with security preference %s, and one mail confirms it', async preference => {
  await open(preference)
  await tap('Change card')
  await tap('5888 0001 2026 2021')
  // Lower case and a double blank in the name must still match the holder of the card.
  await submit(REGULAR, 'ben s  cruz', '1200.5')
  await confirmOperation(phone)
  expect(popupText()).toContain('transferred 1,200.50 points')
  expect([await balance(PREMIUM), await balance(REGULAR)]).toEqual(['4,179.75', '1,812.90'])
  await tap('OK')
  await goTo('Home')
  await perform(goBack)
  expect([screenName(), popupText()]).toEqual(['PTScreen', undefined])
  // Comparing the whole list also proves that no second mail went out. The mail has the amount as
  // typed, 1200.5, while the popup shows 1,200.50.
  expect((await phone.mails()).map(({ text }) => text)).toEqual([
    expect.stringContaining(
      `Hello, BEN!\n\nYou have successfully transferred 1200.5 points from your Orla Vadidevi Card ${PREMIUM} to Ben ${REGULAR}`,
    ),
  ])
})

// Each entry breaks one rule. 612.41 is a hundredth above the balance, and the card in the last
// row belongs to the member but is blocked.
test.each([
  ['588801002026101', 'ANA L REYES', '5', 'all 16 digits'],
  [REGULAR, 'BEN S CRUZ', '5', 'another card'],
  [ANAS, ' ', '5', 'Please enter the name'],
  [ANAS, 'ANA L REYES', '0.00', 'the number of points'],
  [ANAS, 'ANA L REYES', '612.41', 'only 612.40 points'],
  [ANAS, 'BEN S CRUZ', '5', 'not the name on that card'],
  ['5888010020269999', 'ANA L REYES', '5', 'no card with this number'],
  ['5888010020262047', 'BEN S CRUZ', '5', 'another active card'],
])('to %s, "%s", %s points: "%s", and the form stays', async (number, name, amount, message) => {
  await open()
  await submit(number, name, amount)
  expect(shown()).toContain(message)
  // Blanks are removed before comparing, because the mask groups a complete number in fours.
  expect([...document.querySelectorAll('input')].map(({ value }) => value.replaceAll(' ', ''))).toEqual([
    number,
    name.replaceAll(' ', ''),
    amount,
  ])
  // The refusal must come before a code is requested.
  expect(await phone.calls('OTPGen')).toEqual([])
})

test('points that the card got since its balance was stored can be transferred', async () => {
  await open()
  const card = await LocalUserCards.Get(REGULAR)
  // The stored 1.00 is less than the 100 to transfer, so a check against the stored balance alone
  // would refuse.
  if (card) await LocalUserCards.Update({ ...card, Balance: '1.00' })
  await submit(ANAS, 'ANA L REYES', '100')
  expect(screenName()).toBe('PTOTP')
})

// The new balance may reach the phone before the second try, or the app may start anew. Neither
// may count as the member having read of it.
test.each([
  ['at once', () => {}],
  ['when the phone has fetched the new balance', () => perform(refreshOutdatedCards)],
  ['after a restart', () => startApp('PTScreen', { PTScreen: 'real', PTOTP: 'real' })],
])('who repeats a transfer that was made without its answer, %s, first sees the new balance', async (_, meanwhile) => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  await confirmWithoutAnswer()
  await tap('OK')
  await meanwhile()
  await submit(ANAS, 'ANA L REYES', '100')
  expect(popupText()).toContain('now has 512.40 points.')
  // The second try stopped at the popup, so the server has seen one transfer: 612.40 - 100 =
  // 512.40. After OK the same entries go through, as the member now knows.
  expect(await phone.calls('PointsTransfer')).toHaveLength(1)
  await tap('OK')
  await tap('Transfer points')
  expect(screenName()).toBe('PTOTP')
})

test('who goes back before they can read of the new balance reads of it at the next try', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  await confirmWithoutAnswer()
  await tap('OK')
  // The second try waits for the cards while the member leaves, so the balance arrives with no
  // form to show it. It must stay untold until the next try.
  const cards = phone.hold('AccountDetails')
  await submit(ANAS, 'ANA L REYES', '100')
  await goTo('Home')
  await perform(cards.release)
  await goTo('PTScreen')
  await submit(ANAS, 'ANA L REYES', '100')
  expect(popupText()).toContain('now has 512.40 points.')
})

test('a failed transfer of the whole balance is not called made because the server lists no cards', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '612.40')
  await phone.failCall('PointsTransfer')
  // Holding the transfer lets the balance request before it get a real answer. The empty list set
  // up next then goes to the request after it, where a missing card could pass for the 0.00 that a
  // complete transfer leaves.
  const transfer = phone.hold('PointsTransfer')
  await confirmOperation(phone)
  await listNoCardsOnce()
  await perform(transfer.release)
  expect(popupText()).toContain('we do not know whether the points were transferred')
})

test('a transfer without its answer is not forgotten because the server lists no cards', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  await confirmWithoutAnswer()
  await tap('OK')
  // Only `Date` is faked, so real timers keep running. Ten minutes end the wait for an open
  // transfer, but must not drop it while the server has not shown a balance.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 600_000 })
  await listNoCardsOnce()
  await submit(ANAS, 'ANA L REYES', '100')
  expect(screenName()).toBe('PTScreen')
  await tap('Transfer points')
  expect(popupText()).toContain('now has 512.40 points.')
})

// The open transfer belongs to `PREMIUM`, though the form no longer starts with that card. The
// message therefore names the card: 5,380.25 - 100 = 5,280.25.
test('a transfer without its answer is also told of when the form begins with another card again', async () => {
  await open()
  await tap('Change card')
  await tap('5888 0001 2026 2021')
  await submit(ANAS, 'ANA L REYES', '100')
  await confirmWithoutAnswer()
  await tap('OK')
  await submit(ANAS, 'ANA L REYES', '100')
  expect(popupText()).toContain('Your card 5888 0001 2026 2021 now has 5,280.25 points.')
})

test('points that leave only after an error are seen before the transfer is repeated', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  await phone.local('answers', { operation: 'PointsTransfer', error: { message: 'Still working.' } })
  await confirmOperation(phone)
  await tap('OK')
  // This fetch still finds the old balance, which must not settle the matter: the points leave
  // only with the direct call below.
  await perform(refreshOutdatedCards)
  const transfer = { email: ben.email, ptsrccardnum: REGULAR, ptdestcardnum: ANAS, amounttotrans: '100', encpin: '' }
  await callServer(ActionPointsTransfer, transfer)
  await submit(ANAS, 'ANA L REYES', '100')
  expect(popupText()).toContain('now has 512.40 points.')
})

test.each([0, 2, -2])(
  'no other transfer begins while the server may still make the last one, with a clock that was %s days ahead',
  async days => {
    // The clock is off when the transfer is made and is corrected by `Func_GetServerDateTime`
    // before the next try. The wait must neither end early nor last days longer because of that
    // jump.
    noteServerTime(addDays(now(), days))
    await open()
    await submit(ANAS, 'ANA L REYES', '100')
    await phone.failCall('PointsTransfer')
    await confirmOperation(phone)
    await tap('OK')
    await perform(Func_GetServerDateTime)
    await submit(ANAS, 'ANA L REYES', '50')
    expect(popupText()).toContain('whether your last transfer of 100.00 points to card 5888 0100 2026 1017 was made')
    await tap('OK')
    // The balance has not changed after ten minutes, so the transfer of 50 may begin. The entries
    // are still in the form, and a tap is enough.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 600_000 })
    await tap('Transfer points')
    expect(screenName()).toBe('PTOTP')
  },
)

test('a request that arrives again while the server works on the first one is not called refused', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  // The answer to the repeated request does not tell what became of the first one. The balance
  // does: 512.40 means that the points left once, not twice.
  await phone.repeatCall('PointsTransfer')
  await confirmOperation(phone)
  expect(popupText()).toContain('we do not know whether the points were transferred')
  await tap('OK')
  await submit(ANAS, 'ANA L REYES', '100')
  expect(popupText()).toContain('now has 512.40 points.')
})

test('nothing is transferred without a balance from the server, which alone can show it later', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  // Set up after the form is sent, so that the loss hits the balance request of the confirmation.
  phone.loseAnswer('AccountDetails')
  await confirmOperation(phone)
  expect([popupText(), await phone.calls('PointsTransfer')]).toEqual([expect.stringContaining('no points were transferred'), []])
})

test('cards that were fetched during a transfer are fetched again after it', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '100')
  const transfer = phone.hold('PointsTransfer')
  await confirmOperation(phone)
  // This fetch may have read the balance from before the transfer, so it must not count as the
  // refresh due afterwards. The next fetch fails, which leaves `refreshOutdatedCards` to bring
  // 512.40.
  await perform(() => UpdateLocalUserCardStorage(ben.email))
  await phone.failCall('AccountDetails')
  await perform(transfer.release)
  await perform(refreshOutdatedCards)
  expect(await balance(REGULAR)).toBe('512.40')
})

test('going back from the code keeps the entries, and a blocked card cannot be the source', async () => {
  await open()
  await tap('Change card')
  expect(control('5888 0100 2026 2047')).toHaveProperty('disabled', true)
  await tap('5888 0001 2026 2021')
  await submit(ANAS, 'ANA L REYES', '100')
  await perform(goBack)
  // A tap without typing is enough only if the form kept both the entries and the chosen card.
  await tap('Transfer points')
  await confirmOperation(phone)
  expect([popupText(), await balance(PREMIUM)]).toEqual([expect.stringContaining('transferred 100.00 points'), '5,280.25'])
})

// The limit includes the balance itself: 612.40 passes here, while 612.41 is refused above.
test('the whole balance can be transferred', async () => {
  await open()
  await submit(ANAS, 'ANA L REYES', '612.40')
  await confirmOperation(phone)
  expect([popupText(), await balance(REGULAR)]).toEqual([expect.stringContaining('transferred 612.40 points'), '0.00'])
})

test('a success stays a success when its mail cannot be sent', async () => {
  await open()
  await submit(ANAS, 'Ana L. Reyes', '.5')
  await confirmOperation(phone)
  // The phone goes offline after the transfer and before OK, so only the mail can fail. Trying
  // again must send the mail without another transfer.
  phone.offline = true
  await tap('OK')
  expect(popupText()).toMatch(/transferred 0.50 points.*mail could not be sent/s)
  phone.offline = false
  await tap('Try again')
  expect([popupText(), (await phone.calls('EmailSend')).length]).toEqual([undefined, 1])
})

test.each([false, true])('after a lost answer the account page shows the true balance (first try fails: %s)', async offline => {
  await open()
  await submit(ANAS, 'Ana L Reyes', '112.40')
  await confirmWithoutAnswer()
  expect(popupText()).toContain('Please check your balance')
  // The form is emptied after a lost answer, so a repeat has to be typed in again.
  expect([...document.querySelectorAll('input')].map(({ value }) => value)).toEqual(['', '', ''])
  phone.offline = offline
  await goTo('CardDetails')
  await tap('Got it')
  phone.offline = false
  if (offline) await tap('Try again')
  expect(shown()).toContain('POINTS BALANCE500.00')
})

test.each(['PTScreen', 'CardDetails'])(
  '%s follows a balance that changes while it is open, and a late answer from before does not',
  async screen => {
    await open()
    await goTo(screen)
    const old = phone.hold('AccountDetails')
    const early = UpdateLocalUserCardStorage(ben.email)
    // The request must be on its way before the cards change. Only then is its answer an old one
    // that arrives late, and must not replace the 512.40 stored in the meantime.
    await old.sent
    const cards = (await LocalUserCards.rows()).map(card => ({ ...card, Balance: card.CardNumber === REGULAR ? '512.40' : card.Balance }))
    await perform(async () => {
      await markCardsOutdated()
      await LocalUserCards.CreateOrUpdateAll(cards)
    })
    expect(shown()).toContain('512.40')
    await perform(old.release)
    await early
    expect(shown()).toContain('512.40')
  },
)

test('a name cannot put markup into the mail', () => {
  const mail = transferMail({
    email: '',
    amount: '1',
    source: REGULAR,
    sourceFirstName: '<i>',
    destination: ANAS,
    destinationFirstName: '<a>&',
  })
  // Capitals come before escaping; the other way round the header would contain `&LT;`.
  expect(mail.InMesgHeader).toContain('&lt;I&gt;')
  expect(mail.InMesgBody).toContain('Orla Merit Card 5888010020262015 to &lt;a&gt;&amp;')
})

const masks = { destinationNumber, destinationName, pointsAmount }

// The bar marks the caret. In `5888 01|0 2026 1017` a digit was deleted, which leaves 18
// characters, so the grouping goes. Six digits stood before the caret, and six still do.
test.each([
  ['destinationNumber', '588801002026101|', '588801002026101|'],
  ['destinationNumber', '5888-0100-2026-1017|', '5888 0100 2026 1017|'],
  ['destinationNumber', '5888 0100 2026 1|', '5888 0100 2026 1|'],
  ['destinationNumber', '5888 01|0 2026 1017', '588801|020261017'],
  ['destinationName', "Peña-O'Neil 2|", 'Pena ONeil 2|'],
  ['pointsAmount', '123,4567|', '1,234,567|'],
  ['pointsAmount', '19|,234', '19|,234'],
  ['pointsAmount', '123,456,7890|', '123,456,789|'],
  ['pointsAmount', '001234.567.8x|', '001,234.56|'],
] as const)('%s turns %s into %s', (mask, typed, kept) => {
  const { value, caret } = masks[mask]({ value: typed.replace('|', ''), caret: typed.indexOf('|') }, '')
  expect(`${value.slice(0, caret)}|${value.slice(caret)}`).toBe(kept)
})
