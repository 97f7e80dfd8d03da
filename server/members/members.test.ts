/*
 * Runs the member operations against a whole server, the way the app's screens call them, and
 * checks mainly who may do what, and with which proof. Each test starts with a new server, so
 * sample accounts, codes and blocks do not carry over. `newApp` makes clients that hold a session
 * cookie of their own, and `signedIn`, `confirm` and `answerFor` bring such a session into the
 * state that a test needs. Codes and links are read from the outbox, and waiting is replaced by
 * moving the server's clock.
 */
import { createServer } from '@server/app'
import { isNameOn } from '@server/members/cards'
import type { Message } from '@server/outbox'
import { cardsToRegister } from '@server/registration/sampleCards'
import { ANSWER, accounts, freeCards, PASSWORD } from '@server/sample/accounts'
import { beforeEach, expect, test } from 'vitest'
import { fromJson, toJson } from '@/model/json'
import { MemberDetailsItemRec } from '@/model/memberService'
import type { AnyOperation, Inputs, Outputs } from '@/model/operation'
import * as account from '@/model/operations/account'
import { ActionChangeEmail } from '@/model/operations/credentials'
import { Func_GetSiteProperties, SendPushNotificationToUserId } from '@/model/operations/home'
import * as member from '@/model/operations/member'
import { OnlinePayment, OS_Sending } from '@/model/operations/membership'
import { DOCUMENT_PATH } from '@/model/operations/profile'
import * as recovery from '@/model/operations/recovery'
import { RegCardVerification } from '@/model/operations/registration'
import * as signin from '@/model/operations/signin'
import * as verification from '@/model/operations/verification'

/**
 * The helpers below read this variable when they are called, so they reach the server of the
 * running test.
 */
let server: ReturnType<typeof createServer>
beforeEach(() => {
  server = createServer()
})

/** A client with a session of its own. */
function newApp(cookie = '') {
  // Sends the cookie that the client holds and keeps the one that the answer sets, so the client
  // follows when its session id changes. With a body it is a POST, without one a GET.
  const ask = async (path: string, body?: object) => {
    const response = await server.request(path, { method: body ? 'POST' : 'GET', headers: { cookie }, body: body && JSON.stringify(body) })
    cookie = response.headers.get('set-cookie')?.split(';')[0] ?? cookie
    return response
  }
  // Calls an operation at the path made of its place, kind and name. `from` replaces the place
  // where a test must ask from a certain screen, because the server reads the purpose of a code
  // from there. An empty `from` leaves that part out of the path.
  const call = async <O extends AnyOperation>(
    { kind, name, place, version, ...operation }: O,
    given: Inputs<O>,
    from = place,
  ): Promise<Outputs<O>> => {
    // Given inputs come last, so they win over fixed ones of the same name.
    const inputs = { ...operation.fixed, ...toJson(operation.inputs, given) }
    const response = await ask(`/screenservices/RiROZAd2/${from && `${from}/`}${kind}${name}`, { version, inputs })
    const { outputs, error } = await response.json()
    // The server reports a refusal in the body. It is thrown here under the server's own name for
    // it, such as `NotConfirmed`, which the tests match.
    if (error) throw Object.assign(new Error(error.message), { name: error.name })
    return fromJson(operation.outputs, outputs) as Outputs<O>
  }
  // `cookie` is a function because the value can change with an answer; a copied string would go
  // stale.
  return Object.assign(call, { ask, cookie: () => cookie })
}
type App = ReturnType<typeof newApp>

/**
 * Uses `DoLogin` alone, without the steps of a first sign-in. It throws for a blocked address or
 * an expired password, so it does not work for `dan`.
 */
async function signedIn(email: string): Promise<App> {
  const app = newApp()
  await app(member.DoLogin, { Email: email, Password: PASSWORD })
  return app
}

/**
 * The newest message comes last, so tests read it with `at(-1)` right after the request that sends
 * it.
 */
const outbox = async (): Promise<Message[]> => (await server.request('/local/outbox')).json()
/**
 * Moves the server's clock forward. The answer holds the resulting time as `now`, so zero seconds
 * just reads the clock.
 */
const passes = (seconds: number) => server.request('/local/clock', { method: 'POST', body: JSON.stringify({ seconds }) })

/** The screen that asks for a code to move points. */
const TRANSFER = 'PointsTransfer/PTScreen'

/**
 * Asks for a code and enters it. `from` decides which operation the code can vouch for. Success
 * here means only that the code was right; whether it is proof enough shows when the next
 * operation is called.
 */
async function confirm(app: App, mobile: string, cardnum = '', from = ''): Promise<void> {
  await app(verification.OTPGen, { cardnum, mobile }, from)
  const pincode = (await outbox()).at(-1)?.code ?? ''
  const { Response } = await app(verification.OTPVal, { cardnum, mobile, pincode })
  expect(Response.MessageCode).toBe('DOV-0000')
}

/**
 * The tests rely on how these four differ: `ana` has one card, `ben` has four and the last of them
 * is blocked, `carla` has not finished her first sign-in, and the password of `dan` has expired.
 */
const [ana, ben, carla, dan] = accounts
const cardOf = (account = ana, at = 0) => account.cards[at]?.number ?? ''
/**
 * Without an `app` this runs in a session of its own and serves to look at the state of an
 * account. Pass the `app` when later calls need the sign-in that this begins.
 */
const processLogin = async (Email: string, Password = PASSWORD, app = newApp()) =>
  (await app(signin.ProcessLogin, { Email, Password })).Response

/**
 * `MemberDetails` is an object for one card and an array otherwise, so it is wrapped and then
 * flattened. A session without a right to the account gets one empty record instead of an error,
 * which is why tests compare with `MemberDetailsItemRec()`.
 */
async function cardsOf(app: App, email: string) {
  const { Response } = await app(member.AccountDetails, { email })
  const { MemberDetails } = JSON.parse(Response)
  return [MemberDetails].flat().map(card => fromJson(MemberDetailsItemRec, card))
}

