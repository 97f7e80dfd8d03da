// @vitest-environment happy-dom

import { ANSWER, accounts } from '@server/sample/accounts'
import type { LocalServer } from '@tests/harness/phone'
import { newPhone, signInAs } from '@tests/harness/phone'
import { goTo, input, perform, popupText, screenInputs, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test } from 'vitest'
import { groupedCardNumber } from '@/core/cardFormat'
import { memberCards } from '@/core/cards'
import { memberRow, updateMember } from '@/core/member'
import { MemberInfo2Rec, MemDatumRec } from '@/model/memberService'
import { MemberData } from '@/model/operations/verification'
import { showFeedback } from '@/runtime/feedback'
import { goBack, openScreen } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LocalUserCards, LocalUserSocialEmail } from '@/store/tables'
import { startVerification } from '@/ui/verify/start'

/**
 * Taken by position, so the order of the sample accounts matters to the tests below.
 */
const [ana, ben] = accounts
/**
 * Also by position. The empty defaults give each name a plain string type, even where the list
 * could be shorter.
 */
const [regular = '', premium = '', expired = '', blocked = ''] = ben.cards.map(({ number }) => number)

let phone: LocalServer
// Planted answers, lost calls and the offline flag are set on this object, so each test starts
// with a new one.
beforeEach(async () => {
  phone = await newPhone()
})

/**
 * Signs in before the app starts, because the form needs a member. `inputs` go to the form as its
 * screen inputs, for example `Cardno` to open it on a certain card.
 */
async function openProfile(email: string, inputs = {}) {
  await signInAs(email)
  await startApp('UpdateOptions', {
    UpdateProfile: 'real',
    EmailPreference: 'real',
    OneTimePassword: 'real',
    AccountSecurityQuestions: 'real',
  })
  await goTo('UpdateProfile', inputs)
}

/**
 * Asks the server directly, past the form, so that a test compares what was saved and not what the
 * page displays.
 */
const stored = async (cardnum: string) => (await callServer(MemberData, { cardnum })).Response

/**
 * The click opens the list and the tap picks the entry with that text, so the order matters: the
 * entry need not be on the page before the click.
 */
async function choose(label: string, text: string) {
  await perform(() => input(label).click())
  await tap(text)
}

/**
 * Finds the toggle by the grouped number, as the page shows it, and raises by hand the event that
 * Ionic's toggle emits, with the new state in `detail`. If no toggle matches, the optional call
 * does nothing, and a wrong number shows up only in a later assertion.
 */
function switchCard(number: string, checked: boolean) {
  const toggle = [...document.querySelectorAll('ion-toggle')].find(it => it.textContent.includes(groupedCardNumber(number)))
  return perform(() => toggle?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } })))
}

/**
 * Can be called twice on one form: the consent is tapped only while unticked, since a second tap
 * would clear it. The question is answered only if it appears, because a save that stops early
 * ends with another popup or with none.
 */
async function save() {
  if (!input('I agree').checked) await tap('I agree')
  await tap('Save changes')
  if (popupText() === 'Do you want to save these changes?') await tap('YES')
}

/**
 * Takes the first input on the page, as its label differs between the code step and the question
 * step, and reads the label from it for `type`. Without `text`, the latest code sent is entered.
 * `requestSubmit` runs the form's validation and submit handler, which a plain `submit` would
 * skip.
 */
async function confirm(text?: string) {
  const field = document.querySelector('input') as HTMLInputElement
  await type(field.labels?.[0]?.textContent ?? '', text ?? (await phone.latestCode()))
  await perform(() => field.form?.requestSubmit())
}

// Opening and saving must not count as a change by itself. The empty list of consent calls shows
// that the save stopped before `verifyChange`, which records the consent.
test.each([ana.email, ben.email])('an untouched form of %s has nothing to send', async email => {
  await openProfile(email)
  await save()
  expect(popupText()).toBe('No Record to update.')
  expect(await phone.calls('MemberConsent')).toEqual([])
})

