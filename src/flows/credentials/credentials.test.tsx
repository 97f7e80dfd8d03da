// @vitest-environment happy-dom

import { ANSWER, accounts, PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { followLink, goTo, perform, popupText, screenInputs, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { services } from '#services'
import { refreshLoginEmail } from '@/core/loginEmail'
import { memberRow } from '@/core/member'
import { device } from '@/device/simulated/device'
import { DONE } from '@/model/memberService'
import * as credentials from '@/model/operations/credentials'
import { ProcessLogin, ValidatePassword } from '@/model/operations/signin'
import { MemberData, SecurityQuestionAnswers } from '@/model/operations/verification'
import { NO_REASON } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { goBack } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { GetDeviceSession } from '@/session/deviceSession'
import { LogoutCurrentUser } from '@/session/signOut'
import { LocalUserCards, LocalUserInfo, LocalUserSocialEmail } from '@/store/tables'
import { screens } from './screens'

/**
 * Tests run as ana unless they sign in otherwise; ben is the other member whose data must stay
 * untouched.
 */
const [ana, ben] = accounts
const card = ana.cards[0]?.number ?? ''
const NEW = 'ana.reyes@example.com'
/**
 * 172,800 seconds, enough to make a mailed link expire when the server's clock is moved by it.
 */
const TWO_DAYS = { seconds: 2 * 86_400 }

/**
 * Assigned anew before each test. Tables of test.each are built earlier, so their rows may touch
 * it only inside functions.
 */
let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await startApp('Home', { ...screens, ChangePassOTP: 'real', ChangePassSecQuestion: 'real' })
  await signInAs(ana.email)
})

/**
 * Searches from the newest mail backwards. Without a match it gives an empty string, on which a
 * later toContain fails.
 */
const lastLink = async (containing: string) => (await phone.outbox()).findLast(({ link }) => link?.includes(containing))?.link ?? ''
/**
 * A click toggles the box, so a second call on the same page would take the consent back.
 */
const agree = () => perform(() => document.querySelector<HTMLElement>('[type=checkbox]')?.click())
/**
 * Asks the server directly, past the login screen, so it tells which address and password the
 * server accepts.
 */
const signsIn = async (Email: string, Password = PASSWORD) =>
  (await callServer(ProcessLogin, { Email, Password })).Response.InitialValidationSuccess
/**
 * One entry for the user row, then one for each card row. For ana, two equal entries mean that
 * both tables agree, and an empty list means that signing out has cleared both.
 */
const storedEmails = async () => [...(await LocalUserInfo.rows()), ...(await LocalUserCards.rows())].map(({ Email }) => Email)

// ---- Login address

async function saveEmail(address: string) {
  await type('New email address', address)
  await type('New email address again', address)
  await tap('Save changes')
}

/**
 * Ticks the consent once, so that saveEmail can be called several times on the same page.
 */
async function openChangeEmail() {
  await goTo('LoginDetails')
  await tap('Edit email address')
  await agree()
}

test('the login address changes twice in one visit, and only the latest link confirms it, once', async () => {
  await openChangeEmail()
  await saveEmail(ben.email)
  // A refused address must leave both tables as they were.
  expect([popupText(), await storedEmails()]).toEqual(['This email address already belongs to another account.', [ana.email, ana.email]])
  await tap('OK')
  await saveEmail('first@example.com')
  // Kept before the next save, since lastLink would then find the newer mail.
  const first = await lastLink('CEMAIL')
  await tap('OK')
  await saveEmail(NEW)
  expect(popupText()).toContain('Change email address successful.')
  expect(await storedEmails()).toEqual([NEW, NEW])

  // The links are opened as a guest, so confirming cannot depend on a signed-in member.
  await perform(() => LogoutCurrentUser())
  const link = await lastLink('CEMAIL')
  const texts = []
  // In turn: the link of the first change, the latest with another type, the latest as mailed, and
  // the same again. The altered one must not use up the latest, or the third try would fail.
  for (const address of [first, link.replace('Type=CEMAIL', 'Type=FPW'), link, link]) {
    await followLink(address)
    // Reduces each popup to its telling word. A missing popup gives undefined and fails the
    // comparison below.
    texts.push(/expired|successful|changed already/.exec(popupText() ?? '')?.[0])
  }
  expect(texts).toEqual(['expired', 'expired', 'successful', 'changed already'])
  await tap('OK')
  expect([screenName(), await signsIn(ana.email), await signsIn(NEW)]).toEqual(['Login', false, true])
})

