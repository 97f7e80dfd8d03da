// @vitest-environment happy-dom

import { accounts, PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { confirmOperation, goTo, perform, popupText, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, describe, expect, test } from 'vitest'
import { refreshOutdatedCards } from '@/core/cards'
import { device } from '@/device/simulated/device'
import { TextTextTextTextTextTextTextTextDateDateEmailRecord } from '@/model/account'
import { DONE } from '@/model/memberService'
import { DoLogin } from '@/model/operations/member'
import { inBackground, NO_REASON } from '@/runtime/errors'
import { currentFeedback } from '@/runtime/feedback'
import { onSessionMismatch, userId } from '@/runtime/member'
import { goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { GetDeviceSession } from '@/session/deviceSession'
import { startSession } from '@/session/lifecycle'
import { clearMember } from '@/session/signOut'
import { LocalAppTutorial, LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '@/store/tables'
import { tierStatus } from './cardTexts'

/**
 * Ana has one card, so removing it removes her last one. Ben has four, so three are left after a
 * removal.
 */
const [ana, ben] = accounts
const REAL = { CardDetails: 'real', AddCard: 'real', BlockCard: 'real', OneTimePassword: 'real', AccountSecurityQuestions: 'real' } as const
const NO_QUESTION = { operation: 'SecurityQuestionRandom', outputs: { Response: { MessageCode: 'TAVOAPI-0001' } }, times: 2 }
const REMOVED = 'Card is successfully removed from this account.'

let phone: LocalServer
// `phone` is set anew before each test, because tests change it, for example through `offline` and
// `isFull`.
beforeEach(async () => {
  phone = await newPhone()
  await LocalAppTutorial.Create({ Description: 'ACCOUNT' })
})

/**
 * Signs in before the app starts, so it opens on `screen` with a member. Without `SecuPreference`,
 * nothing about the sample account is overridden.
 */
async function open(email: string, screen = 'CardDetails', SecuPreference?: string) {
  await signInAs(email, SecuPreference ? { SecuPreference } : {})
  await startApp(screen, REAL)
}
const lastMail = async () => (await phone.mails()).at(-1)
/**
 * Both tables are counted because a removal deletes from both in one transaction: Ben's [4, 4]
 * must become [3, 3].
 */
const storedCards = async () => [await LocalUserCards.count(), await LocalLastLoggedInCards.count()]

// The cases sit on both sides of each limit. 150,000 renews a premium card and 149,999.99 does
// not; 2027-05-30 is still valid and 2027-05-31, the expiry day, is not. A card of type 1 needs
// 300,000, so with 150,000 it stays on the road even when expired. Two `undefined` values mean no
// status at all: threshold reached, but card expired.
test.each([
  ['2', '150000', '2027-05-30', 'Orla Vadidevi Renewal', 'Your Orla Vadidevi membership has been renewed. '],
  ['2', '149999.99', '2027-05-30', 'Orla Vadidevi Renewal', ''],
  ['2', '149999.99', '2027-05-31', '', 'Your Orla Vadidevi membership has been converted to TAVO. '],
  ['2', '150000', '2027-05-31', undefined, undefined],
  ['1', '300000', '1900-01-01', 'Road to Orla Vadidevi', 'You have been promoted to Orla Vadidevi membership. '],
  ['1', '150000', '2027-06-01', 'Road to Orla Vadidevi', ''],
  ['1', '300000', '2027-06-01', undefined, undefined],
])('card type %s with %s spent, on %s: %s', (CardType, PointsSpending, today, title, news) => {
  const card = { CardType, PointsSpending, CardExpiry: '05/31/2027', SpendingRefreshDate: '2027-03-05' }
  const status = tierStatus(TextTextTextTextTextTextTextTextDateDateEmailRecord(card), `${today} 08:00:00`)
  // Cuts off the sentence about the spending, so only the news before it is compared, with its
  // trailing space. If that sentence has another form or date, nothing is cut and the case fails.
  expect([status?.title, status?.text.replace(/Total spending at Orla Retail stores is \d+,\d{3}\.\d\d as of March 5, 2027$/, '')]).toEqual(
    [title, news],
  )
})

test('points that were earned at the till show when the page is opened', async () => {
  await open(ana.email)
  // No server answer has this balance, so a 7.00 on the page can only come from the phone.
  await LocalUserCards.CreateOrUpdateAll((await LocalUserCards.rows()).map(card => ({ ...card, Balance: '7' })))
  // The hold must be in place before the page opens, because opening it sends the request. Until
  // the release, only the stored figures can show.
  const request = phone.hold('AccountDetails')
  await goTo('CardDetails')
  expect(shown()).toContain('7.00')
  await perform(request.release)
  expect(shown()).toContain('1,250.75')
})

test('the figures show without a connection, and the status follows on a retry', async () => {
  await signInAs(ana.email)
  // The line goes down between sign-in and start, so the figures below must come from the phone.
  phone.offline = true
  await startApp('CardDetails', REAL)
  expect(shown()).toMatch(/VALID THRU\w{3} 20\d\dMEMBER SINCE\w{3} 20\d\dPOINTS BALANCE1,250.75TOTAL SPENDING48,320.50/)
  // "as of" occurs only in the text of the tier status, so its absence shows that there is no
  // status yet.
  expect(shown()).not.toContain('as of')
  phone.offline = false
  await tap('Try again')
  expect(shown()).toContain('Total spending at Orla Retail stores is 48,320.50 as of')
})

test('the late spending of one card is not shown under another', async () => {
  await open(ben.email)
  // The first card has opened by now, so the hold catches a request made after the switch to
  // another card.
  const late = phone.hold('GetTotalSpending')
  await tap('My cards')
  await tap('5888 0001 2026 2021')
  expect(shown()).not.toContain('as of')
  await tap('My cards')
  await tap('5888 0100 2026 2015')
  await perform(late.release)
  // This is the spending of the card ending in 2015, which is the selected one when the late
  // answer arrives.
  expect(shown()).toContain('stores is 21,744.00')
})

describe('removing a card', () => {
  // Stops with the operation confirmed but the card not yet removed, so that a test can arrange a
  // failure before it taps YES.
  async function reachQuestion(email: string) {
    await open(email)
    await tap('Deactivate Account')
    await confirmOperation(phone)
  }

  // All three cases must look the same to the member. A failed mail is only traced, and after a
  // lost answer `removeOnServer` fetches the cards and finds that this one is gone.
  test.each(['all goes well', 'the mail fails', 'the answer is lost'])('shows a card that is left when %s', async what => {
    await reachQuestion(ben.email)
    expect(shown()).toContain('remove this card from this account?')
    if (what === 'the mail fails') await phone.failCall('SendEmailRC')
    if (what === 'the answer is lost') phone.loseAnswer('RemoveCard')
    await tap('YES')
    expect(popupText()).toBe(REMOVED)
    // The array must match in length too, so this also checks that the mail was requested exactly
    // once.
    expect(await phone.calls('SendEmailRC')).toMatchObject([{ CardType: 'Orla Merit', RecipientFirstname: 'Ben' }])
    await tap('OK')
    expect(await storedCards()).toEqual([3, 3])
    expect(shown()).toContain('5888 0001 2026 2021')
    expect(shown()).toContain('POINTS BALANCE')
    expect(shown()).not.toContain('2026 2015')
  })

  test('needs no security questions', async () => {
    await phone.local('answers', NO_QUESTION)
    await reachQuestion(ana.email)
    expect(shown()).toContain('Doing so will deactivate your account.')
  })

  test('keeps the account if it has a card that the phone does not know yet', async () => {
    await open(ben.email)
    // Leaves only the first card on the phone, while the server still lists all four. Judged by
    // the phone alone, it would be the last card.
    for (const { number } of ben.cards.slice(1)) await LocalUserCards.Delete(number)
    await perform(() => {})
    await tap('Deactivate Account')
    await confirmOperation(phone)
    expect(shown()).toContain('Your account and your other cards stay.')
    await tap('YES')
    await tap('OK')
    // The phone held one card before the removal, so a count of 3 shows that the others were
    // fetched from the server.
    expect([screenName(), userId() > 0, (await storedCards())[0]]).toEqual(['CardDetails', true, 3])
    expect([await phone.calls('DeleteUser'), await phone.calls('SendEmailDA')]).toEqual([[], []])
  })

  test('is neither confirmed nor denied while the line is down, and the phone catches up later', async () => {
    await reachQuestion(ben.email)
    phone.loseAnswer('RemoveCard')
    // With this answer lost as well, the check that follows a lost removal cannot settle the
    // matter, so the outcome stays unknown.
    phone.loseAnswer('AccountDetails')
    await tap('YES')
    expect(popupText()).toContain('we do not know whether the card was removed')
    // The request did reach the server and only its answer was lost, so the next refresh brings
    // three cards.
    await refreshOutdatedCards()
    expect(await storedCards()).toEqual([3, 3])
  })

  // An answer that reports success but names no cards. Neither a removal nor a deactivation of
  // Ben's account may be concluded from it.
  const listNoCardsOnce = () =>
    phone.local('answers', { operation: 'AccountDetails', outputs: { Response: JSON.stringify({ MessageCode: DONE }) } })

  test('deactivates no account that has other cards, though the server lists none for once', async () => {
    await reachQuestion(ben.email)
    // Set after the question is reached, so that the single empty list is not used up while the
    // page opens.
    await listNoCardsOnce()
    await tap('YES')
    expect(popupText()).toBe(REMOVED)
    await tap('OK')
    expect([screenName(), userId() > 0, await phone.calls('SendEmailDA')]).toEqual(['CardDetails', true, []])
  })

  test('is not taken for done because the server lists no cards for once', async () => {
    await reachQuestion(ben.email)
    // Here the request itself is lost, not its answer, so the server still has the card. `isMade`
    // gives `undefined` for an empty list, which leaves the outcome unknown and all four cards
    // stored.
    phone.loseRequest('RemoveCard')
    await listNoCardsOnce()
    await tap('YES')
    expect(popupText()).toContain('we do not know whether the card was removed')
    expect(await storedCards()).toEqual([4, 4])
  })

  test('is not called refused because the request arrives again while the server works on it', async () => {
    await reachQuestion(ben.email)
    await phone.repeatCall('RemoveCard')
    await tap('YES')
    expect(popupText()).toContain('we do not know whether the card was removed')
  })

  test('ends the session when the answer for the last one was lost, and says what that may mean', async () => {
    await startSession()
    await reachQuestion(ana.email)
    // With the last card gone, the check can at best find an empty list, which `isMade` treats as
    // unknown and not as removed.
    phone.loseAnswer('RemoveCard')
    await tap('YES')
    expect(popupText()).toContain('we do not know whether the card was removed')
    // The session check is what ends the session here. The app never learned how the removal went,
    // so the text says only that the account may be deactivated.
    await perform(() => inBackground('GetDeviceSession', GetDeviceSession))
    expect([screenName(), userId(), currentFeedback()?.text]).toEqual(['Login', 0, expect.stringContaining('may be deactivated')])
  })

  test('is no failure because the phone has no room left', async () => {
    await reachQuestion(ben.email)
    const removal = phone.hold('RemoveCard')
    await tap('YES')
    // The phone fills up while the request is held, so it is the deletion from the local tables
    // that fails. `handled` keeps that failure away from the member, as the server has removed the
    // card.
    phone.isFull = true
    await perform(removal.release)
    expect(popupText()).toBe(REMOVED)
  })

  test('is refused without a verification', async () => {
    await open(ben.email)
    // Opens the question directly through the screen's inputs, which skips the confirmation. The
    // removal must then be refused and leave all four cards in place.
    await goTo('CardDetails', { ShowModulePopup: true, ModuleName: 'removecard', CardNumberParam: ben.cards[0]?.number })
    await tap('YES')
    expect(popupText()).toContain('Your confirmation was used already, or has expired.')
    expect(await storedCards()).toEqual([4, 4])
  })

  test('signs out at the next start, if the app was closed after the last one', async () => {
    await reachQuestion(ana.email)
    await tap('YES')
    // Registered before the second start, so that a session mismatch found during it clears the
    // member. The message after YES was never closed, so nothing has signed the member out yet.
    onSessionMismatch(clearMember)
    await startApp('CardDetails', REAL)
    expect([userId(), await LocalUserInfo.count()]).toEqual([0, 0])
  })

  // The last value is the expected number of `DeleteUser` calls: none when leaving with OK, one
  // with the back key. All three ways must end signed out, with empty tables.
  test.each([
    ['OK', () => tap('OK'), 0],
    ['OK after a lost list of cards', () => tap('OK'), 0],
    ['the back key', () => perform(device.back), 1],
  ])('deactivates the account with the last one, and %s signs out', async (how, leave, deletions) => {
    await reachQuestion(ana.email)
    expect(shown()).toContain('Doing so will deactivate your account.')
    // `hasNoCardLeft` turns a lost list into an empty one, so the account still counts as having
    // no card and is deactivated.
    if (how.includes('lost')) phone.loseAnswer('AccountDetails')
    await tap('YES')
    expect((await lastMail())?.subject).toBe('Your account has been deactivated')
    await leave()
    expect([screenName(), userId(), await LocalUserInfo.count(), await storedCards()]).toEqual(['Login', 0, 0, [0, 0]])
    expect(await phone.calls('DeleteUser')).toHaveLength(deletions)
    // Checks the server too, not just the phone: even the right password no longer signs in.
    await expect(callServer(DoLogin, { Email: ana.email, Password: PASSWORD })).rejects.toThrow('deactivated')
  })
})

test.each([
  ['1', 'questions'],
  ['1', 'no questions'],
  ['2', 'questions'],
])('a lost card is blocked with security preference %s and %s', async (preference, questions) => {
  await open(ben.email, 'BlockCard', preference)
  if (questions === 'no questions') await phone.local('answers', NO_QUESTION)
  await tap('Block card')
  // Without a chosen card, the tap must end in this message and not in the question.
  expect(popupText()).toBe('Please select account')
  await tap('OK')
  await tap('5888 0001 2026 2021')
  await tap('Block card')
  expect(popupText()).toContain('Vadidevi  5888 0001 2026 2021')
  await tap('YES')
  await confirmOperation(phone)
  expect(popupText()).toBe('Your card 5888 0001 2026 2021 has been blocked.')
  // The table is keyed by the number without spaces, unlike the number on the page.
  expect((await LocalUserCards.Get('5888000120262021'))?.CardStatus).toBe('3')
  // The `s` flag lets the dot match line breaks, as the greeting and the card number may be on
  // different lines.
  expect((await lastMail())?.text).toMatch(/Hello, BEN!.*5888 0001 2026 2021/s)
})

test('an empty answer does not read as a blocked card', async () => {
  await open(ben.email, 'BlockCard')
  // Without a message code there is neither a success nor a reason to show, so the general text is
  // expected.
  await phone.local('answers', { operation: 'LostCard', outputs: {} })
  await tap('5888 0001 2026 2021')
  await tap('Block card')
  await tap('YES')
  await confirmOperation(phone)
  expect(popupText()).toBe(NO_REASON)
})

test.each(['1', '2'])('a card is added with security preference %s, and a refusal keeps the form', async preference => {
  await open(ana.email, 'AddCard', preference)
  await type('Card number', '5888010020266015')
  await type('Name on card', 'Ana L Reyes')
  // Number and name are typed once, before the loop, so each refusal must keep them. The second
  // date is the right one with day and month swapped.
  for (const [born, offline, message] of [
    ['', false, 'Please enter the birth date.'],
    ['1991-12-04', false, 'do not match our records'],
    ['1991-04-12', true, 'Please check your internet connection.'],
  ] as const) {
    phone.offline = offline
    await type('Birth date', born)
    await tap('Add card')
    expect(popupText()).toContain(message)
    await tap('OK')
  }
  phone.offline = false
  await tap('Add card')
  // Leaves the confirmation without completing it. The form must still be filled, because the next
  // tap adds the card without any typing.
  await perform(goBack)
  await tap('Add card')
  await confirmOperation(phone)
  // Ana's one card and the new one make two in both tables.
  expect([screenName(), await storedCards()]).toEqual(['UpdateProfile', [2, 2]])
})