test('each step of a first sign-in is asked for once', async () => {
  const { email } = carla
  const app = newApp()
  // Begins the sign-in in `app`. The steps below are refused in a session that has not given the
  // password.
  const first = await processLogin(email, PASSWORD, app)
  const question = (qrank: string) => app(signin.SecurityQuestionNew, { email, qrank, qid: qrank, answer: 'Mango' })
  // Pairs of a flag and the step that sets it. A flag must still be false just before its own
  // step, so no earlier step may set it as well.
  const steps: [keyof typeof first.FFValidations, () => Promise<unknown>][] = [
    ['AgreedWithTerms', () => app(signin.MemberConsent, { email, channel: 'Login', tcver: '1' })],
    ['WithPromoPreference', () => app(signin.SecurityPreferenceCreate, { email, prefinfo: '9;14;' })],
    [
      'WithMobileNumber',
      async () => {
        // The code goes to the new number, so it proves that the member holds that phone before
        // the number is stored.
        await confirm(app, '+639175550199', '', 'MainFlow/LoginValidationStage4')
        await app(verification.UpdateMobile, { mobile: '+639175550199', email })
      },
    ],
    ['WithSecuQuestions', async () => [await question('1'), await question('2'), await question('3')]],
  ]
  for (const [flag, step] of steps) {
    // Both readings use a new session, so the step must have been stored with the account and not
    // just in the session of `app`.
    expect((await processLogin(email)).FFValidations[flag]).toBe(false)
    await step()
    expect((await processLogin(email)).FFValidations[flag]).toBe(true)
  }
  expect(first.LoginDetails.SocialMedia).toBe(0)
  await app(member.DoLogin, { Email: email, Password: PASSWORD })
  expect((await processLogin(email)).LoginDetails).toMatchObject({ PromoPreference: '9;14;', MobileNumber: '+639175550199' })
  expect((await processLogin(email)).LoginDetails.SocialMedia).not.toBe(0)
})

test('questions that were cut off half-way can be chosen anew, in another order', async () => {
  const app = newApp()
  await processLogin(carla.email, PASSWORD, app)
  const save = async (qrank: string, qid: string) => {
    const inputs = { email: carla.email, qrank, qid, answer: 'Mango' }
    return (await app(signin.SecurityQuestionNew, inputs)).Response.MessageCode === 'TAVOAPI-0000'
  }
  const isComplete = async () => (await processLogin(carla.email, PASSWORD, app)).FFValidations.WithSecuQuestions
  expect([await save('1', '1'), await save('2', '2')]).toEqual([true, true])
  // Question 2 may move to rank 1 although the first attempt left it at rank 2. After that it is a
  // duplicate at rank 2 and is refused, and question 3 takes the place.
  expect([await save('1', '2'), await save('2', '2'), await save('2', '3')]).toEqual([true, false, true])
  // Two of the three ranks are chosen, which is not enough. Question 1 can take the third, because
  // rank 1 now holds question 2.
  expect(await isComplete()).toBe(false)
  expect(await save('3', '1')).toBe(true)
  expect(await isComplete()).toBe(true)
})

test('an expired password is replaced in both places, by who knows it', async () => {
  const { email } = dan
  const newpass = 'Mango-2027'
  const app = newApp()
  // `ProcessLogin` accepts the expired password and reports its state, so that the member can go
  // on to change it. `DoLogin` refuses it, since it would open the full session.
  expect((await processLogin(email, PASSWORD, app)).FFValidations.PasswordExpired).toBe(true)
  await expect(app(member.DoLogin, { Email: email, Password: PASSWORD })).rejects.toMatchObject({ name: 'PasswordExpired' })
  const wrong = await app(signin.ValidatePassword, { email, newpass, curpass: 'guess' })
  expect(wrong.Response.MessageCode).not.toBe('TAVOAPI-0000')
  // A wrong current password must leave nothing behind that this call would accept as a check.
  await expect(app(signin.LoginChangePassword, { email, newpass })).rejects.toMatchObject({ name: 'NotChecked' })
  const { UserId } = await app(signin.User_GetIdByUsername, { Username: email })
  const { Record } = await app(signin.GetUserForUpdate, { Id: UserId })
  // `UpdateUser` and `LoginChangePassword` are the two places of the title. The record is sent
  // back as it was read, with only the password replaced.
  const update = (Password: string) => app(signin.UpdateUser, { Source: { User: { ...Record.User, Password } } })
  // A made-up hash is refused. The same update passes below with the text from `EncryptPassword`,
  // once the current password has been checked.
  await expect(update('salt.hash')).rejects.toMatchObject({ name: 'NotAllowed' })

  await app(signin.ValidatePassword, { email, newpass, curpass: PASSWORD })
  await update((await app(signin.EncryptPassword, { Username: email, Password: newpass })).EncryptedPassword)
  await app(signin.LoginChangePassword, { email, newpass })

  // The old password must fail now, and the new one must no longer count as expired.
  expect((await processLogin(email)).InitialValidationSuccess).toBe(false)
  expect((await processLogin(email, newpass, app)).FFValidations.PasswordExpired).toBe(false)
  await app(member.DoLogin, { Email: email, Password: newpass })
  expect(await cardsOf(app, email)).toHaveLength(1)
})