// Each row names the operation whose answer is lost after the server has done the work. A lost
// answer of ChangeEmail still ends in the normal success, one of UpdateUser in a text that names
// the new address.
test.each([
  ['ChangeEmail', 'Change email address successful.'],
  ['UpdateUser', `You now sign in with ${NEW}`],
])('after a lost answer of %s the phone has the new address, and saving again sends the mail', async (operation, text) => {
  await openChangeEmail()
  phone.loseAnswer(operation)
  await saveEmail(NEW)
  expect([popupText(), await storedEmails()]).toEqual([expect.stringContaining(text), [NEW, NEW]])
  await tap('OK')
  // The form still holds the new address, so saving it once more must send the mail and not be
  // refused as taken.
  await tap('Save changes')
  // The link carries the address encoded, with %40 for the at sign, so the plain address would not
  // be found in it.
  expect(await lastLink('CEMAIL')).toContain(encodeURIComponent(NEW))
})

test('an empty answer does not read as a changed address', async () => {
  await openChangeEmail()
  // The call succeeds but has no outputs, so the screen must not take the mere arrival of an
  // answer for success.
  await phone.local('answers', { operation: 'ChangeEmail', outputs: {} })
  await saveEmail(NEW)
  expect([popupText(), await storedEmails()]).toEqual([NO_REASON, [ana.email, ana.email]])
})

test('a member whose phone could not be recorded with the new address yet stays signed in', async () => {
  await openChangeEmail()
  phone.loseRequest('DeviceSession')
  // With AccountDetails failing twice as well, the phone cannot look up the account to settle the
  // matter at once.
  await phone.local('answers', { operation: 'AccountDetails', error: { message: 'Closed.' }, times: 2 })
  await saveEmail(NEW)
  // Runs the session step again after the failures. It must neither sign the member out nor bring
  // back the old address.
  await perform(GetDeviceSession)
  expect([userId() > 0, await storedEmails()]).toEqual([true, [NEW, NEW]])
})

test('the address is changed and confirmed though the server does not record the phone', async () => {
  await openChangeEmail()
  // Nine failures outlast repeated tries, so the change has to finish without the phone being
  // recorded.
  await phone.local('answers', { operation: 'DeviceSession', error: { message: 'Closed.' }, times: 9 })
  await saveEmail(NEW)
  expect([popupText(), await storedEmails()]).toEqual([expect.stringContaining('successful'), [NEW, NEW]])
  expect(await lastLink('CEMAIL')).toContain(encodeURIComponent(NEW))
})

test('an address that never reached the server is offered again, and not stored', async () => {
  await openChangeEmail()
  phone.offline = true
  await saveEmail(NEW)
  phone.offline = false
  // Once online again, the phone asks what has become of the change. The server knows nothing of
  // it, so the stored address stays the old one while the form still offers the typed one.
  await refreshLoginEmail()
  await goTo('ChangeEmail')
  expect([document.querySelector('input')?.value, await storedEmails()]).toEqual([NEW, [ana.email, ana.email]])
})

test('another address is not sent before it is known what has become of the first', async () => {
  await openChangeEmail()
  phone.loseAnswer('ChangeEmail')
  // Four failures keep the fate of the first address unknown while the second one is entered.
  await phone.local('answers', { operation: 'AccountDetails', error: { message: 'Closed.' }, times: 4 })
  await saveEmail(NEW)
  await tap('OK')
  await saveEmail('third@example.com')
  // The second save must stop before ChangeEmail. Otherwise the server could hold the third
  // address while the phone holds another.
  expect(await phone.calls('ChangeEmail')).toHaveLength(1)
  expect(await storedEmails()).toEqual([NEW, NEW])
})