test('a new address and birth date are confirmed by question, and are there on the next opening', async () => {
  await openProfile(ana.email)
  await choose('Province', 'Cavite')
  // Choosing a province empties the zip code and locks the street until a town is chosen, so the
  // save below stops at the missing town, without a popup.
  expect([input('Zip Code').value, input('House/Bldg No. & Street Name').disabled]).toEqual(['', true])
  await save()
  expect(popupText()).toBeUndefined()
  expect(input('Municipality / City').getAttribute('aria-invalid')).toBe('true')

  // Batangas has a town of this name too.
  await choose('Municipality / City', 'Rosario')
  await type('House/Bldg No. & Street Name', '#4 Rizal St.')
  await type('Birthday', '1992-05-13')
  await save()
  // The three texts are parallel lists, linked by position: the fifth entries say that `DOB` goes
  // from 04-12-1991 to 05-13-1992, month first. The zip code 4106 was never typed but came with
  // the town, and `#4 Rizal St.` is sent without its "#" and full stop.
  expect(screenInputs()).toMatchObject({
    MemUpdFields: 'Province;Municipality;StreetName;ZipCode;DOB',
    MemUpdPrevData: 'Metro Manila;Makati;12 Sampaguita Street;1203;04-12-1991',
    MemUpdNewData: 'Cavite;Rosario;4 Rizal St;4106;05-13-1992',
  })
  // The mobile number is unchanged, so the member's preference for questions holds and the sample
  // answer confirms the change.
  await confirm(ANSWER)
  expect(popupText()).toBe('Your personal details have been updated.')
  await tap('OK')
  expect([input('Zip Code').value, input('Birthday').value]).toEqual(['4106', '1992-05-13'])
  // The document is asked for with the birth date on the phone.
  expect(await memberCards()).toMatchObject([{ DOB: '05131992' }])
})

const UNSAVED = 'not saved on this card yet'

// Both runs plant a refusal, and the second also loses it on the way, so the form can only say
// that the outcome is unknown. The second save must name `regular` alone: the card switched off
// before the first try stays off, although the form was opened on it.
test.each([false, true])('after a refusal (answer lost: %s), the entries and the chosen cards stay for another try', async isLost => {
  await openProfile(ben.email, { Cardno: premium })
  await type('Civil Status', 'Married')
  await switchCard(regular, true)
  await switchCard(premium, false)
  await save()
  const Response = { MessageCode: 'TAVOAPI-0001', MessageText: 'Not today.' }
  await phone.local('answers', { operation: 'MemberUpdateRealTime', outputs: { Response } })
  if (isLost) phone.loseAnswer('MemberUpdateRealTime')
  await confirm()
  expect(popupText()).toContain(isLost ? 'we do not know whether' : 'Not today.')
  await tap('OK')
  expect(input('Civil Status').value).toBe('Married')
  expect(shown()).toContain(UNSAVED)
  await save()
  expect(screenInputs()).toMatchObject({ CardNumber: regular, UpdMemFields: 'CivilStatus' })
})

// The primary card is set to a number that is no longer in the account, so the form has to fall
// back to another card; the request then names `regular`.
test('the details open and can be changed after the card shown first has left the account', async () => {
  await openProfile(ben.email)
  await updateMember({ PrimaryCard: '5888010020269999' })
  await goTo('UpdateProfile')
  await type('Civil Status', 'Married')
  await save()
  expect(screenInputs()).toMatchObject({ CardNumber: regular, UpdMemFields: 'CivilStatus' })
})

test('a member whose cards are all blocked can still enter a new number', async () => {
  await openProfile(ben.email)
  // Rewrites the status of every card in the phone's own table. The form is opened again
  // afterwards, so that it starts from the new statuses.
  await LocalUserCards.CreateOrUpdateAll((await memberCards()).map(card => ({ ...card, CardStatus: '3' })))
  await goTo('UpdateProfile', { Cardno: blocked })
  await type('Mobile Number', '9175550999')
  await save()
  await confirm()
  expect(popupText()).toBe('Your personal details have been updated.')
})