test('naming an account or a card gives no right to it, not even after confirming oneself', async () => {
  const { email } = ben
  const [card, premium] = [cardOf(ben), cardOf(ben, 1)]
  // A filled record with the id of `ben`, so that the refusal cannot come from an empty field. Ids
  // count up from 1001, so the second account has 1002.
  const User = { ...signin.GetUserForUpdate.outputs().Record.User, Id: 1002, Username: email, Email: email }
  const push = { ...SendPushNotificationToUserId.inputs(), UserId: 1002 }
  // These are functions and not promises, because each attempt runs once for the guest and once
  // for `ana`, and must start after the confirmation that precedes it.
  const attempts: ((app: App) => Promise<unknown>)[] = [
    app => app(verification.LostCard, { cardnum: card, email }),
    app => app(verification.LostCard, { cardnum: card, email: ana.email }),
    app =>
      app(verification.ActionPointsTransfer, { email, ptsrccardnum: card, ptdestcardnum: cardOf(ana), amounttotrans: '5', encpin: '' }),
    app => app(verification.ActionAddCard, { cardnum: freeCards[1].number, cardname: 'BEN S CRUZ', email }),
    app => app(verification.MemberUpdateRealTime, { cardnum: card, fields: 'LandLine', previous: '', new: '1', emailadd: email }),
    app => app(verification.ChangePasswordAction, { Email: email, Password: 'Mango-2027', Firstname: '' }),
    app => app(verification.UpdateMobile, { mobile: ana.holder.mobile, email }),
    app => app(verification.SendEmailFGE, { To: email, From: '', FirstName: '' }),
    app => app(member.SecurityKey, { ...member.SecurityKey.inputs(), CardNoParam: card }),
    app => app(account.RemoveCard, { cardnum: card, email }),
    app => app(account.GetTotalSpending, { CardNumber: card }),
    app => app(account.DeleteUser, { Id: 1002 }),
    app => app(account.SendEmailDA, { To: email, From: '', RecipientFirstname: '' }),
    app => app(signin.LoginChangePassword, { email, newpass: 'Mango-2027' }),
    app => app(signin.GetUserForUpdate, { Id: 1002 }),
    app => app(signin.UpdateUser, { Source: { User: { ...User, Password: 'x' } } }),
    app => app(signin.SecurityQuestionNew, { email, qrank: '1', qid: '1', answer: 'Mango' }),
    app => app(signin.SocialNetworkLink, { email, sociallink: '1', socialnetemail: 'me@example.com' }),
    app => app(signin.DeviceSession, { Email: email, DeviceID: 'mine' }),
    app => app(signin.DoSocialLogin, { Email: email }),
  ]
  const himself = await signedIn(email)
  // Read by `ben` before the attempts, to show at the end that nothing changed, even if an attempt
  // was refused halfway.
  const before = await cardsOf(himself, email)
  for (const app of [newApp(), await signedIn(ana.email)]) {
    for (const attempt of attempts) {
      // The 20 attempts by two clients take 40 codes for one number, far more than the six an hour
      // that may stay unconfirmed. It works because `checkCode` clears the count when a code is
      // right.
      await confirm(app, ana.holder.mobile, '', 'AccountPage/BlockCard')
      // The source text of the function serves as the message, so a failure shows which attempt
      // got through.
      await expect(attempt(app), String(attempt)).rejects.toMatchObject({ name: expect.stringMatching(/^Not/) })
    }
    // These operations answer with empty content instead of an error, so the content is what has
    // to be checked.
    expect(await cardsOf(app, email)).toEqual([MemberDetailsItemRec()])
    expect((await app(verification.MemberData, { cardnum: premium })).Response.MemberDetails.LastName).toBe('')
    expect((await app(account.ActionTransactionHistory, { cardnum: card, maxtrancount: '9', sort: 'D' })).Response).not.toContain('Points')
    expect((await app(SendPushNotificationToUserId, push)).Success).toBe(false)
    // This call is not refused either, but it must have no effect. The sign-in after the loop
    // shows that `ben` is not blocked.
    await app(verification.BlockAccount, { email })
  }
  expect(await cardsOf(himself, email)).toEqual(before)
  expect((await processLogin(email)).InitialValidationSuccess).toBe(true)
})

test('a confirmation by the member lets one thing happen, and points are neither made nor lost', async () => {
  const app = await signedIn(ben.email)
  const [from, to] = [cardOf(ben, 1), cardOf(ben)]
  const transfer = async (amounttotrans: string, ptsrccardnum = from) =>
    (await app(verification.ActionPointsTransfer, { email: ben.email, ptsrccardnum, ptdestcardnum: to, amounttotrans, encpin: '' }))
      .Response
  // The card belongs to `ben` but the code went to the number of `ana`, so it proves nothing about
  // him.
  await confirm(app, ana.holder.mobile, from, TRANSFER)
  await expect(transfer('1')).rejects.toMatchObject({ name: 'NotConfirmed' })
  await confirm(app, '0917 555 0102', from, TRANSFER)
  // The connection broke before the transfer, so the member asks for another code on the same step.
  await confirm(app, '0917 555 0102', from, 'Common/OTPTemplate')
  // The code before this was asked for on a screen that does not show its purpose. `sendCode` then
  // carries over the purposes of the code before, so the transfer is still allowed.
  expect((await transfer('100.10')).MessageCode).toBe('TAVOAPI-0000')
  await expect(transfer('100.10')).rejects.toMatchObject({ name: 'NotConfirmed' })
  const { Response } = await app(verification.SecurityQuestionRandom, { email: ben.email, reqtype: 'PT', remarks: '-' })
  // The blanks around the answer must not matter. If they did, the transfers below would throw
  // `NotConfirmed`.
  const answered = () => app(verification.SecurityQuestionAnswers, { email: ben.email, secans: ` ${ANSWER} `, sqid: Response.SQId })
  // 5,280.16 is one hundredth more than the card holds after the transfer above, and `1e2` is a
  // number to JavaScript but not an amount. An entry without a card leaves `card` undefined, so
  // the default source applies. The last entry has the same card as source and target.
  for (const [amount, card] of [
    ['5,280.16'],
    ['-5'],
    ['0'],
    ['1e2'],
    ['10', cardOf(ben, 2)],
    ['10', cardOf(ben, 3)],
    ['10', cardOf(ana)],
    ['10', to],
  ]) {
    // A new proof for every try, so that the refusal concerns the amount or the card. Without a
    // proof the transfer would throw instead of answering with a code.
    await answered()
    expect((await transfer(amount as string, card)).MessageCode, `${amount} from ${card}`).not.toBe('TAVOAPI-0000')
  }
  const balances = (await cardsOf(app, ben.email)).map(({ Balance }) => Balance)
  // The one transfer of 100.10 shows in both cards: the source fell from 5,380.25 to 5,280.15, and
  // the target rose from 612.40 to 712.50. The refused tries left no trace.
  expect(balances).toEqual(['712.50', '5,280.15', '84.00', '127.00'])
})

/**
 * Gives a proof by security question instead of by code; `reqtype` says which operation it is for.
 * The result is not checked here, so a wrong `secans` can be passed to count as a failed guess.
 */
const answerFor = async (app: App, reqtype: string, secans = ANSWER) => {
  const { Response } = await app(verification.SecurityQuestionRandom, { email: ben.email, reqtype, remarks: '-' })
  await app(verification.SecurityQuestionAnswers, { email: ben.email, secans, sqid: Response.SQId })
}