test('the form names the new address after a lost answer', async () => {
  await openChangeEmail()
  phone.loseAnswer('ChangeEmail')
  await saveEmail(NEW)
  expect(shown()).toContain(`You sign in with ${NEW}`)
})

test('a link whose answer was lost is not called expired at the next try', async () => {
  await openChangeEmail()
  await saveEmail(NEW)
  // The server confirms the address here and uses the link up; just the news of it is lost.
  phone.loseAnswer('ValidateEmail')
  await followLink(await lastLink('CEMAIL'))
  await tap('Try again')
  // The second try meets a used link, yet it must read as success, unlike a link opened twice on
  // purpose.
  expect(popupText()).toBe('Change email address successful.')
})

test('wrong passwords are counted on across a change of address', async () => {
  const guess = async (email: string) => (await callServer(ValidatePassword, { email, curpass: 'wrong', newpass: '' })).Response.MessageText
  // Four wrong tries under the old address and a fifth under the new one block the account. A
  // count kept by address would start again at one.
  for (let tries = 0; tries < 4; tries += 1) await guess(ana.email)
  await callServer(credentials.ActionChangeEmail, { email: ana.email, newemail: NEW })
  expect(await guess(NEW)).toContain('blocked')
})

// ---- Password

async function savePassword(current: string, password: string, again = password) {
  await type('Current password', current)
  await type('New password', password)
  await type('New password again', again)
  await tap('Save changes')
}

test('a password that fails a check opens no verification', async () => {
  await goTo('ChangePassword')
  // The rows run in one visit and their order counts: the fourth expects the consent to be
  // missing, and the last gives it. Each row passes the checks of the rows before it.
  const refusals = [
    ['', 'Mango-2027', 'Mango-2027', 'required fields'],
    [PASSWORD, 'Mango-2027', 'Mango-2028', 'do not match'],
    [PASSWORD, 'Ma-27', 'Ma-27', 'too short'],
    [PASSWORD, 'Mango-2027', 'Mango-2027', 'Please agree'],
    ['wrong', 'Mango-2027', 'Mango-2027', 'current password is incorrect'],
  ] as const
  for (const [current, password, again, text] of refusals) {
    // Ticked just before the last row, because the wrong password is reported only when the
    // consent is there.
    if (current === 'wrong') await agree()
    await savePassword(current, password, again)
    // The screen name shows that no verification has opened behind the popup.
    expect([screenName(), popupText()]).toEqual(['ChangePassword', expect.stringContaining(text)])
    await tap('OK')
  }
})

// The preference and the account decide the proof: ana with 1 answers a question, while ben with 2
// and ana with 0 enter a mailed code.
test.each([
  [ana.email, '1', 'Your answer'],
  [ben.email, '2', 'Six-digit code'],
  [ana.email, '0', 'Six-digit code'],
])('%s with preference %s confirms a new password by "%s", and is signed out', async (email, SecuPreference, field) => {
  await signInAs(email, { SecuPreference })
  await goTo('ChangePassword')
  await agree()
  await savePassword(PASSWORD, 'Mango-2027')
  // A mailed code is used if the newest mail has one. With a security question there is none, and
  // the sample answer is typed.
  await type(field, (await phone.outbox()).at(-1)?.code ?? ANSWER)
  await tap('Confirm')
  await tap('OK')
  // The change ends the session, so both tables are empty and the old password no longer works.
  expect([screenName(), await storedEmails()]).toEqual(['Login', []])
  expect([await signsIn(email), await signsIn(email, 'Mango-2027')]).toEqual([false, true])
})

test('the back key leaves a password change undone, and signs out after a finished one', async () => {
  await goTo('ChangePassword')
  await agree()
  await savePassword(PASSWORD, 'Mango-2027')
  // Back from the verification returns to the form without a popup, and back from the form leaves
  // it with the member still signed in.
  await perform(device.back)
  expect([screenName(), popupText()]).toEqual(['ChangePassword', undefined])
  await perform(device.back)
  expect([screenName(), await storedEmails()]).toEqual(['CardDetails', [ana.email, ana.email]])
  // Opens the page in the state after a finished change, where the back key must sign out just as
  // the OK button does.
  await goTo('ChangePassword', { SuccessChangePass: true })
  await perform(device.back)
  expect([screenName(), await storedEmails()]).toEqual(['Login', []])
})