test('a change reaches the chosen cards only', async () => {
  await openProfile(ben.email, { Cardno: premium })
  await type('Civil Status', 'Married')
  await switchCard(regular, true)
  await save()
  // The list begins with the card that the form was opened on. `verifyChange` cuts off its first
  // 16 characters to find the card whose first name is used in upper case.
  expect(screenInputs()).toMatchObject({ CardNumber: `${premium};${regular}`, FName: 'BEN' })
  await confirm()
  expect(screenInputs()).toMatchObject({ Cardno: premium })
  // The expired card was not chosen, so its empty status proves that the change did not spread to
  // the whole account.
  const statuses = await Promise.all([regular, premium, expired].map(async card => (await stored(card)).MemberInfo.CivilStatus))
  expect(statuses).toEqual(['Married', 'Married', ''])
})

// Each row gives the country code, the digits, the expected receiver and whether the answer is
// lost. A +63 number goes out without its country code and others with it, while the phone stores
// both in full: "+65" and "63123456" become "+6563123456".
test.each([
  ['+63', '9175550999', '9175550999', false],
  ['+65', '63123456', '+6563123456', false],
  ['+63', '9175550999', '9175550999', true],
])('the new number %s %s gets a code and is stored on the phone (sent to %s, answer lost: %s)', async (code, digits, to, isLost) => {
  await openProfile(ana.email)
  await tap('Country code +63')
  await tap(code)
  await type('Mobile Number', digits)
  await save()
  expect((await phone.outbox()).at(-1)).toMatchObject({ to })
  // Losing the answer must make no difference to the checks below: the number is stored, and the
  // form does not mark it as unsaved.
  if (isLost) phone.loseAnswer('MemberUpdateRealTime')
  await confirm()
  expect((await memberRow())?.MobileNo).toBe(code + digits)
  await tap('OK')
  expect(input('Mobile Number').value).toBe(digits)
  expect(shown()).not.toContain(UNSAVED)
})

// The pasted text brings its own prefix and spaces. Choosing +65 afterwards must not add the
// prefix again, so the code goes to "+6563123456".
test('a foreign number can be pasted before its country is chosen', async () => {
  await openProfile(ana.email)
  await type('Mobile Number', '+65 6312 3456')
  await tap('Country code +63')
  await tap('+65')
  await save()
  expect((await phone.outbox()).at(-1)).toMatchObject({ to: '+6563123456' })
})

test('a stored foreign number keeps its zero, and a new one gets its code without', async () => {
  await signInAs(ana.email)
  // Reads the real reply first and replaces only the mobile number in it, so that the rest of the
  // form opens as usual. This needs the sign-in above.
  const Response = await stored(ana.cards[0]?.number ?? '')
  const MemberDetails = { ...Response.MemberDetails, Mobile: '+9710501234567' }
  await phone.local('answers', { operation: 'MemberData', outputs: { Response: { ...Response, MemberDetails } }, times: 9 })
  await openProfile(ana.email)
  // If the zero after +971 were dropped on loading, the untouched form would count as changed and
  // this save would ask for a code.
  await save()
  expect([popupText(), (await memberRow())?.MobileNo]).toEqual(['No Record to update.', '+9710501234567'])
  await tap('OK')
  // A newly typed number does lose its leading zero: "0529999999" is sent as "+971529999999".
  await type('Mobile Number', '0529999999')
  await save()
  expect((await phone.outbox()).at(-1)).toMatchObject({ to: '+971529999999' })
})

test('a code goes to a new number though its answer was lost and a third one never reached the server', async () => {
  await openProfile(ben.email, { Cardno: premium })
  // The first number reaches the server and only its answer is lost; the second never arrives. The
  // number on record is therefore 9175550999, although 9175550888 was entered last.
  for (const [number, disturb] of [
    ['9175550999', phone.loseAnswer],
    ['9175550888', phone.loseRequest],
  ] as const) {
    await type('Mobile Number', number)
    await save()
    disturb('MemberUpdateRealTime')
    await confirm()
    await tap('OK')
  }
  // Starts a verification outside the form, so the receiver of its code shows which number the
  // phone now takes as the member's.
  const blockCard = () =>
    startVerification({ call: callServer, open: openScreen, feedback: showFeedback }, { ReqType: 'LC', CardNumber: regular })
  // Without the number on record, no code is sent.
  const codes = await phone.outbox()
  await phone.failCall('MemberData')
  await expect(blockCard()).rejects.toThrow('Closed.')
  expect(await phone.outbox()).toEqual(codes)
  // The planted failure is used up, so the same request can now read the number on record and send
  // the code there.
  await perform(blockCard)
  expect((await phone.outbox()).at(-1)).toMatchObject({ to: '+639175550999' })
})