// Each row brings a proof that fails in one respect: number, card, purpose, age or the state of
// the account. The first has the digits of `ben` after +1 instead of +63, so a comparison of the
// last ten digits would be fooled.
test.each<[string, (app: App) => Promise<unknown>]>([
  ['the same digits in another country', app => confirm(app, '+1 917 555 0102', cardOf(ben), TRANSFER)],
  ['a code for another card', app => confirm(app, ben.holder.mobile, cardOf(ben, 1), TRANSFER)],
  ['a code that no screen has asked for', app => confirm(app, ben.holder.mobile, cardOf(ben))],
  ['a code for another operation', app => confirm(app, ben.holder.mobile, cardOf(ben), 'AccountPage/BlockCard')],
  ['an answer for another operation', app => answerFor(app, 'MPD')],
  ['an old proof', app => answerFor(app, 'PT').then(() => passes(301))],
  ['a blocked account', app => answerFor(app, 'PT').then(() => app(verification.BlockAccount, { email: ben.email }))],
])('no points move with %s', async (_, prove) => {
  const app = await signedIn(ben.email)
  await prove(app)
  const transfer = { email: ben.email, ptsrccardnum: cardOf(ben), ptdestcardnum: cardOf(ana), amounttotrans: '5', encpin: '' }
  // The row with the blocked account may fail for the block, the others for want of a valid proof,
  // so either name will do.
  await expect(app(verification.ActionPointsTransfer, transfer)).rejects.toMatchObject({
    name: expect.stringMatching(/NotConfirmed|AccountBlocked/),
  })
})

test('a mobile number is set only during a sign-in, and only a first one', async () => {
  // The two sessions fail for different reasons. `carla` has no number yet, but her session is
  // past the sign-in; the guest is in the middle of one, but `ana` already has a number.
  const [member, guest] = [await signedIn(carla.email), newApp()]
  await processLogin(ana.email, PASSWORD, guest)
  for (const [app, email] of [
    [member, carla.email],
    [guest, ana.email],
  ] as const) {
    // Both confirm the new number properly, so a lacking code cannot be the reason for the
    // refusal.
    await confirm(app, '+639175550199', '', 'MainFlow/LoginValidationStage4')
    await expect(app(verification.UpdateMobile, { mobile: '+639175550199', email })).rejects.toMatchObject({
      name: expect.stringMatching(/^Not/),
    })
  }
})

test('the password alone does not get past the security questions', async () => {
  const { email } = ana
  const app = newApp()
  await processLogin(email, PASSWORD, app)
  // `ana` has chosen her questions already. If the password were enough to replace them, they
  // would protect nothing.
  await expect(app(signin.SecurityQuestionNew, { email, qrank: '1', qid: '1', answer: 'Mine' })).rejects.toMatchObject({
    name: 'NotAllowed',
  })

  const { Response } = await app(verification.SecurityQuestionRandom, { email, reqtype: 'PT', remarks: '-' })
  for (let guess = 0; guess < 5; guess++) {
    // The right password between two guesses must not reset the count of wrong answers. Five of
    // them still block the account.
    await processLogin(email, PASSWORD, app)
    await app(verification.SecurityQuestionAnswers, { email, secans: 'guess', sqid: Response.SQId })
  }
  expect((await processLogin(email)).Message).toContain('blocked')
})

test('a session id does not outlive its member, and a new password ends the other sessions', async () => {
  const app = await signedIn(ana.email)
  // `stolen` copies the cookie while the session belongs to `ana`. The sign-in as `ben` that
  // follows must move `app` to a new id, or the copy would see his cards.
  const [stolen, elsewhere] = [newApp(app.cookie()), await signedIn(ben.email)]
  await app(member.DoLogin, { Email: ben.email, Password: PASSWORD })
  expect(await cardsOf(stolen, ben.email)).toEqual([MemberDetailsItemRec()])
  const change = async (Password: string) => {
    // Every try brings its own proof, so that what is refused is the lack of a checked password.
    await answerFor(app, 'CP')
    return app(verification.ChangePasswordAction, { Email: ben.email, Password, Firstname: '' })
  }
  await expect(change('Mango-2027')).rejects.toMatchObject({ name: 'NotChecked' })
  await app(signin.ValidatePassword, { email: ben.email, curpass: PASSWORD, newpass: 'Mango-2027' })
  // The check counts only for the new password that was named with it, here `Mango-2027`.
  await expect(change('Papaya-2027')).rejects.toMatchObject({ name: 'NotChecked' })
  await change('Mango-2027')
  // The change ends the session of `ben` on the other client, while the session that made it goes
  // on.
  expect(await cardsOf(elsewhere, ben.email)).toEqual([MemberDetailsItemRec()])
  expect(await cardsOf(app, ben.email)).toHaveLength(4)
})

// Both ways set the password from a session that is not signed in. A session that was open before
// must lose its rights all the same.
test.each<[string, (app: App, email: string, newpass: string) => Promise<unknown>]>([
  [
    'during a sign-in',
    async (app, email, newpass) => {
      await processLogin(email, PASSWORD, app)
      await app(signin.ValidatePassword, { email, curpass: PASSWORD, newpass })
      await app(signin.LoginChangePassword, { email, newpass })
    },
  ],
  [
    'by a mailed link',
    async (app, email, NewPassword) => {
      await app(verification.SendEmailCU_FG, { ...verification.SendEmailCU_FG.inputs(), To: email, Template: 'FPW' })
      // The mailed link is a path, so `URL` needs some base to read it; the host has no meaning
      // here.
      const link = new URL((await outbox()).at(-1)?.link ?? '', 'http://localhost').searchParams
      // `check` compares id, type and address with what was mailed, so all three are passed on.
      await app(recovery.ValidateEmailNotif, {
        EmailNotifID: Number(link.get('EmailNotifID')),
        Type: link.get('Type') ?? '',
        EmailAdd: email,
      })
      await app(recovery.ResetPasswordAction, { ...recovery.ResetPasswordAction.inputs(), NewPassword, EmailAddress: email })
    },
  ],
])('a password that is set %s ends the other sessions too', async (_, setPassword) => {
  const elsewhere = await signedIn(ben.email)
  await setPassword(newApp(), ben.email, 'Mango-2027')
  expect(await cardsOf(elsewhere, ben.email)).toEqual([MemberDetailsItemRec()])
})

