// @vitest-environment happy-dom

import { accounts, PASSWORD } from '@server/sample/accounts'
import type { LocalServer } from '@tests/harness/phone'
import { newPhone, signInAs } from '@tests/harness/phone'
import { control, goTo, input, perform, popupText, screenInputs, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { accountDetails, memberCards } from '@/core/cards'
import { device } from '@/device/simulated/device'
import { DONE } from '@/model/memberService'
import { AccountDetails, DoLogin } from '@/model/operations/member'
import { GenerateRefIdLib, OnlinePayment } from '@/model/operations/membership'
import { dayOf } from '@/runtime/clock'
import { goBack, openAddress } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LocalUserCards } from '@/store/tables'

const [ana, ben] = accounts
/**
 * The order of Ben's sample cards matters: the first is not yet due, the second is valid but due,
 * the third has expired. The empty defaults only satisfy the type checker.
 */
const [notDue = '', valid = '', expired = ''] = ben.cards.map(({ number }) => number)

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

/**
 * Pays as the browser would, outside the app, so the app gets no notice of it.
 */
const pay = (page: string) => fetch(`${page}/pay`, { method: 'POST' })

// ---- Application

const APPLICANT = {
  'Last name': 'Tan',
  'First name': 'Gina',
  'Date of birth': '1990-01-31',
  'Mobile number': '9175550177',
  'Email address': 'gina@example.com',
  Password: 'Secret-77',
  'Confirm password': 'Secret-77',
}
/**
 * Ana's own name in lower case and with extra blanks, which must still count as hers.
 */
const AS_ANA = { 'First name': ' ana ', 'Last name': 'reyes', 'Email address': ana.email }
/**
 * New Year's Day 17 years back, so the applicant is 17 on any day of this year. In 2030 this gives
 * 2013-01-01.
 */
const tooYoung = `${Number(dayOf().slice(0, 4)) - 17}-01-01`

/**
 * Starts the app anew, fills in the form and taps the button. A valid application stops at the
 * question about the address, so the caller still has to tap "Yes" or "No".
 */
async function apply(changes: Partial<typeof APPLICANT> = {}, button = 'Email me the link') {
  await startApp('OSScreen', { OSScreen: 'real' })
  for (const [label, text] of Object.entries({ ...APPLICANT, ...changes })) await type(label, text)
  await tap('Gender: Please choose')
  await tap('Female')
  // Without this tick both buttons are disabled and the last tap would do nothing.
  await perform(() => document.querySelector<HTMLElement>('[type=checkbox]')?.click())
  await tap(button)
}

// The first four rows fail in the form itself. The young applicant passes the form and the address
// check, and fails on the age that the server returns. Ana's address fails because Gina Tan is not
// its holder.
test.each([
  [{ 'Mobile number': '917' }, 'Please fill–up required fields'],
  [{ Password: '12345', 'Confirm password': '1' }, 'Password should be greater or equal to 6 characters.'],
  [{ 'Confirm password': '12345' }, 'Confirm Password should be greater or equal to 6 characters.'],
  [{ 'Confirm password': 'secret-77' }, "Password and confirm password doesn't matched"],
  [{ 'Date of birth': tooYoung }, 'Birthdate must be 18 years old and above.'],
  [{ 'Email address': ana.email }, 'already in use'],
])('an application with %o is not sent', async (changes, message) => {
  await apply(changes)
  expect(shown()).toContain(message)
  expect(await phone.calls('OS_Sending')).toEqual([])
})

test.each([
  ['Terms & Conditions', 'Terms and Condition Page'],
  ['Privacy Policy', 'Privacy Policy Page'],
])('reading the %s over the form counts as a page view', async (link, screen) => {
  await startApp('OSScreen', { OSScreen: 'real' })
  // Drops the reports made by the start, so that only the one from the link is compared.
  device.reports = []
  await tap(link)
  expect(device.reports).toEqual([{ screen }])
})

