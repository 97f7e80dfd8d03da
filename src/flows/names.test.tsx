// @vitest-environment happy-dom

import { cardsToRegister } from '@server/registration/sampleCards'
import { ANSWER, accounts } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { input, perform, screenInputs, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, test } from 'vitest'
import type { LocalUserCardsRec } from '@/model/local'
import { MemberData } from '@/model/operations/verification'
import { callServer } from '@/runtime/server'
import { LocalUserCards } from '@/store/tables'

/** Names, addresses and messages on their whole way: from what a member types to what the server holds, and back. */

const [ana] = accounts

let phone: LocalServer
// Runs before each test and each row of a table, so `phone` is the running test's own when its
// mails are read.
beforeEach(async () => {
  phone = await newPhone()
})

/** Types like a person, one character after the other. */
async function write(texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) {
    await type(label, '')
    // Adds to what the field shows now, not to the raw text. Whatever the app changes after one
    // character is thus the start for the next, as it is under a person's fingers.
    for (const character of text) await type(label, input(label).value + character)
  }
}

/**
 * Clicks the first checkbox on the page. Without one it does nothing, so only a later step would
 * show the failure.
 */
const agree = () => perform(() => document.querySelector<HTMLElement>('[type=checkbox]')?.click())

// The third column is the name expected in the mail: capitals, no accents, hyphens as spaces, full
// stops and both kinds of apostrophe gone. “Peña - Sto. Niño” must not keep a double space. Ł and
// ø have no Unicode decomposition, so stripping accents alone would not turn them into L and O,
// and ß has to become two letters.
test.each([
  ['Ma. Lourdes', 'Dela Cruz-Santos', 'MA LOURDES DELA CRUZ SANTOS'],
  ['Sinéad', 'O’Brien', 'SINEAD OBRIEN'],
  ["D'Arcy", 'Peña - Sto. Niño', 'DARCY PENA STO NINO'],
  ['Łucja', 'Sørensen-Weiß', 'LUCJA SORENSEN WEISS'],
])('%s %s buys a card, which then can be registered, added and given points under that name', async (first, last, printed) => {
  await startApp('OSScreen', { OSScreen: 'real' })
  await write({ 'Last name': last, 'First name': first, 'Mobile number': '9175550177', 'Email address': 'new@example.com' })
  await type('Date of birth', '1990-01-31')
  await tap('Gender: Please choose')
  await tap('Female')
  await agree()
  await tap('Pay now')
  await tap('Yes')
  await fetch(`${Reflect.get(screenInputs() ?? {}, 'InIPayURL')}/pay`, { method: 'POST' })
  // The name ends at the first full stop after it. Without a matching mail `name` is undefined,
  // and the next line fails.
  const [, number = '', name] = /number (\d+) and the name (.*?)\./.exec((await phone.mails()).at(-1)?.text ?? '') ?? []
  expect(name).toBe(printed)

  // The spelling as typed, not the printed one. The steps below therefore pass only if “Ma.
  // Lourdes Dela Cruz-Santos” is accepted for a card that bears “MA LOURDES DELA CRUZ SANTOS”.
  // Reaching the next screen is the proof each time.
  const written = { 'Card number': number, 'Name on card': `${first} ${last}` }
  await startApp('RegStep1', { RegStep1: 'real' })
  await type('Card number', number)
  await tap('CONTINUE')
  await write({ 'Name on card': `${first} ${last}` })
  await tap('Next')
  expect(screenName()).toBe('RegOTP')

  await signInAs(ana.email)
  await startApp('AddCard', { AddCard: 'real' })
  await write(written)
  await type('Birth date', '1990-01-31')
  await tap('Add card')
  expect(screenName()).toBe('AccountSecurityQuestions')

  await startApp('PTScreen', { PTScreen: 'real' })
  await write({ ...written, 'Points to transfer': '5' })
  await tap('Transfer points')
  expect(screenName()).toBe('PTSecurityQuestions')
})

test('an address and the names of a mother keep their words and numbers apart', async () => {
  await signInAs(ana.email)
  // AccountSecurityQuestions is listed too, because this test answers on that screen instead of
  // just arriving there.
  await startApp('UpdateProfile', { UpdateProfile: 'real', AccountSecurityQuestions: 'real' })
  await write({
    'House/Bldg No. & Street Name': '12-14 Sto. Niño St.',
    'Barangay / Village / Subdivision': 'Brgy. 7/B (Pag-asa)',
    'Mother First Name': 'Ma. Lourdes',
    'Mother Last Name': "O'Brien-Peña",
  })
  await agree()
  await tap('Save changes')
  await tap('YES')
  await type('Your answer', ANSWER)
  await tap('Confirm')
  const { MailingAddress, MemberInfo } = (await callServer(MemberData, { cardnum: ana.cards[0]?.number ?? '' })).Response
  // Hyphens and slashes become spaces, so “12-14” does not run together as “1214” and “7/B”
  // becomes “7 B”. Full stops and brackets go, and capitals stay as typed, unlike on a card.
  expect(MailingAddress).toMatchObject({ Address1: '12 14 Sto Nino St', Address2: 'Brgy 7 B Pag asa' })
  expect(MemberInfo).toMatchObject({ MOFirstName: 'Ma Lourdes', MOLastName: 'OBrien Pena' })
})

test('the holder of a temporary card sees where a name is cut', async () => {
  await startApp('RegStep1', { RegStep1: 'real', RegStep3: 'real' })
  await type('Card number', cardsToRegister.temporary.number)
  await tap('CONTINUE')
  await write({ 'FIRST NAME': 'Ma. Lourdes', 'Name on card': 'Ma. L. Dela Cruz-Santos' })
  // Checked before the last name is written, so the notice at the end can only come from that
  // field.
  expect(shown()).not.toContain('At most')
  // With its hyphen as a space this has 16 characters, of which the first 13 stay: “DELA CRUZ
  // SAN”. The name on the card keeps its hyphen and all of its 21 characters.
  await write({ 'LAST NAME': 'Dela Cruz-Santos' })
  expect(['FIRST NAME', 'LAST NAME', 'Name on card'].map(label => input(label).value)).toEqual([
    'MA LOURDES',
    'DELA CRUZ SAN',
    'MA L DELA CRUZ-SANTOS',
  ])
  expect(shown()).toContain('At most 13 characters fit here.')
})

test('an inquiry arrives with its words, numbers and lines apart, from a name that the app has filled in', async () => {
  await signInAs(ana.email)
  // Copies the stored row and changes the first name alone. This comes before the screen starts,
  // so the name is there to be filled in.
  await LocalUserCards.Update({ ...((await LocalUserCards.first()) as LocalUserCardsRec), FirstName: 'MA. LOURDES' })
  await startApp('ContactUs', { ContactUs: 'real' })
  await type('Subject', '3')
  await write({ Message: 'Paid 12/26 at 10:30.\nMail: fe@example.com. Where are my points?' })
  await agree()
  await tap('Send inquiry')
  // The name keeps its full stop, as nobody typed it. In the message the slash, colon, @ and line
  // break each leave one space between words, full stops stay, and the question mark at the end
  // goes.
  expect((await phone.mails()).at(-1)?.text).toBe(
    `Reply to: MA. LOURDES <${ana.email}>\n\nPaid 12 26 at 10 30. Mail fe example.com. Where are my points`,
  )
})