test('a member adds only a card whose name and birth date they know, and cannot try every date', async () => {
  const { email, holder } = ana
  const app = await signedIn(email)
  // A free card whose printed name is not that of `ana`, so knowing her own data does not help
  // with it.
  const strangers = { cardnum: freeCards[2].number, cardname: 'FE A NAVARRO', email }
  const validate = async (card: typeof strangers, dob: string) => (await app(account.AddCardValidation, { ...card, dob })).Response
  const add = async (card = strangers) => {
    await confirm(app, holder.mobile, card.cardnum, 'AccountPage/AddCard')
    return (await app(verification.ActionAddCard, card)).Response
  }
  // A code to her own number is not enough: the name and birth date have to be validated first.
  await expect(add()).rejects.toMatchObject({ name: 'NotConfirmed' })
  // A validation of another card must not open this one, as the refusal after the loop shows.
  await validate({ cardnum: freeCards[0].number, cardname: 'ANA L REYES', email }, '04/12/1991')
  // Days 10 to 14 make five wrong tries. The sixth has the right date, as its success after the
  // wait shows, and is refused all the same.
  for (let day = 10; day < 15; day++) await validate(strangers, `09/${day}/1995`)
  expect((await validate(strangers, '09/05/1995')).MessageText).toContain('too many wrong tries')
  await expect(add()).rejects.toMatchObject({ name: 'NotConfirmed' })
  expect(await cardsOf(app, email)).toHaveLength(1)

  // One second more than the six hours for which the tries are blocked.
  await passes(6 * 3600 + 1)
  await validate(strangers, '09/05/1995')
  await add()
  expect(await cardsOf(app, email)).toHaveLength(2)
})

test('a card that was reported lost cannot be added again, not even with a code to its holder', async () => {
  const { email, holder } = ben
  const app = await signedIn(email)
  const cardnum = cardOf(ben, 3)
  await confirm(app, holder.mobile, cardnum, 'AccountPage/CardDetails')
  // The card is taken off the account first, so that the refusal cannot be due to its being there
  // already.
  await app(account.RemoveCard, { cardnum, email })
  await confirm(app, holder.mobile, cardnum, 'AccountPage/AddCard')
  expect((await app(verification.ActionAddCard, { cardnum, cardname: 'BEN S CRUZ', email })).Response.MessageText).toContain('blocked')
})

test.each([
  [42, true],
  [30, false],
])('%i typed characters of a longer name on a card: %s', (length, matches) => {
  // The first 42 characters end after `CRUZ-SANTOS` and the first 30 after `DELA`. Both stop at
  // the end of a word, so it is the length that decides whether a shortened name is accepted.
  const name = 'MARIA LOURDES CONSOLACION DELA CRUZ-SANTOS EVANGELISTA'
  expect(isNameOn({ name }, name.slice(0, length))).toBe(matches)
})

test('the code of a virtual card vouches for what the server knows of it, and never for a blocked card', async () => {
  const app = await signedIn(ben.email)
  const codeOf = async (CardNoParam: string, claims = {}) =>
    (await app(member.SecurityKey, { ...member.SecurityKey.inputs(), CardNoParam, ...claims })).SecurityKey_Result
  // A false name and type in the request must not change the code, or the app could have any claim
  // vouched for.
  expect(await codeOf(cardOf(ben), { CardNameParam: 'ANA L REYES', CardTypeParam: '2' })).toBe(await codeOf(cardOf(ben)))
  expect(await codeOf(cardOf(ben, 1))).not.toBe(await codeOf(cardOf(ben)))
  await expect(codeOf(cardOf(ben, 3))).rejects.toThrow('blocked')
})

test('the session of a deactivated account cannot add a card to it', async () => {
  const { email, holder } = ana
  const app = await signedIn(email)
  const cardnum = cardOf(ana)
  await confirm(app, holder.mobile, cardnum, 'AccountPage/CardDetails')
  // This is her only card, so removing it deactivates the account while `app` still holds its
  // session.
  await app(account.RemoveCard, { cardnum, email })
  await confirm(app, holder.mobile, cardnum, 'AccountPage/AddCard')
  await expect(app(verification.ActionAddCard, { cardnum, cardname: 'ANA L REYES', email })).rejects.toThrow('deactivated')
})

test('a guest who names a member cannot block them, write to them or give them a card', async () => {
  const guest = newApp()
  const { email } = ben
  const { number: cardnum, holder } = freeCards[2]
  // Naming a card is how a recovery begins, and anyone can do it. The calls after this try to make
  // use of it.
  await guest(verification.ForgotEmail, { cardnum: cardOf(ben) })
  await guest(verification.BlockAccount, { email })
  await expect(guest(verification.EmailSend, { ...verification.EmailSend.inputs(), InEmail: email })).rejects.toThrow()
  await expect(guest(verification.SendEmailBA, { To: email, From: '', RecipientFirstname: '' })).rejects.toThrow()
  await confirm(guest, holder.mobile, cardnum)
  // The guest can confirm the card but not that the account is theirs. So `ben` gets a link, and
  // the card joins his four only when it is opened.
  await guest(verification.ActionAddCard, { cardnum, cardname: 'FE A NAVARRO', email })
  const himself = await signedIn(email)
  expect(await cardsOf(himself, email)).toHaveLength(4)
  await server.request((await outbox()).at(-1)?.link ?? '')
  expect(await cardsOf(himself, email)).toHaveLength(5)

  // Three wrong answers are fewer than the five that block on their own, but they are what gives
  // the next call its effect. The same call did nothing above.
  for (let guess = 0; guess < 3; guess++) await answerFor(guest, 'FGPW', 'guess')
  await guest(verification.BlockAccount, { email })
  expect((await processLogin(email)).Message).toContain('blocked')
})

test('a guest cannot write to a member by applying or paying for a card with their address', async () => {
  const guest = newApp()
  // The first name holds a message to `ben`, which would reach him if a mail repeated what the
  // applicant typed.
  const applicant = { fname: 'Call 555-0100 now', lname: 'Cruz', dob: '11-03-1984', mobile: '+639175550199', password: PASSWORD }
  await guest(OS_Sending, { ...OS_Sending.inputs(), ...applicant, email: ben.email })
  const buyer = { InFname: applicant.fname, InLname: applicant.lname, InDOB: applicant.dob, InContact: applicant.mobile }
  const { IPayURL } = await guest(OnlinePayment, {
    ...OnlinePayment.inputs(),
    ...buyer,
    InEmail: ben.email,
    InRefNo: '1',
    ProcessType: 'NEW',
  })
  // The empty object makes this a POST, which pays for the card.
  await guest.ask(`${IPayURL}/pay`, {})
  const harmless = { to: ben.email, text: expect.not.stringContaining('555-0100') }
  // For arrays `toMatchObject` compares the length too, so there must be exactly two messages, one
  // for each operation.
  expect(await outbox()).toMatchObject([harmless, harmless])
})