test('who pays now needs no password, and confirms the address that gets the card number', async () => {
  await apply({ 'Email address': 'gina@exmaple.com', Password: '', 'Confirm password': '' }, 'Pay now')
  expect(popupText()).toContain('gina@exmaple.com')
  await tap('No')
  // Only an account needs a password, and only the mailed link makes one.
  await tap('Email me the link')
  expect(shown()).toContain('Please fill–up required fields')
  await type('Email address', 'gina@example.com')
  await tap('Pay now')
  await tap('Yes')
  // One address in the list also proves that the question answered with "No" sent nothing.
  expect((await phone.calls('OnlinePayment')).map(({ InEmail }) => InEmail)).toEqual(['gina@example.com'])
  await goTo('OSScreen', { isAfterPayment: true })
  expect(popupText()).toMatch(/email your card number to gina@example.com.*register/)
})

test('going back from the code keeps the entries, but no password', async () => {
  await apply({}, 'Pay now')
  await tap('Yes')
  expect(screenName()).toBe('OSOneTimePassword')
  await perform(goBack)
  const typed = ['Last name', 'Date of birth', 'Email address', 'Password'].map(label => input(label).value)
  // The entries are inputs of the screen and survive the way back. The password is a plain field,
  // so it starts empty.
  expect(typed).toEqual(['Tan', '1990-01-31', 'gina@example.com', ''])
})

test('the account exists once the mailed link is paid, and paying twice buys one card', async () => {
  await apply()
  expect(popupText()).toContain('Is this address right?\ngina@example.com')
  await tap('Yes')
  expect(popupText()).toContain('You have successfully accomplished')
  // A function, because the same sign-in has to fail before the payment and succeed after it.
  const signIn = () => callServer(DoLogin, { Email: 'gina@example.com', Password: APPLICANT.Password })
  await expect(signIn()).rejects.toThrow()
  const link = (await phone.outbox()).at(-1)?.link ?? ''
  await pay(link)
  await pay(link)
  await signIn()
  // The list must match in length too, so a second card from the second payment would fail here.
  // The date is month, day, year: 31 January 1990 becomes 01311990.
  expect(await accountDetails(callServer, 'gina@example.com')).toMatchObject([
    { NameOnCard: 'GINA TAN', FirstName: 'Gina', DOB: '01311990', Gender: '2' },
  ])
})

test('who applies again because the mail is late buys one card, and may take another later', async () => {
  // `|| []` makes `flatMap` skip mails that carry no link.
  const links = async () => (await phone.outbox()).flatMap(({ link }) => link || [])
  const bought = async () => (await phone.mails()).filter(({ subject }) => subject === 'Your TAVO card').length
  // Within one second, only different entries make another application.
  const applyWith = (number: string) => apply({ 'Mobile number': number }).then(() => tap('Yes'))
  await applyWith('9175550171')
  await applyWith('9175550172')
  // Both links are taken before either is paid, so the second one belongs to an application that
  // was still open.
  const [first = '', second = ''] = await links()
  await pay(first)
  await pay(second)
  expect(await bought()).toBe(1)
  await applyWith('9175550173')
  await pay((await links()).at(-1) ?? '')
  expect(await bought()).toBe(2)
})

test('a second card goes to the account that has the address, which keeps its password', async () => {
  await apply(AS_ANA)
  await tap('Yes')
  await pay((await phone.outbox()).at(-1)?.link ?? '')
  // This is Ana's old password, not the one typed into the form. A rejected sign-in would fail the
  // test.
  await callServer(DoLogin, { Email: ana.email, Password: PASSWORD })
  expect(await accountDetails(callServer, ana.email)).toHaveLength(2)
  expect((await phone.mails()).at(-1)?.text).toContain('the name ANA REYES.')
})

const QUESTION = 'Do you want to buy another card?'

// Accents, hyphens and case make no difference. In the second row the account holds only 12 of the
// 13 characters of "Maria Lourdes", which still counts as the same name. "Juan" merely begins like
// "Juana", so that is somebody else.
test.each([
  ['Peña', 'Dela Cruz-Santos', 'Pena', 'DELA CRUZ SANTOS', QUESTION],
  ['Maria Lourdes', 'Dela Cruz-Santos', 'MARIA LOURDE', 'DELA CRUZ SAN', QUESTION], // cut by the registration
  ['Juana', 'Cruz', 'Juan', 'Cruz', 'already in use'],
])('%s %s, whose address belongs to %s %s, reads "%s"', async (first, last, FirstName, LastName, message) => {
  await phone.local('answers', { operation: 'OS_Email_Validation', outputs: { Response: { MessageCode: DONE, FirstName, LastName } } })
  await apply({ 'First name': first, 'Last name': last })
  expect(popupText()).toContain(message)
})