// ---- Security questions

const presentQuestions = async () => {
  // Reads the three question ids from the server, so it shows what counts there and not what the
  // form holds.
  const { CurrentSecQ1, CurrentSecQ2, CurrentSecQ3 } = await callServer(credentials.InitializeFields, { UserEmail: ana.email })
  return [CurrentSecQ1, CurrentSecQ2, CurrentSecQ3]
}

/**
 * Without firstId the questions stay as preselected. With it, only the first is replaced, so
 * saving 9 leads to 9, 4, 6 for ana.
 */
async function saveQuestions(firstId?: string) {
  await goTo('SecurityQuestions')
  if (firstId) await type('Question 1', firstId)
  // Semicolon, quotes and comma could break a joined or quoted list, so each answer contains all
  // three.
  for (const position of [1, 2, 3]) await type(`Answer ${position}`, 'Tom; "Cat", 2')
  await tap('Save changes')
  return lastLink('UpdateOptionsSQ')
}

/**
 * Rank, id and answer are JSON lists inside strings and belong together by position: rank 1,
 * question 1, answer a. The address in To says whose questions they are.
 */
const newQuestions = (To: string) =>
  credentials.ProcessSQStructureRec({ Type: 'CSQ', To, QRank: '["1","2","3"]', QID: '["1","2","3"]', Answer: '["a","b","c"]' })

test('a question that is no longer offered must be replaced', async () => {
  const outputs = await callServer(credentials.InitializeFields, { UserEmail: ana.email })
  // The real outputs are kept except for the first question, whose id 77 is not among those on
  // offer.
  await phone.local('answers', { operation: 'InitializeFields', outputs: { ...outputs, CurrentSecQ1: '77' } })
  await saveQuestions()
  // The empty list of calls proves that the form stopped before anything was sent.
  expect([popupText(), await phone.calls('ProcessSQEmailMember')]).toEqual([expect.stringContaining('choose three questions'), []])
})

test('new questions count once their link is opened, and the success signs out', async () => {
  await goTo('SecurityQuestions')
  await type('Answer 2', 'Tom')
  await tap('Save changes')
  // One of three answers is filled in, so two fields are marked.
  expect(document.querySelectorAll('[aria-invalid=true]')).toHaveLength(2)

  const link = await saveQuestions('9')
  // The mail alone changes nothing: the server still has the former questions until the link is
  // opened.
  expect([popupText(), await presentQuestions()]).toEqual([expect.stringContaining('Please click the link'), ana.questions])
  // The typed answer must not appear as plain text in any logged request.
  expect(JSON.stringify(await phone.local('requests'))).not.toContain('Tom')
  await followLink(link)
  expect(await presentQuestions()).toEqual(['9', '4', '6'])
  // The answer is given in lower case although it was typed with capitals, so case must not
  // matter, while the punctuation must have survived.
  const { Response } = await callServer(SecurityQuestionAnswers, { email: ana.email, sqid: '9', secans: 'tom; "cat", 2' })
  expect(Response.MessageCode).toBe(DONE)
  expect(popupText()).toContain('sign in again')
  await tap('OK')
  expect([screenName(), await storedEmails()]).toEqual(['Login', []])
  const paths = (await phone.local<{ path: string }[]>('requests')).map(({ path }) => path)
  // The path names the screen, which holds only if signing out goes through the screen's own call.
  expect(paths).toContain('AccountPage/UpdateOptionsSQ/ActionUser_Logout')

  await followLink(link)
  expect(popupText()).toContain('already been used. Your security questions may be changed already')
  await tap('OK')
  await goTo('FAQs')
  await perform(goBack)
  // Coming back must not check the link a second time. The screen has set its id to 0, so no popup
  // appears.
  expect([screenName(), popupText()]).toEqual(['UpdateOptionsSQ', undefined])
})