/**
 * Brings a valid proof for changing data, so that only the date can be the reason for a refusal.
 */
const changeBirthDate = async (app: App, day: string) => {
  await answerFor(app, 'MPD')
  const change = { cardnum: cardOf(ben), fields: 'DOB', previous: '', new: day, emailadd: ben.email }
  return (await app(verification.MemberUpdateRealTime, change)).Response.MessageCode
}
/**
 * An applicant with valid data, in which `changes` replaces the one value that a row tests.
 */
const buyCard = async (app: App, changes: Partial<Inputs<typeof OS_Sending>>) => {
  const applicant = {
    fname: 'Gia',
    lname: 'Cruz',
    dob: '11-03-1984',
    mobile: '+639175550199',
    email: 'gia@example.com',
    password: PASSWORD,
  }
  return (await app(OS_Sending, { ...OS_Sending.inputs(), ...applicant, ...changes })).Response.MessageCode
}
/**
 * The form of an address is right, so its length alone must be refused.
 */
const HUGE_ADDRESS = `${'a'.repeat(1_000_000)}@example.com`

// `99-99-9999` has the form that `fromServiceDate` accepts and becomes `9999-99-99`, which
// `isBirthDate` rejects as no real day. `1984-11-03` does not have that form and becomes an empty
// text.
test.each<[string, (app: App) => Promise<string>]>([
  [
    'a login address of 1 MB',
    async app => (await app(ActionChangeEmail, { email: ben.email, newemail: HUGE_ADDRESS })).Response.MessageCode,
  ],
  ['an applicant’s address of 1 MB', app => buyCard(app, { email: HUGE_ADDRESS })],
  ['an applicant who was born on 31 February', app => buyCard(app, { dob: '02-31-1984' })],
  ['a birth date 99-99-9999', app => changeBirthDate(app, '99-99-9999')],
  ['a birth date in another form', app => changeBirthDate(app, '1984-11-03')],
  ['a birth date in the future', app => changeBirthDate(app, '01-01-2999')],
])('%s is refused', async (_, send) => {
  expect(await send(await signedIn(ben.email))).toBe('TAVOAPI-0001')
})

test('one number gets only a few unconfirmed codes in an hour, whoever asks', async () => {
  // A new session for every request, so that the limit has to belong to the number. It also keeps
  // `createOnce` from handing out the same code again.
  const isSent = async () =>
    (await newApp()(verification.OTPGen, { cardnum: '', mobile: ana.holder.mobile })).Response.MessageCode === 'DOV-0000'
  for (let code = 0; code < 6; code++) {
    expect(await isSent()).toBe(true)
    // Using up a code with wrong guesses must not make room for another.
    for (let guess = 0; guess < 5; guess++) await newApp()(verification.OTPVal, { cardnum: '', mobile: ana.holder.mobile, pincode: '000' })
  }
  // The seventh request within the hour is one too many. After 3601 seconds none of the six lies
  // within the last 3600, so the next is sent.
  expect(await isSent()).toBe(false)
  await passes(3601)
  expect(await isSent()).toBe(true)
})

test('a code works in one session, for some minutes, and not after many guesses', async () => {
  const app = newApp()
  // Codes are stored by the full number, so another card and another spelling still find them:
  // `9175550101` and `+63 917 555 0101` are the same number.
  const check = async (pincode: string, by = app) =>
    (await by(verification.OTPVal, { cardnum: 'another', mobile: '9175550101', pincode })).Response.MessageCode
  const newCode = async () => {
    await app(verification.OTPGen, { cardnum: cardOf(), mobile: '+63 917 555 0101' })
    return (await outbox()).at(-1)?.code ?? ''
  }
  let code = await newCode()
  // The array is filled in order: a wrong guess, the right code, then the same code from another
  // session, for which it is already used up.
  expect([await check('000'), await check(code), await check(code, newApp())]).toEqual(['DOV-1011', 'DOV-0000', 'DOV-1011'])
  // The phone repeats a check whose answer was lost.
  expect(await check(code)).toBe('DOV-0000')
  code = await newCode()
  // A code is good for 300 seconds. One second later the right code counts as expired, which has
  // an answer different from that for a wrong one.
  await passes(301)
  expect(await check(code)).toBe('DOV-1012')
  code = await newCode()
  // The fifth wrong guess empties the stored code, so even the right one is then answered as
  // wrong.
  for (let guess = 0; guess < 5; guess++) await check('000')
  expect(await check(code)).toBe('DOV-1011')
})

const NEW_NUMBER = { cardnum: '', mobile: '+639175550188' }

// Each row says how to ask for something and how to end the time in which it is repeated. For the
// code one wrong guess does it, for the link the 61st second, since `createOnce` repeats for 60.
test.each<[string, (app: App) => Promise<unknown>, (app: App) => Promise<unknown>]>([
  [
    'code',
    app => app(verification.OTPGen, NEW_NUMBER),
    // A wrong guess ends it, because too many would.
    app => app(verification.OTPVal, { ...NEW_NUMBER, pincode: '-' }),
  ],
  [
    'link',
    app => app(verification.SendEmailCU_FG, { ...verification.SendEmailCU_FG.inputs(), To: ben.email, Template: 'FPW' }),
    async () => passes(61),
  ],
])('a repeated request sends the same %s again, while it is good', async (_, ask, end) => {
  const app = newApp()
  await ask(app)
  await ask(app)
  await end(app)
  await ask(app)
  await ask(newApp())
  const [first, ...others] = (await outbox()).map(({ code, link }) => code ?? link)
  // Four requests were made: the second repeats the first, the third comes after the end, and the
  // fourth comes from another session. So only the second brings the same as the first.
  expect(others.map(sent => sent === first)).toEqual([true, false, false])
})