test('an address that could not be checked is not called taken, and stays', async () => {
  // A code other than `DONE` without a holder's name means that the check itself failed. Only the
  // message about a taken address clears the field.
  const Response = { MessageCode: 'TAVOAPI-9999', MessageText: 'Please come back at 6 AM.' }
  await phone.local('answers', { operation: 'OS_Email_Validation', outputs: { Response } })
  await apply()
  expect(popupText()).toBe(Response.MessageText)
  await tap('OK')
  expect(input('Email address').value).toBe(APPLICANT['Email address'])
})

test('a refusal or a lost answer is not reported as success, and the form stays', async () => {
  // For the holder of an account the form skips its own age check, so this refusal comes from the
  // sending.
  await apply({ ...AS_ANA, 'Date of birth': tooYoung })
  await tap('Yes')
  expect(popupText()).toBe('Birthdate must be 18 years old and above.')
  await tap('OK')
  await type('Date of birth', '1991-04-12')
  phone.loseAnswer('OS_Sending')
  await tap('Email me the link')
  await tap('Yes')
  expect(popupText()).toContain('we do not know whether')
  await tap('OK')
  // The entries are unchanged, so the screen sends the same hash code again. That is why one mail
  // is expected at the end, although the application was sent twice.
  await tap('Email me the link')
  await tap('Yes')
  expect(popupText()).toContain('You have successfully accomplished')
  expect(await phone.mails()).toHaveLength(1)
})

// ---- Renewal

async function openRenewal() {
  await startApp('CardDetails', { OnlineRenewal: 'real' })
  await goTo('OnlineRenewal')
}

