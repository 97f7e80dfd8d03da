// @vitest-environment happy-dom

import { cardsToRegister } from '@server/registration/sampleCards'
import { ANSWER, PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone } from '@tests/harness/phone'
import { enterCode, goTo, input, perform, popupText, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test } from 'vitest'
import { accountDetails } from '@/core/cards'
import { DONE } from '@/model/memberService'
import { DoLogin } from '@/model/operations/member'
import { RegExpDOB, RegSecQuestion } from '@/model/operations/registration'
import { SecurityQuestionAnswers, SecurityQuestionRandom } from '@/model/operations/verification'
import { addDays, now } from '@/runtime/clock'
import { goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { birthDateOf } from './dates'

const { byCode, withoutMobile, fromAbroad, ontoAccount, temporary, toExchange } = cardsToRegister
const NEW_PASSWORD = 'Another-2027'
const THANKS = 'Thank you for your interest to register'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await startApp('Login', { RegStep1: 'real', RegStep2: 'real', RegStep3: 'real', RegOTP: 'real', RegSecurityQuestion: 'real' })
  await goTo('RegStep1')
})

const expiryOf = ({ expires }: { expires: number }) => addDays(now(), expires).split('-')

async function enterCard({ number }: { number: string }, name: string) {
  await type('Card number', number)
  await tap('CONTINUE')
  await type('Name on card', name)
  await tap('Next')
}

async function enterBirthDate(card: { expires: number }, typed: string) {
  const [year = '', month] = expiryOf(card)
  await type('Birth date', typed)
  await type('Expiry month', String(Number(month)))
  await type('Expiry year', year)
  await tap('Submit')
}

async function submitAccount(email: string, mobile?: string) {
  if (mobile) await type('Mobile number', mobile)
  await type('Email address', email)
  await type('Password', NEW_PASSWORD)
  await type('Password again', NEW_PASSWORD)
  await perform(() => document.querySelector<HTMLElement>('[type=checkbox]')?.click())
  await tap('NEXT')
}

async function chooseQuestions() {
  for (const position of ['1', '2', '3']) {
    await type(`Question ${position}`, position)
    await type(`Answer ${position}`, 'new answer')
  }
  await tap('NEXT')
}

const openLink = async () => fetch((await phone.mails()).at(-1)?.link ?? '')

async function cardsOf(Email: string, Password: string) {
  await callServer(DoLogin, { Email, Password })
  return accountDetails(callServer, Email)
}

test('a card is checked once for each complete number, and the answer decides the next step', async () => {
  await type('Card number', toExchange.number.slice(0, 15))
  await type('Card number', toExchange.number)
  expect(popupText()).toContain('You are trying to register a temporary TAVO.')
  await tap('OK')
  await type('Card number', `${toExchange.number}7`)
  expect([input('Card number').value, (await phone.calls('RegCardVerification')).length]).toEqual([toExchange.number, 1])

  await type('Card number', byCode.number)
  await tap('CANCEL')
  expect(input('Card number').value).toBe('')

  phone.offline = true
  await type('Card number', '5888010020261017')
  await tap('OK')
  phone.offline = false
  await tap('Next')
  await type('Name on card', 'somebody else')
  await tap('Next')
  expect(popupText()).toContain('no card with this number and name')
  await tap('OK')
  await type('Name on card', 'ana l reyes')
  await tap('Next')
  await tap('CONTINUE')
  expect(screenName()).toBe('Login')
})

test('who proves the card by birth date and keeps the number on record needs no code', async () => {
  await enterCard(byCode, 'Fe A Navarro')
  for (let tries = 1; tries <= 3; tries++) {
    await type('Six-digit code', (await phone.outbox()).at(-1)?.code === '000000' ? '111111' : '000000')
    await tap('Confirm')
    await tap(tries < 3 ? 'OK' : 'alternative security method.')
  }
  await enterBirthDate(byCode, '09061995')
  await tap('OK')
  expect([screenName(), input('Birth date').value]).toEqual(['RegStep2', ''])
  await enterBirthDate(byCode, '09051995')
  await submitAccount('fe@example.com')
  await phone.local('answers', { operation: 'Sleep', outputs: {} })
  const pause = phone.hold('Sleep')
  await tap('YES')
  expect(popupText()).toContain(THANKS)
  await perform(pause.release)
  expect(screenName()).toBe('Login')
  await expect(cardsOf('fe@example.com', NEW_PASSWORD)).rejects.toThrow('link')
  await openLink()
  expect(await cardsOf('fe@example.com', NEW_PASSWORD)).toMatchObject([{ CardNumber: byCode.number }])
})