test('wrong passwords and answers block an address for six hours, whether it has an account or not', async () => {
  const refusals = []
  // The address without an account must get the same messages, or the answers would tell who is a
  // member.
  for (const email of [ana.email, 'nobody@example.com']) {
    const messages = []
    for (let guess = 0; guess < 5; guess++) messages.push((await processLogin(email, 'guess')).Message)
    // The right password comes sixth and must not help any more.
    messages.push((await processLogin(email)).Message)
    // The two are blocked one after the other, so their times may differ by a minute.
    refusals.push(messages.map(message => message.replace(/\d\d:\d\d/, '')))
  }
  expect(refusals[0]).toEqual(refusals[1])
  expect(refusals[0]?.at(-1)).toContain('blocked')
  await expect(signedIn(ana.email)).rejects.toThrow('blocked')

  const guest = newApp()
  const { Response } = await guest(verification.SecurityQuestionRandom, { email: ben.email, reqtype: 'FGPW', remarks: '-' })
  const answer = async (secans: string) =>
    (await guest(verification.SecurityQuestionAnswers, { email: ben.email, secans, sqid: Response.SQId })).Response.MessageCode
  // Wrong answers to the question lead to the same block. All five are answered as wrong, and the
  // right one after them is refused.
  for (let guess = 0; guess < 5; guess++) expect(await answer('guess')).toBe('TAVOAPI-2005')
  expect(await answer(ANSWER)).not.toBe('TAVOAPI-0000')

  // Looks one minute before the six hours are over, and then one minute after.
  await passes(6 * 3600 - 60)
  expect((await processLogin(ana.email)).InitialValidationSuccess).toBe(false)
  await passes(120)
  expect((await processLogin(ana.email)).InitialValidationSuccess).toBe(true)
  expect(await answer(ANSWER)).toBe('TAVOAPI-0000')
})

test('a security answer counts without its accents, signs and letter case', async () => {
  const { email } = carla
  const app = newApp()
  await processLogin(email, PASSWORD, app)
  // `carla` can still choose questions. All three get the same answer, so it fits whichever is
  // asked later.
  for (const qrank of ['1', '2', '3']) await app(signin.SecurityQuestionNew, { email, qrank, qid: qrank, answer: 'José-María' })
  const { SQId: sqid } = (await app(verification.SecurityQuestionRandom, { email, reqtype: 'FGPW', remarks: '-' })).Response
  const { Response } = await app(verification.SecurityQuestionAnswers, { email, secans: 'jose maria ', sqid })
  expect(Response.MessageCode).toBe('TAVOAPI-0000')
})

test('one phone holds the session, and only for the address with which it was named', async () => {
  const EmailAdd = ben.email
  const holds = async (app: App, DeviceId: string) => (await app(member.DeviceValidation, { DeviceId, EmailAdd })).IsExist
  const old = newApp()
  // The order is that of the app: the password, then the name of the phone, then the full sign-in,
  // which makes that phone the holder.
  await processLogin(EmailAdd, PASSWORD, old)
  await old(signin.DeviceSession, { Email: EmailAdd, DeviceID: 'old' })
  await old(member.DoLogin, { Email: EmailAdd, Password: PASSWORD })
  expect(await holds(old, 'old')).toBe(true)

  const latest = newApp()
  // The second phone signs in through the linked Google address. The answer gives the address of
  // the account, which the next two calls need.
  const { Response } = await latest(signin.LoginSocialNetwork, { email: ben.google ?? '', socnetlink: '02' })
  await latest(signin.DeviceSession, { Email: Response.LoginDetails.RegEmail, DeviceID: 'new' })
  await latest(signin.DoSocialLogin, { Email: Response.LoginDetails.RegEmail })
  // The old phone has lost its place. A session also gets no for an id other than its own, even if
  // the account is right.
  expect([await holds(old, 'old'), await holds(latest, 'old'), await holds(latest, 'new')]).toEqual([false, false, true])
  expect((await newApp()(member.DeviceValidation, { DeviceId: 'any', EmailAdd: '' })).IsExist).toBe(true)
  // The document is fetched by a plain path instead of an operation, so its right is checked on
  // its own. `latest` supplies the birth date, since `old` can no longer read it.
  const document = `${DOCUMENT_PATH}?InCardno=${cardOf(ben)}&InDOB=${(await cardsOf(latest, EmailAdd))[0]?.DOB}`
  const download = async (app: App) => (await app.ask(document)).status
  expect([await download(old), await download(latest)]).toEqual([403, 200])
  const changeEmail = (app: App, newemail: string) => app(ActionChangeEmail, { email: EmailAdd, newemail })
  await expect(changeEmail(old, 'thief@example.com')).rejects.toMatchObject({ name: 'NotYourAccount' })
  const newAddress = 'ben.cruz@example.com'
  expect((await changeEmail(latest, newAddress)).Response.MessageCode).toBe('TAVOAPI-0000')
  // The phone was named for the old address, so it does not hold the new one.
  expect((await latest(member.DeviceValidation, { DeviceId: 'new', EmailAdd: newAddress })).IsExist).toBe(false)
})

test('an address is given away only to its owner, by whatever is left of it until then', async () => {
  const app = newApp()
  // Puts a blank after every four characters that are followed by another: `12345678` becomes
  // `1234 5678`. The card must be found in this form too.
  const cardnum = cardOf().replace(/(.{4})(?=.)/g, '$1 ')
  const forgotten = async () => (await app(verification.ForgotEmail, { cardnum })).Response.MemberDetails
  const { Email, MobileNo } = await forgotten()
  expect([Email, MobileNo]).toEqual(['a**@example.com', '+*********101'])
  // The step's own request for a code was lost, so the member has asked for a new one.
  await confirm(app, MobileNo, cardnum, 'Common/OTPTemplate')
  expect((await forgotten()).Email).toBe(ana.email)
  await app(verification.SendEmailFGE, { To: Email, From: '', FirstName: '' })
  expect((await outbox()).at(-1)).toMatchObject({ kind: 'mail', to: ana.email, text: expect.stringContaining(ana.email) })
  // Once the mail is sent the right is used up, and the same question brings the masked address
  // again.
  expect((await forgotten()).Email).toBe(Email)
})