// Only calendar months count. From December 2030, March 2031 is 3 months away and due, April is 4
// and not listed. December 2027 is 36 months back and still due, while November, one day earlier
// here, is 37 and too old. Status 3 keeps a card off the list whatever its date.
test.each([
  ['01/31/2031', 'due'],
  ['01/31/2031', 'not listed', '3'],
  ['03/01/2031', 'due'],
  ['04/01/2031', 'not listed'],
  ['12/01/2027', 'due'],
  ['11/30/2027', 'too old'],
])('in December 2030 a card that expires on %s is %s (status %s)', async (CardExpiry, state, CardStatus = '1') => {
  await signInAs(ana.email)
  const [card] = await memberCards()
  const { Response } = await callServer(AccountDetails, { email: ana.email })
  // The reply is text, so it is edited as text, and only the first match changes. The pattern has
  // one group, so `$11` or `$13` means group 1 followed by the digit.
  const changed = Response.replace(card?.CardExpiry ?? '', CardExpiry).replace(/("CardStatus": ")1/, `$1${CardStatus}`)
  const outputs = { Response: changed }
  await phone.local('answers', { operation: 'AccountDetails', outputs })
  // Only `Date` is faked, so timers keep running. Month 11 is December.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2030, 11, 15) })
  await openRenewal()
  if (state === 'not listed') expect(shown()).toContain('No card is due')
  else expect((control('ANA L REYES') as HTMLButtonElement).disabled).toBe(state === 'too old')
})

test('a card that was paid while the app was closed is not offered again', async () => {
  await signInAs(ben.email)
  await openRenewal()
  await tap('Renew Card')
  expect(shown()).toContain('No Card number')
  await tap('5888 0100 2026 2039')
  await tap('Choose another card')
  // Going back to the list has dropped the pick, so this tap must not start a payment.
  await tap('Renew Card')
  expect(await phone.calls('OnlinePayment')).toEqual([])
  await tap('5888 0100 2026 2039')
  await tap('Renew Card')
  await pay((screenInputs() as { URL: string }).URL)
  // The app starts again without having left the payment page, so only the list's own refresh can
  // bring in the new expiry.
  await openRenewal()
  expect(shown()).not.toContain('2026 2039')
  expect(await LocalUserCards.Get(expired)).toMatchObject({ CardStatus: '1' })
})

test('only a payment that was made is reported as a renewal', async () => {
  await signInAs(ben.email)
  await startApp('CardDetails', { OnlineRenewal: 'real', IPAY88: 'real' })
  const reported = []
  // The unpaid round comes first, because a renewed card leaves the list and could not be tapped
  // again.
  for (const isPaid of [false, true]) {
    await goTo('OnlineRenewal')
    await tap('5888 0100 2026 2039')
    await tap('Renew Card')
    if (isPaid) await pay((screenInputs() as { URL: string }).URL)
    await perform(device.back)
    reported.push([screenName(), shown().includes('Your card has been renewed.')])
  }
  expect(reported).toEqual([
    ['OnlineRenewal', false],
    ['OnlineRenewal', true],
  ])
})

test('a payment that could not be checked is explained, also when the list fails to load', async () => {
  await signInAs(ben.email)
  await startApp('CardDetails', { OnlineRenewal: 'real', IPAY88: 'real' })
  await goTo('IPAY88', { Request: 'RENEWAL', URL: 'no page' })
  // Only now, so that the page opens normally, and then both the check on leaving it and the list
  // fail.
  phone.offline = true
  await tap('Back')
  expect(screenName()).toBe('OnlineRenewal')
  expect(shown()).toContain('please do not pay again')
})

test('after paying, the account page and the virtual card show the new expiry', async () => {
  await signInAs(ben.email, { PrimaryCard: expired })
  await startApp('Home', { CardDetails: 'real', OnlineRenewal: 'real', VCscreen: 'real' })
  await goTo('OnlineRenewal')
  await tap('5888 0100 2026 2039')
  await tap('Renew Card')
  await pay((screenInputs() as { URL: string }).URL)
  await goTo('OnlineRenewal')
  // An expired card gets 730 days from today. A date without a time is parsed as UTC, so the year
  // is read in UTC too.
  const year = new Date(Date.parse(dayOf()) + 730 * 24 * 3600_000).getUTCFullYear()
  await goTo('CardDetails')
  expect(shown()).toMatch(new RegExp(`VALID THRU\\D*(\\d\\d\\D)?${year}`))
  await tap('Got it')
  await tap('Show card')
  expect([screenName(), shown()]).toEqual(['VCscreen', expect.stringMatching(`[A-Z]{3} ${year}`)])
})

/**
 * Asks the server for a payment page without using the screens, so that its own checks are put to
 * the test.
 */
async function start(InCardNo: string) {
  const { ReferenceId: InRefNo } = await callServer(GenerateRefIdLib, {})
  const inputs = { ...OnlinePayment.inputs(), InEmail: ben.email, InRefNo, InCardNo, ProcessType: 'RENEWAL' }
  return (await callServer(OnlinePayment, inputs)).IPayURL
}

test.each([
  ['a valid card', 'its expiry', valid],
  ['an expired card', 'today', expired],
])('the new term of %s starts at %s', async (_, from, number) => {
  await signInAs(ben.email)
  const expiry = async () => {
    const card = (await accountDetails(callServer, ben.email)).find(({ CardNumber }) => CardNumber === number)
    // Read as UTC, so that the difference from `Date.parse(dayOf())` is a whole number of days.
    return Date.parse(`${card?.CardExpiry} UTC`)
  }
  // Must be read before the payment, which moves the expiry.
  const begin = from === 'today' ? Date.parse(dayOf()) : await expiry()
  await pay(await start(number))
  expect((await expiry()) - begin).toBe(730 * 24 * 3600_000)
})

test('the server renews only a due card of the member, and only once', async () => {
  await expect(start(expired)).rejects.toThrow('sign in')
  await signInAs(ben.email)
  await expect(start(accounts[3].cards[0]?.number ?? '')).rejects.toThrow('sign in')
  await expect(start(notDue)).rejects.toThrow('not due')
  // Both pages are opened before either is paid, since afterwards the card is no longer due.
  const pages = [await start(expired), await start(expired)]
  const afterEach = []
  // One after the other, so that each snapshot shows the cards right after its own payment.
  for (const page of pages) afterEach.push(await pay(page).then(() => accountDetails(callServer, ben.email)))
  expect(afterEach[1]).toEqual(afterEach[0])
})

test('a link cannot show another page as the payment page', async () => {
  await startApp('Login', { IPAY88: 'real' })
  await perform(() => openAddress('/RiROZAd2/IPAY88?URL=https://example.com&Request=RENEWAL'))
  // Nobody is signed in, so the application form appears, and the absent frame shows that no page
  // was opened.
  expect([screenName(), document.querySelector('iframe')]).toEqual(['OSScreen', null])
})