test('a card without a mobile number goes to the birth date, and a lost answer is not reported as a failure', async () => {
  await enterCard(withoutMobile, 'Gil P Mendoza')
  await tap('OK')
  await enterBirthDate(withoutMobile, '03211969')
  await submitAccount('gil@example.com', '9175550188')
  await tap('YES')
  phone.loseAnswer('RegAccount')
  await enterCode(phone)
  expect(popupText()).toContain('we do not know whether you were registered')
  expect(await phone.mails()).toMatchObject([{ to: 'gil@example.com' }])
})

test('the number on record, which a code has confirmed, gets no second code', async () => {
  await enterCard(byCode, 'Fe A Navarro')
  await enterCode(phone)
  await submitAccount('fe@example.com')
  await phone.local('answers', { operation: 'Sleep', outputs: {} })
  await tap('YES')
  expect([screenName(), (await phone.outbox()).map(({ to }) => to)]).toEqual(['Login', [byCode.holder.mobile, 'fe@example.com']])
})

test('a foreign number is filled in with its country code, and a new one may be typed as it is dialled there', async () => {
  await enterCard(fromAbroad, 'Lea D Ramos')
  await enterCode(phone)
  expect([shown().includes('+971'), input('Mobile number').value]).toEqual([true, '501234567'])
  await submitAccount('lea@example.com', '0507654321')
  await tap('YES')
  await enterCode(phone)
  expect((await phone.outbox()).map(({ to }) => to)).toEqual(['+971501234567', '+971507654321', 'lea@example.com'])
})

test('a corrected number stays on the way back from its code, and a mistyped password is refused', async () => {
  await enterCard(byCode, 'Fe A Navarro')
  expect(shown()).toMatch(/text message to \+?\*+\d{3}\./)
  await enterCode(phone)
  await submitAccount('fe@example.com', '9175550199')
  await tap('YES')
  await perform(goBack)
  expect(input('Mobile number').value).toBe('9175550199')
  await type('Password', NEW_PASSWORD)
  await type('Password again', `${NEW_PASSWORD}8`)
  await tap('NEXT')
  expect(shown()).toContain('The passwords do not match.')
})

test('the holder of a temporary card gives their data, and nothing typed is lost on the way', async () => {
  const [year, month] = expiryOf(temporary)
  await type('Card number', temporary.number)
  await tap('CONTINUE')
  await tap('NEXT')
  expect(document.querySelectorAll('[aria-invalid=true]')).toHaveLength(8)
  await type('Valid until', `${month}1999`)
  await type('LAST NAME', 'dela-cruz')
  await type('FIRST NAME', 'hana')
  await type('Birth date', '02292000')
  await type('Name on card', 'Hana DC.')
  await submitAccount('hana+tavo@example.com', '9175550177')
  expect(popupText()).toContain('valid-until date')
  await tap('OK')
  await type('Valid until', `${month}${year}`)
  await tap('NEXT')
  await tap('YES')
  await perform(goBack)
  expect(['LAST NAME', 'Mobile number', 'Password'].map(label => input(label).value)).toEqual(['DELA CRUZ', '9175550177', ''])
  await submitAccount('hana+tavo@example.com', '9175550178')
  await tap('YES')
  await enterCode(phone)
  await openLink()
  expect(await cardsOf('hana+tavo@example.com', NEW_PASSWORD)).toMatchObject([
    { NameOnCard: 'HANA DC', FirstName: 'HANA', DOB: '02292000' },
  ])
})