test('a card registers an account once its holder has confirmed it and opened the link', async () => {
  const card = freeCards[2]
  const Email = 'fe@example.com'
  const app = newApp()
  const register = (Password: string, MobileNumber = card.holder.mobile) =>
    app(verification.RegAccount, { ...verification.RegAccount.inputs(), Email, Password, CardNumber: card.number, MobileNumber })
  // The code was right, but it went to a number that is not the card holder's.
  await confirm(app, ana.holder.mobile, card.number)
  await expect(register(PASSWORD)).rejects.toMatchObject({ name: 'NotConfirmed' })
  await confirm(app, card.holder.mobile, card.number)
  // The number to register must be the one that was confirmed.
  await expect(register(PASSWORD, '+639175550198')).rejects.toMatchObject({ name: 'NotConfirmed' })
  // A password that is too short must not use up the proof, since the next call succeeds with it.
  await expect(register('short')).rejects.toThrow('at least 8')
  await register(PASSWORD)
  await expect(register('Another-2027')).rejects.toMatchObject({ name: 'NotConfirmed' })
  expect((await processLogin(Email)).Message).toContain('link')
  // The link is opened without a cookie, as from a mail program, so it has to work outside the
  // session that registered.
  await server.request((await outbox()).at(-1)?.link ?? '')
  expect((await processLogin(Email)).LoginDetails.CardNumber).toBe(card.number)
})

test('a card goes to nobody but the reader of its latest link, within a day, and never into an account made meanwhile', async () => {
  const { temporary } = cardsToRegister
  const [anas, , fes] = freeCards
  const mobile = '+639175550199'
  // Registers from a new session and returns the link without opening it, so that a test can
  // choose the order and the time.
  const register = async (CardNumber: string, MobileNumber: string, Email: string, Password = PASSWORD) => {
    const guest = newApp()
    await guest(RegCardVerification, { cardnum: CardNumber, dob: '' })
    await confirm(guest, MobileNumber, CardNumber)
    await guest(verification.RegAccount, { ...verification.RegAccount.inputs(), Email, Password, CardNumber, MobileNumber })
    return (await outbox()).at(-1)?.link ?? ''
  }
  const cardOfAccount = async (email: string, password?: string) => (await processLogin(email, password)).LoginDetails.CardNumber

  // The same card is registered twice, first with a misspelt address. The second link supersedes
  // the first, so opening the first must not create an account.
  const mistyped = await register(fes.number, fes.holder.mobile, 'fe@exmaple.com')
  const late = await register(fes.number, fes.holder.mobile, 'fe@example.com')
  await server.request(mistyped)
  expect(await cardOfAccount('fe@exmaple.com')).toBe('')
  await passes(24 * 3600 + 1)
  await server.request(late)
  expect((await processLogin('fe@example.com')).Message).toContain('register again')
  await server.request(await register(fes.number, fes.holder.mobile, 'fe@example.com'))
  expect(await cardOfAccount('fe@example.com')).toBe(fes.number)

  // Two people register different cards with the same address. The one opened first makes the
  // account, with the password `Stranger-2027`. If the second link added its card there, whoever
  // knows that password would get the card of `ana`.
  const strangers = await register(temporary.number, mobile, 'gia@example.com', 'Stranger-2027')
  const own = await register(anas.number, anas.holder.mobile, 'gia@example.com')
  await server.request(strangers)
  await server.request(own)
  expect(await cardOfAccount('gia@example.com', 'Stranger-2027')).toBe(temporary.number)
})

test('a reminder reaches its member when it is due', async () => {
  const [app, another] = [await signedIn(ana.email), await signedIn(ben.email)]
  const { OutSiteProperties: site } = await app(Func_GetSiteProperties, {})
  const remind = (Value: string, SendAfter: string) =>
    app(SendPushNotificationToUserId, {
      ...SendPushNotificationToUserId.inputs(),
      OneSignalRestAPIKey: site.RestAPIKey,
      OneSignalAppId: site.AppID,
      Message: [{ Lang: 'en', Value }],
      DeepLink: { Scheme: site.PNotifDeeplinkScheme, Application: 'RiROZAd2', TargetScreen: 'Coupons', Parameters: [] },
      UserId: 1001,
      SendAfter,
    })
  // `after` is the id of the last push that the phone has seen; just those that follow it are
  // returned.
  const pushes = async (by: App, after = 0) => (await by.ask(`/local/pushes?after=${after}`)).json()
  const { now } = await (await passes(0)).json()
  // Due at the same time next year: the first four characters of `now` are the year, and the rest
  // is kept.
  await remind('Later', `${Number(now.slice(0, 4)) + 1}${now.slice(4)}`)
  await remind('Now', now)
  const [first, ...others] = await pushes(app)
  expect(first).toMatchObject({ message: 'Now', launchUrl: '/RiROZAd2/Coupons' })
  expect(others).toEqual([])
  // 367 days are more than any year, leap years included, so the second reminder is due by then.
  await passes(367 * 86_400)
  expect(await pushes(app, first.id)).toMatchObject([{ message: 'Later' }])
  expect(await pushes(another)).toEqual([])
})

test('the record of requests holds no secret', async () => {
  const app = await signedIn(ben.email)
  await processLogin(ben.email, PASSWORD, newApp())
  await confirm(app, ben.holder.mobile, cardOf(ben))
  // The remarks are free text. The card number is put there to show that it is hidden in such a
  // field too.
  const { Response } = await app(verification.SecurityQuestionRandom, { email: ben.email, reqtype: 'MPD', remarks: cardOf(ben) })
  await app(verification.SecurityQuestionAnswers, { email: ben.email, secans: ANSWER, sqid: Response.SQId })
  await app(verification.MemberUpdateRealTime, {
    cardnum: cardOf(ben),
    fields: 'LandLine',
    previous: '',
    new: '0288880000',
    emailadd: ben.email,
  })
  const record = await (await server.request('/local/requests')).text()
  const codes = (await outbox()).flatMap(({ code }) => code ?? [])
  // Makes sure that there is a code to look for. With an empty list the loop below would pass
  // without testing any.
  expect(codes).toHaveLength(1)
  // The quotes limit the search to whole JSON strings, so that the same digits inside a longer
  // value do not count.
  for (const secret of [PASSWORD, ANSWER, cardOf(ben), '0288880000', ...codes]) expect(record).not.toContain(`"${secret}"`)
})