// The two faults differ on the server: offline, the change is not made and the retry makes it;
// with a lost answer it is made, and the retry meets a used link that has to count as success.
test.each([
  ['no connection', () => Object.assign(phone, { offline: true })],
  ['a lost answer', () => phone.loseAnswer('ProcessSQUpdate')],
])('a link for questions can be tried again after %s', async (_, fault) => {
  const link = await saveQuestions('9')
  // Set only after the questions are saved, so that it hits the opening of the link and not the
  // mail.
  fault()
  await followLink(link)
  phone.offline = false
  await tap('TRY AGAIN')
  expect([popupText(), await presentQuestions()]).toEqual([expect.stringContaining('successfully updated'), ['9', '4', '6']])
})

test("a link for another account's questions names that account, and the member stays signed in", async () => {
  const link = await saveQuestions('9')
  // The link still belongs to ana, while the phone now belongs to ben.
  await signInAs(ben.email)
  await followLink(link)
  expect(popupText()).toBe(`The security questions of ${ana.email} are updated.`)
  await tap('OK')
  // OK merely closes the popup here; ben's row is still stored and the login screen does not open.
  expect([screenName(), (await memberRow())?.Email]).toEqual(['UpdateOptionsSQ', ben.email])
})

// The outdating step runs between saving question 9 and opening its link. An old or replaced link
// can be renewed, and the new one brings the latest choice, 9 or 10. Once a newer link has been
// opened, resending is refused and 10 stays.
test.each([
  ['too old', () => phone.local('clock', TWO_DAYS), 'Please click the link', '9'],
  ['replaced', () => saveQuestions('10'), 'Please click the link', '10'],
  ['replaced by one that was opened', () => saveQuestions('10').then(followLink), 'cannot be sent again', '10'],
])('a guest has a link for questions sent again that was %s, and the last choice counts', async (_, outdate, outcome, question) => {
  const link = await saveQuestions('9')
  await outdate()
  // As a guest, the resend has just the values of the link to work with.
  await perform(() => LogoutCurrentUser())
  await followLink(link)
  await tap('here')
  expect(shown()).toContain(outcome)
  await followLink(await lastLink('UpdateOptionsSQ'))
  await signInAs(ana.email)
  expect(await presentQuestions()).toEqual([question, '4', '6'])
})

test('new questions cannot be confirmed with what the server answers, only with the mail', async () => {
  // The base address lets URL read a link that is only a path; an absolute link ignores it.
  const mailed = Number(new URL(await saveQuestions('9'), 'http://localhost').searchParams.get('EmailNotifID'))
  const ProcessSQStructure = newQuestions(ana.email)
  const { EmailNotifID } = await callServer(credentials.ProcessSQEmailMember, { ProcessSQStructure, Platform: 1 })
  // Sends the genuine mailed id again, which the server answers with another id.
  const again = { EmailNotifID: String(mailed), ProcessSQStructure, Platform: 1 }
  const { NewEmailNotifID } = await callServer(credentials.ProcessSQEmailMemberUpdate, again)
  // Neither id from the answers may open the change, or a caller could confirm it without access
  // to the mailbox.
  for (const id of [EmailNotifID, NewEmailNotifID]) {
    const link = { EmailNotifID: id, Type: 'CSQ', EmailAdd: ana.email }
    expect((await callServer(credentials.ProcessSQUpdate, link)).IsSuccess).toBe(false)
  }
})

// ---- Notification address

const notificationAddress = async () => (await callServer(MemberData, { cardnum: card })).Response.MemberDetails.EmailAddress
/**
 * An empty InDOVEmail stands for a card without an own notification address.
 */
const openPreference = (InDOVEmail = ana.email) => goTo('EmailPreference', { InRegisteredEmail: ana.email, InCardnumber: card, InDOVEmail })

async function confirmAddress(address: string) {
  await type('Email address', address)
  await tap('Confirm')
}