test.each([
  ['carla@example.com', 'new answer'],
  ['ana@example.com', ANSWER],
])('a card joins %s only through the mailed link, and password and existing questions stay', async (email, rightAnswer) => {
  await enterCard(ontoAccount, 'Ana L Reyes')
  await enterCode(phone)
  await submitAccount(email)
  expect(popupText()).toContain('The card is added when you open it.')
  await tap('Yes')
  await chooseQuestions()
  await enterCode(phone)
  expect([popupText(), (await phone.mails()).length]).toEqual([expect.stringContaining(THANKS), 1])
  expect(await cardsOf(email, PASSWORD)).toMatchObject([{ WithSQ: String(rightAnswer === ANSWER) }])
  await openLink()
  expect(await cardsOf(email, PASSWORD)).toHaveLength(2)
  const { SQId: sqid } = (await callServer(SecurityQuestionRandom, { email, reqtype: 'PT', remarks: '-' })).Response
  expect((await callServer(SecurityQuestionAnswers, { email, sqid, secans: rightAnswer })).Response.MessageCode).toBe(DONE)
})

test('the questions count with the first mail too, when a lost answer has led to a second one', async () => {
  const email = 'carla@example.com'
  await enterCard(ontoAccount, 'Ana L Reyes')
  await enterCode(phone)
  await submitAccount(email)
  phone.loseAnswer('AddCard')
  await tap('Yes')
  await tap('Yes')
  await chooseQuestions()
  const [first, second] = await phone.mails()
  await fetch(first?.link ?? '')
  expect(await cardsOf(email, PASSWORD)).toMatchObject([{ WithSQ: 'true' }, { WithSQ: 'true' }])
  expect(await (await fetch(second?.link ?? '')).text()).toContain('no longer valid')
})

test('who comes back to the last code a day later is told to start with the card, not to ask for more codes', async () => {
  await enterCard(byCode, 'Fe A Navarro')
  await enterCode(phone)
  await submitAccount('fe@example.com', '9175550177')
  await tap('YES')
  await phone.local('clock', { seconds: 24 * 3600 })
  await tap('Send a new code')
  await enterCode(phone)
  expect(popupText()).toContain('Your card must be checked again')
})

test('a failed check is repeated also for a number that was corrected', async () => {
  await type('Card number', byCode.number)
  await tap('CONTINUE')
  phone.offline = true
  await type('Card number', temporary.number)
  await tap('OK')
  phone.offline = false
  await tap('Next')
  await tap('CONTINUE')
  expect(screenName()).toBe('RegStep3')
})

test('without a proof there is no holder to see, no code for another number, no questions, and few guesses', async () => {
  await goTo('RegStep3', { CardNumberStep1: byCode.number, TAVOType: 1 })
  expect([shown().includes('1995'), input('Mobile number').value]).toEqual([false, ''])
  await goTo('RegOTP', { Step: 1, CardNumber: byCode.number, MobileNumber: '+639175550199' })
  expect(await phone.outbox()).toEqual([])
  const SecQuestion = { SecQuestion1: '1', SecQuestion2: '2', SecQuestion3: '3' }
  const QueAnswer = { QueAnswer1: 'a', QueAnswer2: 'b', QueAnswer3: 'c' }
  await expect(callServer(RegSecQuestion, { SecQuestion, QueAnswer, Email: 'carla@example.com' })).rejects.toThrow('checked again')
  const [year, month] = expiryOf(byCode)
  const guess = (day: number) => callServer(RegExpDOB, { cardnum: byCode.number, dob: `09-0${day}-1995`, expdate: `${month}-${year}` })
  for (const day of [1, 2, 3, 4, 6]) await guess(day)
  expect((await guess(5)).Response.MessageText).toContain('too many')
})

test.each(['RegStep2', 'RegStep3', 'RegSecurityQuestion'])('%s without its card starts the registration again', async name => {
  await goTo(name)
  expect(screenName()).toBe('RegStep1')
})

test('a typed birth date must be a day in the past', () => {
  expect(['02/29/2000', '02/29/2001', '13/01/1990', '01/01/2999', '01/01/19'].map(birthDateOf)).toEqual(['2000-02-29', '', '', '', ''])
})
