// @vitest-environment happy-dom

import { ANSWER, accounts, freeCards, PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { followLink, goTo, perform, popupText, screenInputs, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test } from 'vitest'
import { loginEmail } from '@/core/loginEmail'
import { DoLogin } from '@/model/operations/member'
import { ResetPasswordAction } from '@/model/operations/recovery'
import { currentScreen, goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { screens } from './screens'

/**
 * The empty slot skips the fourth account. The tests pick the others by what their data holds:
 * carla, for one, has neither a security question nor a mobile number.
 */
const [ana, ben, carla, , eva] = accounts
const NEW_PASSWORD = 'Another-2027'
const EXPIRED = 'The confirmation link sent to your email has already expired.'

let phone: LocalServer
beforeEach(async () => {
  // Tests below count messages from zero and change passwords, so each needs its own phone, set up
  // before the app starts on it.
  phone = await newPhone()
  // The two verification screens are not in this flow's map, so they are added by name.
  await startApp('Login', { ...screens, FCOTP: 'real', FCSecurityQuestion: 'real' })
})

/**
 * Gives the newest message, or undefined while the outbox is empty, which is why callers read its
 * fields with a fallback.
 */
const latest = async () => (await phone.outbox()).at(-1)
const signIn = (Email: string, Password: string) => callServer(DoLogin, { Email, Password })

async function lookUpCard(number = '') {
  await goTo('ForgotEmailStep1')
  await type('Card number', number)
  await tap('Submit')
  await tap('OK')
}

async function lookUpAddress(email: string) {
  await goTo('ForgotPasswordStep1')
  await type('Email address', email)
  await tap('Submit')
}

/**
 * The open screen decides which proof is typed, so a test can call this without knowing the way
 * that was taken. The code is read from the newest message at that moment, because an earlier
 * look-up may have sent another.
 */
async function prove() {
  if (screenName() === 'FCOTP') await type('Six-digit code', (await latest())?.code ?? '')
  else await type('Your answer', ANSWER)
  await tap('Confirm')
  await tap('OK')
}

/**
 * Works for carla's account, so tests that use the link compare with her address. The outbox is
 * read last, after the mail was requested and its popup closed.
 */
async function askForLink(): Promise<string> {
  await lookUpAddress(carla.email)
  await tap('OK')
  await tap('Reset Link')
  await tap('OK')
  return (await latest())?.link ?? ''
}

async function submitPassword(password = NEW_PASSWORD) {
  await type('New Password', password)
  await type('Confirm New Password', password)
  await tap('Submit')
}

test.each([
  ['an unknown card', '123', 'ForgotEmailStep1'],
  ['a card without an account', freeCards[2].number, 'RegStep1'],
  ['a blocked account', eva.cards[0]?.number, 'Login'],
])('the look-up of %s leads on accordingly', async (_, number, end) => {
  await lookUpCard(number)
  expect(screenName()).toBe(end)
})

// Before the proof, the inputs hold a masked address and number and no first name. The full
// address turns up in the message that follows it.
test.each(['One Time Password (OTP)', 'Security Question'])('a forgotten address is shown only after the %s', async way => {
  await lookUpCard(ana.cards[0]?.number)
  expect(screenInputs()).toMatchObject({ Email: 'a**@example.com', MobileNumber: '+*********101', Fname: '' })
  await tap(way)
  await prove()
  expect([screenName(), (await latest())?.text]).toEqual(['Login', expect.stringContaining(ana.email)])
})

test('a question that could not be fetched is fetched again, and a missing way says so', async () => {
  // The failure is set before the look-up, so the question is missing when the member taps the
  // row. The tap must then fetch it again and still reach the question screen.
  await phone.failCall('GetSecQuestion')
  await lookUpCard(ana.cards[0]?.number)
  await tap('Security Question')
  expect(screenName()).toBe('FCSecurityQuestion')
  // Carla's card covers the other case: an answer arrives and says that there is no question, so a
  // popup appears instead of the screen.
  await lookUpCard(carla.cards[0]?.number)
  await tap('Security Question')
  expect(popupText()).toContain('no registered security questions')
  await tap('OK')
  await tap('One Time Password (OTP)')
  expect(popupText()).toContain('no registered mobile number')
})

test('a member without a mobile number is offered no code', async () => {
  // The step is opened directly, with no mobile number among its inputs, to stand for such a
  // member.
  await goTo('ForgotPasswordStep2', { EmailAddress: ana.email, SecPref: '2' })
  expect([screenName(), shown()]).toEqual(['ForgotPasswordStep2', expect.not.stringContaining('One Time Password')])
})

test.each([
  [ana.email, 'FCSecurityQuestion', 0],
  [ben.email, 'FCOTP', 1],
])('%s is led by the preference to %s, and then sets a password once', async (email, way, codes) => {
  await lookUpAddress(email)
  // The counts tell the two ways apart: the question sends nothing, while the code screen has sent
  // one message by the time it is open.
  expect([screenName(), (await phone.outbox()).length]).toEqual([way, codes])
  // All inputs are searched as one string, so the digits are found under whatever name they might
  // be kept.
  expect(JSON.stringify(screenInputs())).not.toMatch(/5888|917555/)
  // Going back and looking up again checks that an abandoned proof does not block a second
  // attempt.
  await perform(goBack)
  expect(screenName()).toBe('ForgotPasswordStep1')
  await lookUpAddress(email)
  await prove()
  const link = (await latest())?.link ?? ''
  await followLink(link)
  await tap('OK')
  // The weak password goes first: its refusal must not use up the link, which the valid password
  // still needs.
  await submitPassword('short')
  expect(popupText()).toContain('at least 8')
  await tap('OK')
  await submitPassword()
  await tap('OK')
  expect([screenName(), (await latest())?.subject]).toEqual(['Login', 'Your password has been changed'])
  const paths = (await phone.local<{ path: string }[]>('requests')).map(({ path }) => path)
  expect(paths).toContain('ForgotCredentials/ResetPassword/ActionCheckPasswordStrength')
  // The same link is opened a second time after its success, and must be told apart from an
  // expired one.
  await followLink(link)
  expect(popupText()).toBe('This confirmation link has already been used.')
  // Both sign-ins are needed: the old password must have stopped working, and the new one must
  // have taken its place.
  await expect(signIn(email, PASSWORD)).rejects.toThrow()
  await signIn(email, NEW_PASSWORD)
})

test.each(['nobody@example.com', eva.email])('%s is sent back to the sign-in', async email => {
  await lookUpAddress(email)
  await tap('OK')
  expect(screenName()).toBe('Login')
})

test('who prefers a question but has none is not asked one, and can have the link mailed', async () => {
  await goTo('ForgotPasswordStep2', { EmailAddress: carla.email, SecPref: '1' })
  // The first 50 characters are exactly the opening sentence, so the rest of the popup's text may
  // change without breaking this.
  expect([popupText()?.slice(0, 50), shown().includes('Your answer')]).toEqual([
    'Your account has no registered security questions.',
    false,
  ])
  await tap('OK')
  await tap('Reset Link')
  expect(await latest()).toMatchObject({ to: carla.email, subject: 'Password Reset Link' })
})

test('the way back from a recovery slides in', async () => {
  // Reads the name and the transition together, so that each step back is checked for where it
  // leads and how it moves.
  const arrival = () => [screenName(), currentScreen()?.transition]
  const link = await askForLink()
  expect(arrival()).toEqual(['Login', 'slide'])
  await followLink(link)
  await tap('OK')
  await tap('Back')
  expect(arrival()).toEqual(['ForgotPasswordStep1', 'slide'])
  await tap('Back')
  expect(arrival()).toEqual(['Login', 'slide'])
})

test('a recovery code goes only to the number on record', async () => {
  // The number passed in ends in 199, while the one on ana's account ends in 101. The mismatch
  // must end in a popup and an empty outbox.
  await goTo('FCOTP', { Type: 'FGPW', CardNumber: ana.cards[0]?.number, MobileNumber: '+639175550199' })
  expect([popupText(), await phone.outbox()]).toEqual([expect.stringContaining('another way'), []])
})

test.each([
  ['superseded', askForLink],
  ['expired', () => phone.local('clock', { seconds: 25 * 3600 })],
])('a link that is %s says so, also if the form is open already', async (_, spoil) => {
  const link = await askForLink()
  await followLink(link)
  // Spoiling comes after the link was opened. One case asks for a newer link, the other moves the
  // clock by 25 * 3600 = 90,000 seconds, which is 25 hours.
  await spoil()
  // Calling the server directly stands for submitting the form that is already open, so the
  // refusal cannot come from the link check alone.
  const { Response } = await callServer(ResetPasswordAction, { EmailAddress: carla.email, NewPassword: NEW_PASSWORD })
  expect(Response.Status).toBe(false)
  await followLink(link)
  expect(popupText()).toBe(EXPIRED)
  await tap('OK')
  expect(screenName()).toBe('ForgotPasswordStep1')
})

test("no password is set without a link, or with another account's", async () => {
  const link = await askForLink()
  // Only the name in the address changes and the rest of the link stays carla's, so the link no
  // longer matches its account.
  await followLink(link.replace('carla', 'ana'))
  expect(popupText()).toBe(EXPIRED)
  await followLink(link)
  // Carla's valid link was opened just before, and must not count for ana, whose address comes
  // here without a link of her own. Ana's old password still works at the end.
  await followLink(`/RiROZAd2/ResetPassword?EmailAddress=${ana.email}`)
  await tap('OK')
  await submitPassword()
  expect(popupText()).toContain('Please open the link')
  await signIn(ana.email, PASSWORD)
})

test("a member who opens another account's link stays signed in, and is not told to use its password", async () => {
  const link = await askForLink()
  // Ana signs in after the link was requested and before it is opened, so the reset for carla runs
  // inside ana's session and must not end it.
  await signInAs(ana.email)
  await followLink(link)
  await tap('OK')
  await submitPassword()
  expect(popupText()).toBe(`The new password of ${carla.email} is set.`)
  await tap('OK')
  expect([screenName(), await loginEmail()]).toEqual(['Home', ana.email])
})

test('a reset survives a link check that failed and an answer that was lost', async () => {
  const link = await askForLink()
  // The phone is offline just for the link check. The form must still open, and submitting must
  // work once the connection is back.
  phone.offline = true
  await followLink(link)
  phone.offline = false
  // Losing the answer leaves the outcome unknown to the app, so the first popup may claim neither
  // success nor failure. Submitting again must then lead to the sign-in.
  phone.loseAnswer('ResetPasswordAction')
  await submitPassword()
  expect(popupText()).toContain('we do not know')
  await tap('OK')
  await tap('Submit')
  expect(popupText()).toContain('sign in with your new password')
  await tap('OK')
  expect(screenName()).toBe('Login')
  await signIn(carla.email, NEW_PASSWORD)
})

test('a mail whose answer was lost is not reported as a failure', async () => {
  await lookUpAddress(carla.email)
  await tap('OK')
  phone.loseAnswer('SendEmailCU_FG')
  await tap('Reset Link')
  expect(popupText()).toContain('we do not know whether the link was sent')

  // The second half covers the other mail, the one with the forgotten address. Its lost answer
  // must still lead to the sign-in, with the address filled in.
  await lookUpCard(ana.cards[0]?.number)
  await tap('One Time Password (OTP)')
  phone.loseAnswer('SendEmailFGE')
  await prove()
  expect([screenName(), screenInputs()]).toMatchObject(['Login', { FCEmail: ana.email }])
})