test('a member who prefers questions but has none gets a code', async () => {
  // The planted reply carries no question, so `verifyChange` goes on to the code in spite of the
  // member's preference.
  await phone.local('answers', { operation: 'SecurityQuestionRandom', outputs: { Response: { MessageCode: 'TAVOAPI-0001' } } })
  await openProfile(ana.email)
  await type('Car Ownership', 'Yes')
  await save()
  expect(screenName()).toBe('OneTimePassword')
})

test('entries survive a lost connection, the choice of an address and going back, but not a new visit', async () => {
  await openProfile(ben.email)
  await type('LandLine Number', '88880000')
  // The connection is cut for this one save, and the typed entry has to outlast its failure.
  phone.offline = true
  await save()
  phone.offline = false
  await tap('Edit the email address')
  expect(await LocalUserSocialEmail.rows()).toMatchObject([{ RegisteredEmail: ben.email, SocialLink: '2' }])
  // Opens the form anew with a chosen address, as a return from the choice would. The entry typed
  // before must still be there for the next save.
  await goTo('UpdateProfile', { Cardno: regular, EmailNtify: 'new@example.com', InWithSocialEmail: 'True' })
  await tap('OK')
  await save()
  // The mailed link confirms the new address, not this request.
  expect(screenInputs()).toMatchObject({ UpdMemFields: 'LandLine' })
  await perform(goBack)
  // No popup may be open here: the notice about the address was closed before and must not come up
  // again on going back.
  expect([input('LandLine Number').value, popupText()]).toEqual(['88880000', undefined])
  // Leaving the form ends the visit, so the next opening starts without the entry.
  await tap('Back')
  await goTo('UpdateProfile')
  expect(input('LandLine Number').value).toBe('')
})

// Unlike the test above, this one passes the address without `InWithSocialEmail`. The form lets
// the save through, and the refusal comes after the confirming answer.
test('an address that is not the member’s own cannot be set without its link', async () => {
  await openProfile(ana.email, { EmailNtify: 'stranger@example.com' })
  await save()
  await confirm(ANSWER)
  expect(popupText()).toBe('This email address does not belong to your account.')
})

// On the card with the pending change, the gender is a text that can be tapped for an explanation.
// On the other card the same field is a real select.
test('a field with a pending change is locked on that card alone', async () => {
  await openProfile(ben.email)
  await tap('Gender: Male')
  expect(popupText()).toContain('still processing')
  await goTo('UpdateProfile', { Cardno: premium })
  expect(input('Gender').tagName).toBe('SELECT')
})

// The list of pending changes is an extra: when its call fails, the stored details must still
// appear.
test('the page opens without its pending changes', async () => {
  await phone.failCall('RequestUpdateStatusNew')
  await openProfile(ana.email)
  expect(input('Zip Code').value).toBe('1203')
})

test('the country "Others" locks the rest of the address and keeps its texts', async () => {
  await openProfile(ana.email)
  await choose('Country', 'Others')
  expect(['House/Bldg No. & Street Name', 'Zip Code'].map(label => input(label).disabled)).toEqual([true, true])
  await save()
  // Only the country is sent. The locked street and zip code keep their texts, unlike after a new
  // province, which empties the zip code.
  expect(screenInputs()).toMatchObject({ MemUpdFields: 'Country' })
})

// The first reply succeeds by its code but holds an empty member record; the second is a refusal
// whose own text is shown. The first item of each row only fills the test's title, hence the
// ignored parameter.
test.each([
  ['a card that is closed for changes', { MessageCode: 'TAVOAPI-0000', MemberInfo: MemberInfo2Rec() }, 'Customer Service Counter'],
  ['a refusal', { MessageCode: 'TAVOAPI-0001', MessageText: 'Unknown card.' }, 'Unknown card.'],
])('%s leaves nothing to edit', async (_, reply, text) => {
  await phone.local('answers', { operation: 'MemberData', outputs: { Response: MemDatumRec(reply) } })
  await openProfile(ana.email)
  expect(shown()).toContain(text)
  expect(document.querySelectorAll('input, select')).toHaveLength(0)
})
