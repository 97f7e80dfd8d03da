/*
 * Pins down the answers of the form checks: which popup appears, with which text, and what the
 * form may do next. The address check needs no phone, while the card checks get their texts
 * through `GetPromptsMessage` and so call `newPhone` first.
 */
import { newPhone } from '@tests/harness/phone'
import { expect, test } from 'vitest'
import { PopupRec } from '@/model/state'
import { GetPromptsMessage } from './prompts'
import { CARDVER_Validation, CEMAIL_Validation, REG1_Validation } from './validations'

const mismatch = 'The email addresses you entered do not match. Please try again.'

// The comparison of the two entries minds letter case, so "ana" and "Ana" do not match. The long
// address has 4 + 5 × 8 + 11 = 55 characters, and is well formed, so only the limit of 50 refuses
// it.
test.each([
  ['', '', 'Please fill out the required fields.'],
  ['ana@example.com', 'Ana@example.com', mismatch],
  ['ana@example', 'ana@example', 'Invalid email address.'],
  ['ana@example.c', 'ana@example.c', 'Invalid email address.'],
  ['ana..cruz@example.com', 'ana..cruz@example.com', 'Invalid email address.'],
  ['ana cruz@example.com', 'ana cruz@example.com', 'Invalid email address.'],
  [
    `ana@${'example-'.repeat(5)}shop.com.ph`,
    `ana@${'example-'.repeat(5)}shop.com.ph`,
    'Please use an email address with at most 50 characters.',
  ],
  ['Ana.Cruz+tavo@mail.example-shop.ph', 'Ana.Cruz+tavo@mail.example-shop.ph', ''],
])('new address "%s", typed again as "%s": "%s"', (address, again, Message) => {
  // An accepted address is the one case with no message, and its popup stays hidden.
  const Result = Message === ''
  expect(CEMAIL_Validation(address, again)).toEqual({ Popup: PopupRec({ Hidden: Result, Message }), Result })
})

test('the answer about a card decides the question and the next step', async () => {
  await newPhone()
  const named = await CARDVER_Validation('TAVOAPI-2047')
  const Message = await GetPromptsMessage(2047)
  // Without this, two empty texts would also pass as equal below.
  expect(Message).not.toBe('')
  expect(named.Popup).toEqual(PopupRec({ Hidden: false, Message, Type: 'confirm', ConfirmText: 'CONTINUE' }))
  expect(named.Result).toEqual({ IsValid: false, Reload: true, ShowCardName: true, ContinueType: 1 })

  const toExchange = await CARDVER_Validation('TAVOAPI-2039')
  expect(toExchange.Popup).toEqual(PopupRec({ Hidden: false, Message: await GetPromptsMessage(2039) }))
  expect(toExchange.Result.ShowCardName).toBe(false)

  // A code without its own case shows no popup and lets the card name be entered.
  const other = await CARDVER_Validation('TAVOAPI-0000')
  expect([other.Popup.Hidden, other.Result.ShowCardName]).toEqual([true, true])
})

// "0" counts as no number, just like the empty text. A given number still needs a valid name.
test.each([
  ['5888010020260001', true, true],
  ['5888010020260001', false, false],
  ['', true, false],
  ['0', true, false],
])('card number "%s", name valid: %s, accepted: %s', async (number, name, accepted) => {
  await newPhone()
  const { Popup, Result } = await REG1_Validation(number, name)
  expect([Result.IsValid, Popup.Hidden]).toEqual([accepted, accepted])
})