test('an own notification address is checked, and counts once its link is opened', async () => {
  await openPreference()
  // The domain is 57 letters long and has no dot, so length alone must not make it pass.
  await confirmAddress(`maria.santos@${'verylongcompanyname'.repeat(3)}`)
  expect(shown()).toContain('Invalid email address.')
  // The same address in capitals counts as the present one.
  await confirmAddress(ana.email.toUpperCase())
  expect(shown()).toContain('already go to this address')
  // The spaces around it are dropped, and the plus sign must survive up to the opened link.
  await confirmAddress(' fe+news@navarro.info ')
  expect(screenInputs()).toMatchObject({ Cardno: card, EmailNtify: 'fe+news@navarro.info', InWithSocialEmail: 'True' })
  // Until the link is opened, mails still go to the former address.
  expect(await notificationAddress()).toBe(ana.email)

  const link = await lastLink('notification-email')
  // Fetched instead of followed in the app, because the server itself answers this link with a
  // page. The second fetch finds it used.
  expect(await (await fetch(link)).text()).toContain('now go to fe+news@navarro.info')
  expect(await (await fetch(link)).text()).toContain('already been used')
  expect(await notificationAddress()).toBe('fe+news@navarro.info')
})

test('a social address is handed back at once, also where there is no own address', async () => {
  // The capitals check that ana's row is found whatever the case, and ben's row that other
  // members' addresses are left out.
  await LocalUserSocialEmail.CreateOrUpdateAll([
    { RegisteredEmail: ana.email.toUpperCase(), SocialLink: '02', SocialEmail: 'ana@social.example' },
    { RegisteredEmail: ben.email, SocialLink: '1', SocialEmail: 'ben@social.example' },
  ])
  await openPreference('')
  expect(shown()).not.toContain('ben@')
  await tap('Google: ana@social.example')
  await tap('Confirm')
  // A social address needs no confirmation, so the outbox stays empty.
  expect([screenInputs(), await phone.outbox()]).toMatchObject([{ EmailNtify: 'ana@social.example', InWithSocialEmail: '' }, []])
})

test.each([
  ['a guest', () => LogoutCurrentUser()],
  ['the member', () => {}],
])('%s can have an expired notification link sent again, but to no other address', async (_, leave) => {
  await openPreference()
  await confirmAddress('news@example.com')
  await perform(leave)
  await phone.local('clock', TWO_DAYS)
  // An expired link redirects into the app, and the header holds the address of that screen.
  const landing = (await fetch(await lastLink('notification-email'))).headers.get('location') ?? ''
  expect(landing).not.toContain(card)
  // The altered address goes first, so that its refusal is proved not to spoil the resend for the
  // real one.
  for (const link of [landing.replace('news', 'thief'), landing]) {
    await followLink(link)
    await tap('here')
  }
  // Two mails in all: the first one and one resend, both to the address that was entered.
  expect((await phone.outbox()).map(({ to }) => to)).toEqual(['news@example.com', 'news@example.com'])
  // The resent link was made after the clock moved, so it is valid.
  expect(await (await fetch(await lastLink('notification-email'))).text()).toContain('now go to')
})

// ---- Promo categories and social networks

test('promo categories are stored in list order, and only when the server has taken them', async () => {
  const stored = async () => (await memberRow())?.PromoPreference
  await goTo('PromoPreference')
  // Both are chosen at the start, so tapping them takes them away and leaves no category.
  for (const category of ['Fashion', 'Food']) await tap(category)
  await tap('Next')
  expect(popupText()).toBe('Please select at least 1 category.')
  await tap('OK')
  for (const category of ['Beauty', 'Food']) await tap(category)
  // Refuses one save. The stored preference must stay as it was, and the next tap on Next goes
  // through.
  await phone.local('answers', {
    operation: 'SecurityPreferenceCreate',
    outputs: { Response: { MessageCode: 'TAVOAPI-0001', MessageText: 'Not now.' } },
  })
  await tap('Next')
  expect([popupText(), await stored()]).toEqual(['Not now.', ana.interests])
  await tap('OK')
  await tap('Next')
  // The stored form is the category ids, each followed by a semicolon, the last one too.
  expect(await stored()).toBe('9;2;')
})

