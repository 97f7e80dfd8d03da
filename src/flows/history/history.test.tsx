// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { perform, popupText, selectTab, shown, startApp, tap } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { memberCards } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { device } from '@/device/simulated/device'
import { DONE } from '@/model/memberService'
import { OFFLINE } from '@/runtime/errors'
import { callServer } from '@/runtime/server'
import { CardHistory } from './CardHistory'

/**
 * Taken by position, so the order of the sample accounts matters here.
 */
const [ana, ben, carla] = accounts

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

async function open(email: string, screen = 'TransactionHistory') {
  await signInAs(email)
  await startApp(screen, { [screen]: 'real' })
}

/**
 * Response is itself a JSON text inside the outputs, hence the inner stringify. The record is
 * passed on as given, so a test can send a lone object or an array.
 */
const answerWith = (TransactionRecord: unknown) =>
  phone.local('answers', {
    operation: 'TransactionHistory',
    outputs: { Response: JSON.stringify({ MessageCode: DONE, TransHistory: { TransactionRecord } }) },
  })
/**
 * Matches part of the class name, since CSS modules add to it. textContent joins the spans without
 * spaces, which is why the expected texts run together.
 */
const rows = () => [...document.querySelectorAll('li[class*=_row_]')].map(row => row.textContent)

/**
 * Carries different establishment and branch names, so the text of a row reveals which wording
 * wrote it. The colon and "?" in the branch exercise its clean-up.
 */
const purchase = {
  TransactionDateTime: '2019-03-05 14:07:00',
  TransactionType: 'AWARDING',
  EstablishmentName: 'Orla: [?]',
  BranchName: 'Para?aque: North',
  TransactionAmount: '1,500.00',
  Points: '1',
}

// In the first case 14:07 becomes 02:07 PM and the amount "P 1,500.00" follows directly, giving
// "PMP". One point takes PT, as PTS starts above 1. In the last case -1500 loses its sign and gets
// brackets, and midnight is written as 12.
test.each([
  ['TransactionHistory', purchase, '03-05-2019 02:07 PMP 1,500.00Earned at Parañaque North1.00 PT'],
  ['TransactionHistory_BAK', purchase, '2019-03-05 14:07:00P 1,500.00Earned at Orla: [?]1.00 PT'],
  [
    'TransactionHistory',
    { ...purchase, TransactionDateTime: '2019-03-05 00:07:00', TransactionType: 'Redemption', Points: '-1500' },
    '03-05-2019 12:07 AMRedeemed at Parañaque North(1,500.00 PTS)',
  ],
])('%s shows a single row, which comes as an object', async (screen, row, text) => {
  await answerWith(row)
  await open(ana.email, screen)
  expect(rows()).toEqual([text])
})

// Thirteen rows are sent. The first tab cuts them to ten, while Earning shows twelve, because the
// type with a leading space and small letters is not counted as an earning.
test('the first tab has ten rows of the known types, and each other tab has its own', async () => {
  await answerWith([{ ...purchase, TransactionType: ' Awarding' }, ...Array(12).fill(purchase)])
  await open(ana.email)
  expect(rows()).toHaveLength(10)
  await selectTab(1)
  expect(rows()).toHaveLength(12)
  await selectTab(2)
  expect(shown()).toContain('No History')
  await selectTab(3)
  // Transfers do not come from the answer set above. The s flag and the \s are needed because a
  // line break stands before the card number.
  expect(rows()).toEqual([expect.stringMatching(/to Ben.*\(50.00 PTS\)/s), expect.stringMatching(/from\s5888 0001 2026 2021200.00 PTS/)])
})

// The answer must be lost before the screen opens, since opening it already fetches. The retry
// asks again for the same card and then gets its ten rows.
test.each(['TransactionHistory', 'TransactionHistory_BAK'])('%s does not call a history empty that could not be fetched', async screen => {
  phone.loseAnswer('TransactionHistory')
  await open(ana.email, screen)
  expect(shown()).toContain(OFFLINE)
  expect(shown()).not.toContain('No History')
  await tap('Try again')
  expect(rows()).toHaveLength(10)
})

test('only OK opens the website, and not the back key', async () => {
  const opened = vi.spyOn(window, 'open').mockReturnValue(null)
  await open(ana.email)
  await tap('FULL TRANSACTIONS')
  await perform(device.back)
  // The popup is gone and nothing was opened, so back counted as a refusal.
  expect([popupText(), opened.mock.calls]).toEqual([undefined, []])
  await tap('FULL TRANSACTIONS')
  await tap('OK')
  expect(opened).toHaveBeenCalledOnce()
})

test('a late answer for the card before changes nothing', async () => {
  const late = phone.hold('TransactionHistory')
  await open(ben.email)
  await tap('5888 0100 2026 2015')
  await tap('5888 0001 2026 2021')
  // Read before the late answer is released, to be compared with the rows after it. The check for
  // ten rows keeps two empty lists from passing as equal.
  const premium = rows()
  await perform(late.release)
  expect(premium).toHaveLength(10)
  expect(rows()).toEqual(premium)
})

test.each([ana, ben, carla])('the sample histories of $email add up to the cards’ figures', async ({ email }) => {
  await signInAs(email)
  // A history that did not load counts as an empty list and gives a total of zero, so it shows up
  // as a wrong figure instead of an exception. The sum is formatted again because the card's
  // figures are texts.
  const total = (texts: string[] = []) => showFigure(texts.reduce((sum, text) => sum + readFigure(text), 0))
  for (const card of await memberCards()) {
    // Works without a screen: load only needs a function to call the server and a name for the
    // caller.
    const history = new CardHistory(card.CardNumber)
    await history.load(callServer, 'Test')
    expect({
      Spending: total(history.EarningHistory?.map(row => row.TransactionAmount)),
      Earned: total(history.EarningHistory?.map(row => row.Points)),
      Balance: total(history.AllHistory?.map(row => row.Points)),
    }).toEqual({ Spending: card.Spending, Earned: card.Earned, Balance: card.Balance })
  }
})
