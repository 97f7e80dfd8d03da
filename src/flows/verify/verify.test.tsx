// @vitest-environment happy-dom

import { ANSWER, accounts, freeCards, PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import {
  control,
  followLink,
  goTo,
  perform,
  popupText,
  screenInputs,
  screenName,
  settled,
  shown,
  startApp,
  tap,
  type,
} from '@tests/harness/screen'
import { act } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { groupedCardNumber } from '@/core/cardFormat'
import { refreshOutdatedCards } from '@/core/cards'
import { DONE } from '@/model/memberService'
import { AddCardValidation } from '@/model/operations/account'
import { ProcessLogin, ValidatePassword } from '@/model/operations/signin'
import { ForgotEmail, OTPGen, SecurityQuestionRandom } from '@/model/operations/verification'
import { showFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { openAddress, openScreen } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { type Call, callServer } from '@/runtime/server'
import { view } from '@/runtime/view'
import { debugQuery } from '@/store/database'
import { LocalLastSyncDate, LocalUserCards } from '@/store/tables'
import OTPTemplate from '@/ui/verify/OTPTemplate.view'
import type { PendingRec } from '@/ui/verify/pending'
import { startVerification } from '@/ui/verify/start'
import * as steps from './steps.view'

/**
 * The sample accounts are taken by position, so their order in the sample data matters. Cards are
 * then picked by index too: card() is ana's first card and card(ben, 3) is ben's fourth.
 */
const [ana, ben, carla] = accounts
/**
 * An index past the last card gives an empty string rather than an error.
 */
const card = ({ cards } = ana, at = 0) => cards[at]?.number ?? ''

const NEW_MOBILE = '+639175550199'

/**
 * Replaced before each test, so the absolute counts of calls and mails that the tests compare
 * start from a new phone.
 */
let phone: LocalServer

/**
 * Hosts the code template for the request type UM. An accepted code opens Home with Confirmed set,
 * which is how the sign-in road below can tell acceptance from merely reaching Home.
 */
const SignInStep = view(Screen('MainFlow', 'LoginOTP', {}, { guests: true }), () => (
  <OTPTemplate
    ReqType="UM"
    Email={carla.email}
    MobileNumber={NEW_MOBILE}
    VerificationAccepted={() => openScreen('Home', { Confirmed: true } as never)}
  />
))

/**
 * Judged by the visible text, so it must be asked anew for each step: one journey can have a
 * question first and a code after it.
 */
const asksCode = () => shown().includes('Enter your code')

async function answer(text: string): Promise<void> {
  await type(asksCode() ? 'Six-digit code' : 'Your answer', text)
  await tap('Confirm')
}

/** Confirms whatever is asked for until no step is left, and lists the steps and popups on the way. */
async function confirmAll(): Promise<string[]> {
  const met: string[] = []
  // An open form means that something is still being asked, also while a popup lies over it. The
  // limit of six keeps a journey that asks again and again from looping for ever; the list then
  // fails the comparison.
  while (met.length < 6 && document.querySelector('form')) {
    const text = popupText()
    // A popup wins over the screen below it. A recovery therefore gives two entries, first the
    // step's name and then the text of its popup.
    met.push(text ?? screenName() ?? '')
    if (text !== undefined) await tap('OK')
    else await answer(asksCode() ? await phone.latestCode() : ANSWER)
  }
  return met
}

/** The screens that start the operations. The server knows a code's purpose by its screen. */
const startingScreens: Record<string, string> = {
  AC: 'AccountPage/AddCard',
  LC: 'AccountPage/BlockCard',
  MPD: 'AccountPage/UpdateProfile',
  PT: 'PointsTransfer/PTScreen',
  UC: 'AccountPage/CardDetails',
}
/**
 * Without a second argument the kind of step is left to startVerification. In these tests ben then
 * gets a code and ana a question first, so roads that need the other kind pass it.
 */
const start = async (operation: Partial<PendingRec> & { ReqType: string }, by?: 'code' | 'question') => {
  // The form has the card checked before it starts the verification.
  if (operation.ReqType === 'AC')
    await callServer(AddCardValidation, { cardnum: addition.CardNumber, cardname: addition.CardName, email: ben.email, dob: '11/03/1984' })
  // A request type without an entry in the table, such as CP, calls the server with an undefined
  // place.
  const call: Call = (called, inputs) => callServer(called, inputs, { place: startingScreens[operation.ReqType] })
  await perform(() =>
    startVerification({ call, open: openScreen, feedback: showFeedback }, operation as Parameters<typeof startVerification>[1], by),
  )
}

beforeEach(async () => {
  phone = await newPhone()
  // The later key wins, so LoginOTP is the host above even if the steps have a screen of that
  // name.
  await startApp('Home', { ...steps, LoginOTP: SignInStep })
})

/** What a guest knows of the account that belongs to a card. */
async function forgotten(CardNumber = groupedCardNumber(card())) {
  // The server's answer supplies the address and the mobile number, renamed here to the inputs
  // that FCOTP takes. The card number is handed on as it was given, in groups by default.
  const { Response } = await callServer(ForgotEmail, { cardnum: CardNumber })
  return { CardNumber, EmailAddress: Response.MemberDetails.Email, MobileNumber: Response.MemberDetails.MobileNo }
}

/**
 * One row of the table below. Without an account in "as" the journey runs as a guest. What "begin"
 * does must leave the app on the first step that "met" names, while "inputs" need only be a part
 * of what the last screen receives.
 */
interface Road {
  as?: typeof ana
  begin: () => Promise<unknown>
  met: string[]
  end: string
  inputs?: object
  /** A text that the last mail contains. */
  mail?: string
}

/**
 * The name has characters that mean something in markup. They must reach the text of the mail
 * unharmed and in capitals: "Ben & <b>" is greeted as "BEN & <B>".
 */
const lost = { ReqType: 'LC', CardNumber: groupedCardNumber(card(ben)), Fname: 'Ben & <b>' }
/**
 * The source card is given in groups and the destination without them. The result screen gets both
 * numbers ungrouped.
 */
const transfer = { ReqType: 'PT', CardNumber: groupedCardNumber(card(ben, 1)), PtDestCardNo: card(ben), PtAmount: '100.50' }
const removal = { ReqType: 'UC', CardNumber: card() }
/**
 * The name belongs to the free card: with another name the server refuses the addition, as a test
 * below shows.
 */
const addition = { ReqType: 'AC', CardNumber: groupedCardNumber(freeCards[1].number), CardName: 'BEN S CRUZ' }
const change = { ReqType: 'MPD', CardNumber: card(), MemUpdFields: 'LandLine', MemUpdNewData: '0288880000' }
/**
 * The account must be signed in already. The new password goes to the server twice, first together
 * with the current one and then in the operation, and has to be the same both times.
 */
async function newPassword({ email }: typeof ana) {
  await callServer(ValidatePassword, { email, curpass: PASSWORD, newpass: 'Mango-2027' })
  await start({ ReqType: 'CP', Password: 'Mango-2027' })
}
const recovered = 'Your user account has been successfully recovered.'
const linkSent = 'To proceed with your request, please click the link sent to your registered email address.'
const thanks =
  'Thank you for your interest to register in the Orla Merit website. To complete your registration, please click the link sent to your email address.'
/**
 * The keys are named like the inputs of RegOTP, so both registration steps can spread this object.
 */
const fe = { CardNumber: freeCards[2].number, MobileNumber: freeCards[2].holder.mobile }

const roads: Record<string, Road> = {
  'a lost card, by code': {
    as: ben,
    begin: () => start(lost),
    met: ['OneTimePassword'],
    end: 'BlockCard',
    inputs: { IsSuccess: true, BlockedCardNo: card(ben) },
    mail: 'Hello, BEN & <B>!',
  },
  'a card that cannot be blocked': {
    as: ben,
    // The fourth card is blocked already. A refusal ends on the same screen as a success, so only
    // the inputs tell the two apart.
    begin: () => start({ ...lost, CardNumber: card(ben, 3) }, 'question'),
    met: ['AccountSecurityQuestions'],
    end: 'BlockCard',
    inputs: { IsFailed: true, FailedMessage: 'This card is already blocked.' },
  },
  'points, by code': {
    as: ben,
    begin: () => start(transfer),
    met: ['PTOTP'],
    end: 'PTScreen',
    inputs: { isTransferSuccess: true, isSrcCardNoSuccess: card(ben, 1), isDescCardNoSuccess: card(ben), isAmountSuccess: '100.50' },
  },
  'more points than there are, by question': {
    as: ben,
    // The amount exceeds the balance. The transfer is refused only after the right answer, and the
    // amount reported is then 0 instead of 99999.
    begin: () => start({ ...transfer, PtAmount: '99999' }, 'question'),
    met: ['PTSecurityQuestions'],
    end: 'PTScreen',
    inputs: { PopUpBoolean: true, FailedMessage: 'There are not enough points on the card.', isAmountSuccess: '0' },
  },
  'the removal of a card, by question and code': {
    as: ana,
    // The one operation here that asks twice: the right answer leads on to a code, and confirmAll
    // passes both steps.
    begin: () => start(removal),
    met: ['AccountSecurityQuestions', 'OneTimePassword'],
    end: 'CardDetails',
    inputs: { ShowModulePopup: true, ModuleName: 'removecard', CardNumberParam: card() },
  },
  'another card, by code': {
    as: ben,
    begin: () => start(addition),
    met: ['OneTimePassword'],
    end: 'UpdateProfile',
    inputs: { SuccessMessage: 'Your card is successfully registered in this account.' },
    mail: 'Your Orla Vadidevi card',
  },
  'personal data, by question': {
    as: ana,
    // Only the landline changes, so the mobile number reported at the end is still the one ana
    // had.
    begin: () => start(change),
    met: ['AccountSecurityQuestions'],
    end: 'UpdateProfile',
    inputs: { ShowSuccess: true, NewMobile: ana.holder.mobile },
  },
  'personal data that stays as it is, by code': {
    as: ana,
    // The code is accepted and the change itself is refused, because of the field it names.
    begin: () => start({ ...change, MemUpdFields: 'LastName' }, 'code'),
    met: ['OneTimePassword'],
    end: 'UpdateProfile',
    inputs: { ShowFailed: true, FailedMessage: 'These details can only be changed at a Customer Service Counter.' },
  },
  'a new password, by question': {
    as: ana,
    begin: () => newPassword(ana),
    met: ['ChangePassSecQuestion'],
    end: 'ChangePassword',
    inputs: { Email: ana.email, SuccessChangePass: true },
    mail: 'If it was not you who changed it',
  },
  'a new password, by code': {
    as: ben,
    begin: () => newPassword(ben),
    met: ['ChangePassOTP'],
    end: 'ChangePassword',
    inputs: { Email: ben.email, SuccessChangePass: true },
  },
  'a mobile number while signing in': {
    begin: async () => {
      // Signing in comes first, then a code is requested for the new number from the place of the
      // sign-in, and only then does the step open.
      await callServer(ProcessLogin, { Email: carla.email, Password: PASSWORD })
      await callServer(OTPGen, { cardnum: card(carla), mobile: NEW_MOBILE }, { place: 'MainFlow/LoginValidationStage4' })
      await goTo('LoginOTP')
    },
    met: ['LoginOTP', 'You have successfully updated your mobile number.'],
    end: 'Home',
    inputs: { Confirmed: true },
  },
  'a forgotten address, by code': {
    begin: async () => goTo('FCOTP', { Type: 'FGEMAIL', ...(await forgotten()) }),
    met: ['FCOTP', recovered],
    end: 'Login',
    inputs: { FCEmail: ana.email },
    mail: `You sign in to TAVO with this email address: ${ana.email}`,
  },
  'a forgotten address, by question': {
    // The question is drawn before the step opens and is handed over with its id. With WithOTP set
    // to False the right answer is enough, so no code step is in the list.
    begin: async () => {
      const { EmailAddress, CardNumber } = await forgotten()
      const { Response } = await callServer(SecurityQuestionRandom, { email: EmailAddress, reqtype: 'FGEMAIL', remarks: '-' })
      const question = { RandomSecQuestion: Response.RandomQuestion, SecQId: Response.SQId }
      await goTo('FCSecurityQuestion', {
        ReqType: 'FGEMAIL',
        WithOTP: 'False',
        RegEmail: EmailAddress,
        CardNoToBlock: CardNumber,
        ...question,
      })
    },
    met: ['FCSecurityQuestion', recovered],
    end: 'Login',
    inputs: { FCEmail: ana.email },
  },
  'a forgotten password': {
    begin: async () => goTo('FCOTP', { Type: 'FGPW', ...(await forgotten()) }),
    met: ['FCOTP', linkSent],
    end: 'Login',
    mail: 'You have asked for a new password.',
  },
  'the card of a new member': {
    begin: () => goTo('RegOTP', { Step: 1, ...fe, NameOnCard: 'FE A NAVARRO', TAVOType: 1 }),
    met: ['RegOTP'],
    end: 'RegStep3',
    inputs: { CardNumberStep1: fe.CardNumber, NameOnCard: 'FE A NAVARRO', TAVOType: 1 },
  },
  'the account of a new member': {
    // The account step follows a confirmed card step on the same card. That first step is
    // confirmed in here, so the list in "met" holds only what the second one shows.
    begin: async () => {
      await goTo('RegOTP', { Step: 1, ...fe })
      await confirmAll()
      // The new mobile number stands after the spread and so replaces the one in the card's data.
      await goTo('RegOTP', { Step: 2, ...fe, MobileNumber: NEW_MOBILE, Email: 'fe@example.com', Password: PASSWORD })
    },
    met: ['RegOTP', thanks],
    end: 'Login',
    mail: 'open this link to activate your account',
  },
  'an online application': {
    // This journey has no card: the text sent in place of a card number when the code is requested
    // must return unchanged as InResult.
    begin: async () => {
      await callServer(OTPGen, { cardnum: 'RoRUZE Selling', mobile: NEW_MOBILE })
      await goTo('OSOneTimePassword', { InIPayURL: '/pay', InRemarks: 'NEW', InMobile: NEW_MOBILE, InResult: 'RoRUZE Selling' })
    },
    met: ['OSOneTimePassword'],
    end: 'IPAY88',
    inputs: { URL: '/pay', Request: 'NEW' },
  },
}

// Rows without inputs match whatever the last screen received, and rows without a mail text skip
// the mail.
test.each(Object.entries(roads))('%s is confirmed and done', async (_, { as, begin, met, end, inputs = {}, mail = '' }) => {
  if (as) await signInAs(as.email)
  await begin()
  expect(await confirmAll()).toEqual(met)
  expect(screenName()).toBe(end)
  expect(screenInputs()).toMatchObject(inputs)
  // The outbox holds the messages with codes as well. Looking at the last entry therefore also
  // checks that the operation's mail went out after the code.
  if (mail) expect((await phone.outbox()).at(-1)?.text).toContain(mail)
})

/**
 * Messages with codes are not counted: a test that has just used one still expects 0.
 */
const mails = async () => (await phone.mails()).length
/**
 * Counts what reached the server, including calls whose answer was lost on the way back.
 */
const calls = async (name: string) => (await phone.calls(name)).length

test('a card that is refused stays out of the account, and the member reads why', async () => {
  await signInAs(ben.email)
  // The check before the verification still uses the card's true name, since the helper takes it
  // from the shared record. Only the operation itself meets the wrong name.
  await start({ ...addition, CardName: 'SOMEBODY ELSE' })
  await answer(await phone.latestCode())
  expect(shown()).toContain('There is no card with this number and name.')
  await tap('OK')
  expect(screenName()).toBe('OneTimePassword')
  expect(await mails()).toBe(0)
})

test('points are moved once, however often the button is pressed and whatever fails afterwards', async () => {
  await signInAs(ben.email)
  await start(transfer)
  const code = await phone.latestCode()
  phone.offline = true
  await answer(code)
  expect(shown()).toContain('Please check your internet connection.')
  await tap('OK')
  phone.offline = false
  // Holding this request keeps the first press unfinished while the second one arrives.
  const balanceBefore = phone.hold('AccountDetails')
  // The code typed before is still in the field, so the button is pressed directly. Both clicks
  // run in one synchronous stretch, which leaves no time for the first to complete before the
  // second.
  await act(async () => {
    const confirm = control('Confirm')
    confirm.click()
    confirm.click()
  })
  await settled()
  phone.loseAnswer('AccountDetails')
  await perform(balanceBefore.release)
  expect(screenName()).toBe('PTScreen')
  expect(screenInputs()).toMatchObject({ isTransferSuccess: true })
  expect(await calls('PointsTransfer')).toBe(1)
})

test('wrong and old codes are told apart, and new ones can be had, one after a while', async () => {
  // Only intervals are faked. The countdown stands still until it is advanced, while the promises
  // and timeouts that other waiting may need run on.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  await signInAs(ben.email)
  await start(lost)
  await answer('000')
  expect(shown()).toContain('Please enter all six digits.')
  // The incomplete code before does not count as a try: it still takes three wrong codes until the
  // popup offers a new one.
  for (const end of ['incorrect. Please try again.', 'incorrect. Please try again.', 'Please click here to resend a new OTP.']) {
    if (popupText()) await tap('OK')
    await answer('000000')
    expect(shown()).toContain(end)
  }
  await tap('here')
  // Pressing during the countdown does nothing. The two requests are the one at the start and the
  // one from the popup's link.
  await tap('Send a new code in 11 s')
  expect(await calls('OTPGen')).toBe(2)
  // Once 301 seconds have passed, even the right code is refused, and as expired rather than
  // incorrect.
  await phone.local('clock', { seconds: 301 })
  await answer(await phone.latestCode())
  expect(shown()).toContain('Your OTP has already expired.')
  await tap('OK')
  await act(async () => vi.advanceTimersByTime(11_000))
  await tap('Send a new code')
  expect(await confirmAll()).toEqual(['OneTimePassword'])
  expect(screenName()).toBe('BlockCard')
})

const limits: Record<string, { use: () => Promise<void>; text: string }> = {
  'asking for too many codes': {
    use: async () => {
      vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
      await start(change, 'code')
      // The start has already requested one code, so four more make five requests. Advancing 11
      // seconds ends the countdown before the next press.
      for (let code = 0; code < 4; code++) {
        await tap('Send a new code')
        await act(async () => vi.advanceTimersByTime(11_000))
      }
    },
    text: 'You have exceeded the number of allowable OTP code requests.',
  },
  'too many wrong answers': {
    use: async () => {
      await start(change)
      for (let guess = 0; guess < 3; guess++) {
        // Closes the popup of the previous guess. The last popup stays open, because the test
        // reads it after this loop.
        if (popupText()) await tap('OK')
        await answer('guess')
      }
    },
    text: 'Your account has been blocked',
  },
}

test.each(Object.entries(limits))('%s blocks the account and signs the member out', async (_, { use, text }) => {
  await signInAs(ana.email)
  await use()
  expect(shown()).toContain(text)
  expect((await phone.outbox()).at(-1)?.text).toContain('blocked for 6 hours')
  await tap('OK')
  expect([screenName(), userId()]).toEqual(['Login', 0])
  // Signing in again with the right password shows that the block is held by the server, not just
  // by the phone.
  const { Response } = await callServer(ProcessLogin, { Email: ana.email, Password: PASSWORD })
  expect(Response.Message).toContain('blocked')
})

test.each([
  ['LostCard', lost, 'BlockCard', 'whether the card was blocked'],
  ['AddCard', addition, 'UpdateProfile', 'whether the card was added'],
])('%s is reported as unknown when neither its answer nor the cards arrive, and the cards come later', async (...row) => {
  const [operation, pending, end, text] = row
  await signInAs(ben.email)
  const before = await LocalUserCards.rows()
  await start(pending)
  // The operation reaches the server but its answer does not come back, and the cards that could
  // settle the matter fail too. The phone must then report the outcome as unknown and not send the
  // operation again.
  phone.loseAnswer(operation)
  await phone.local('answers', { operation: 'AccountDetails', error: { message: 'Closed.' } })
  await answer(await phone.latestCode())
  expect([screenName(), await calls(operation)]).toEqual([end, 1])
  expect(screenInputs()).toMatchObject({ FailedMessage: expect.stringContaining(text) })
  await refreshOutdatedCards()
  // The stored cards differ after the later refresh, which proves that the operation had taken
  // effect.
  expect(await LocalUserCards.rows()).not.toEqual(before)
})

test('after a lost answer to a change of the mobile number, a card is blocked with a code to the new one', async () => {
  await signInAs(ben.email)
  await start({ ...change, CardNumber: card(ben), MemUpdFields: 'Mobile', MemUpdNewData: NEW_MOBILE, MobileNumber: NEW_MOBILE }, 'code')
  phone.loseAnswer('MemberUpdateRealTime')
  await answer(await phone.latestCode())
  await start(lost)
  // The code for the blocking goes to the new number, although the phone never heard that the
  // change had succeeded.
  expect((await phone.outbox()).at(-1)).toMatchObject({ to: NEW_MOBILE })
  // The elements are evaluated from left to right, so the inputs are read after the last step is
  // confirmed.
  expect([await confirmAll(), screenInputs()]).toMatchObject([['OneTimePassword'], { IsSuccess: true }])
})

test('a question that the server sends in plain text is shown as it came', async () => {
  await signInAs(ana.email)
  const question = { MessageCode: DONE, RandomQuestion: 'In which town did your parents meet?', SQId: '2' }
  await phone.local('answers', { operation: 'SecurityQuestionRandom', outputs: { Response: question } })
  await phone.local('answers', { operation: 'Decryption', error: { message: 'Bad data.' }, times: 2 })
  await start(change)
  expect(shown()).toContain(question.RandomQuestion)
  await answer(ANSWER)
  expect((await phone.calls('SecurityQuestionAnswers'))[0]).toMatchObject({ sqid: question.SQId })
})

test('a lost card is blocked from a phone whose storage is full', async () => {
  await signInAs(ben.email)
  await start(lost)
  const { table } = LocalLastSyncDate
  // Set up after the start, so the failing inserts hit what is stored from here on. The blocking
  // must still count as a success.
  await debugQuery(`CREATE TRIGGER full BEFORE INSERT ON "${table}" BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END`)
  // Dropped even when an expectation fails, as the trigger would otherwise stay in the database.
  onTestFinished(() => debugQuery('DROP TRIGGER full').then(() => {}))
  await answer(await phone.latestCode())
  expect([screenName(), screenInputs()]).toMatchObject(['BlockCard', { IsSuccess: true }])
})

test('when the cards cannot be fetched after a blocking, the mail is still sent and the cards come later', async () => {
  await signInAs(ben.email)
  await start(lost)
  await phone.failCall('AccountDetails')
  await answer(await phone.latestCode())
  expect((await phone.outbox()).at(-1)?.subject).toBe('Successful Card Blocking')
  await refreshOutdatedCards()
  expect((await LocalUserCards.Get(card(ben)))?.CardStatus).toBe('3')
})

test('when the cards cannot be fetched after an addition, the mail still names the right programme', async () => {
  await signInAs(ben.email)
  await start(addition)
  await phone.failCall('AccountDetails')
  await answer(await phone.latestCode())
  expect((await phone.outbox()).at(-1)?.text).toContain('Your Orla Vadidevi card')
})

test.each([
  [change, change.CardNumber],
  [transfer, '-'],
])('another question for $ReqType is drawn with the remarks of its step', async (pending, remarks) => {
  await signInAs(ana.email)
  await start(pending, 'question')
  // The server's log blanks the remarks.
  const sent = vi.spyOn(globalThis, 'fetch')
  // The spy is placed after the start, so its first call is the request for another question. The
  // values are compared in order, which fixes the order of the inputs as well.
  onTestFinished(() => sent.mockRestore())
  await tap('Ask me another question')
  const { inputs } = JSON.parse(String(sent.mock.calls[0]?.[1]?.body))
  expect(Object.values(inputs)).toEqual([ana.email, pending.ReqType, remarks, 'SecQuestionRandom.dtd', 'SECRAN'])
})

test('a recovery that ends in a block also ends the session of the guest', async () => {
  const { Response } = await callServer(SecurityQuestionRandom, { email: ana.email, reqtype: 'FGPW', remarks: '-' })
  await goTo('FCSecurityQuestion', { ReqType: 'FGPW', RegEmail: ana.email, SecQId: Response.SQId })
  for (let guess = 0; guess < 3; guess++) {
    await answer('guess')
    await tap('OK')
  }
  expect([screenName(), await calls('User_Logout')]).toEqual(['Login', 1])
})

test('a resend without a connection does not count, and the link in the popup works during the countdown', async () => {
  await signInAs(ben.email)
  await start(lost)
  phone.offline = true
  for (let time = 0; time < 4; time++) await tap('Send a new code')
  phone.offline = false
  await tap('Send a new code')
  for (let guess = 0; guess < 3; guess++) {
    if (popupText()) await tap('OK')
    await answer('000000')
  }
  await tap('here')
  // Three codes: one at the start, one from the resend online and one from the popup's link. Had
  // the four attempts offline counted, the limit would have blocked the account.
  expect([await calls('OTPGen'), await calls('BlockAccount')]).toEqual([3, 0])
})

test.each([
  ['an address', () => perform(() => openAddress(`/RiROZAd2/FCSecurityQuestion?ReqType=FGPW&RegEmail=${ana.email}&SecQId=1`))],
  ['another journey', () => goTo('FCSecurityQuestion', { ReqType: 'UM', RegEmail: ana.email, MobileNo: NEW_MOBILE })],
])('a verification step takes no request from %s', async (_, openStep) => {
  await openStep()
  expect(screenName()).toBe('Login')
})

test.each([
  ['OneTimePassword', { RequestType: 'UM', CardNumber: card() }, 'CardDetails'],
  ['AccountSecurityQuestions', { ReqType: 'PT', CardNoToBlock: card() }, 'CardDetails'],
  ['PTSecurityQuestions', { PTType: 'LC', PtsTransSrcCard: card() }, 'PTScreen'],
  ['ChangePassOTP', { RequestType: 'MPD', Password: PASSWORD }, 'ChangePassword'],
  ['ChangePassSecQuestion', { ReqType: 'UM', Password: PASSWORD }, 'ChangePassword'],
  ['FCOTP', { Type: 'UM', CardNumber: card() }, 'Login'],
])('%s refuses the request type of another journey', async (step, inputs, start) => {
  // In this test "start" is the expected screen and hides the helper of that name.
  await signInAs(ana.email)
  await goTo(step, inputs)
  expect(screenName()).toBe(start)
})

test.each([
  ['PTScreen', 'isTransferSuccess=true&isAmountSuccess=500'],
  ['PTScreen', 'PopUpBoolean=true&FailedMessage=Call+this+number'],
  ['BlockCard', 'IsSuccess=true'],
  ['ChangePassword', 'SuccessChangePass=true'],
  ['UpdateProfile', 'ShowFailed=true&FailedMessage=Call+this+number'],
])('the address %s?%s reports no result', async (screen, parameters) => {
  await signInAs(ana.email)
  await startApp('Home', { [screen]: 'real' })
  await followLink(`/RiROZAd2/${screen}?${parameters}`)
  // The parameters are those with which a finished operation opens these screens. Coming from an
  // address they must show no popup.
  expect([screenName(), popupText()]).toEqual([screen, undefined])
})

test('a step without its operation leads to where the journey starts', async () => {
  await signInAs(ana.email)
  await goTo('PTOTP')
  expect(screenName()).toBe('PTScreen')
})

test.each([
  ['while the code is checked begins nothing', 'OTPVal', 'CardDetails', 0],
  ['while points move hears what has come of it', 'PointsTransfer', 'PTScreen', 1],
])('who leaves %s', async (_, operation, end, transfers) => {
  await signInAs(ben.email)
  await start(transfer)
  const code = await phone.latestCode()
  // The hold is set before the answer, so the member leaves while the call is under way. A held
  // code check must lead to no transfer, whereas a transfer already sent brings the member back to
  // PTScreen with its result.
  const call = phone.hold(operation)
  await answer(code)
  await goTo('CardDetails')
  await perform(call.release)
  expect(screenName()).toBe(end)
  expect(await calls('PointsTransfer')).toBe(transfers)
})