test('what the server has accepted is not called failed because the phone is full', async () => {
  await goTo('PromoPreference')
  // Holding the answer leaves a moment between sending and storing, in which the phone becomes
  // full. Setting it earlier could disturb the request itself.
  const request = phone.hold('SecurityPreferenceCreate')
  await tap('Next')
  phone.isFull = true
  await perform(request.release)
  expect(popupText()).toBe('Your promo preferences are saved.')
})

test('social accounts are linked and unlinked, but not one that another member has', async () => {
  async function linkGoogle(address: string) {
    await tap('Connect with Google')
    // The sign-in dialog comes from a dynamic import, so it is not in the page before that has
    // settled.
    await vi.dynamicImportSettled()
    // The value given to close becomes the dialog's return value and stands for the chosen
    // account.
    await perform(() => document.querySelector('dialog')?.close(address))
    await tap('YES')
  }
  await goTo('AccountSocialNetwork')
  await linkGoogle(ben.email)
  expect(popupText()).toBe('This account is already linked to another member.')
  await tap('OK')
  await linkGoogle(ana.email)
  await tap('OK')
  await tap('Unlink Facebook')
  await tap('YES')
  await tap('OK')
  expect(shown()).toMatch(/Connect with Facebook.*Unlink Google/)
  // Opening the page anew proves that the links were saved and not merely redrawn.
  await goTo('AccountSocialNetwork')
  expect(shown()).toMatch(/Connect with Facebook.*Unlink Google/)
})

test('a social account without an address is not linked', async () => {
  // The sign-in succeeds but yields no address, and just for this one call.
  vi.spyOn(services, 'googleLogin').mockResolvedValueOnce({ email: '' })
  await goTo('AccountSocialNetwork')
  await tap('Connect with Google')
  expect(popupText()).toContain('has no email address')
})

test('each page says whose data it asks for', async () => {
  // Preference 1 makes the password change ask a security question, without which GetSecQuestion
  // would not be called.
  await signInAs(ana.email, { SecuPreference: '1' })
  await goTo('AccountSocialNetwork')
  await goTo('SecurityQuestions')
  await goTo('ChangePassword')
  await agree()
  await savePassword(PASSWORD, 'Mango-2027')
  const requests = await Promise.all(['FetchSocialPreference', 'InitializeFields', 'GetSecQuestion'].map(phone.calls))
  // Besides the address, this fixes the number of calls: one for each operation.
  expect(requests).toEqual([[{ Email: ana.email }], [{ UserEmail: ana.email }], [{ Email: ana.email }]])
})

test("a member cannot change another member's account, nor have mails sent to other addresses", async () => {
  const { email } = ben
  const ProcessSQStructure = newQuestions(email)
  // The card is ben's in both uses. One call pairs it with ben's address and the other with ana's,
  // so owning the address must not be enough.
  const notification = { newemail: NEW, hashcode: '', cardnum: ben.cards[0]?.number ?? '' }
  // Waits for all attempts, so that the first refusal does not hide one that succeeds.
  const attempts = await Promise.allSettled([
    callServer(credentials.ActionChangeEmail, { email, newemail: NEW }),
    callServer(credentials.SendEmailCEMAIL, { To: email, From: '', FirstName: '', Platform: 1 }),
    callServer(credentials.ProcessSQEmailMember, { ProcessSQStructure, Platform: 1 }),
    callServer(credentials.ProcessSQEmailMemberUpdate, { EmailNotifID: '1', ProcessSQStructure, Platform: 1 }),
    callServer(credentials.UpdateEmailPreferSendEmail, { ...notification, email }),
    callServer(credentials.UpdateEmailPreferSendEmail, { ...notification, email: ana.email }),
    callServer(credentials.SocialNetworkUnlink, { email, sociallink: '2' }),
  ])
  // A refusal that still sends a mail would fail here as well.
  expect([attempts.filter(({ status }) => status === 'fulfilled'), await phone.outbox()]).toEqual([[], []])
})
