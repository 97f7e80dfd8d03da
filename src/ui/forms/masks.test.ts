import { expect, test } from 'vitest'
import type { Mask } from '@/ui/kit/mask'
import {
  amount,
  emailAddress,
  input_card_number,
  limitInput,
  limitLastCharacter,
  mobileNumber,
  nameOnCard,
  RestrictionOnInputField,
} from './masks'

const code = RestrictionOnInputField(/[a-zA-Z0-9 -]/, 8)
const manila = mobileNumber('+63')
const address = limitInput(/[a-z\d\s]/i, 16)
const message = limitLastCharacter(/[a-z\d. -]/i, 60)

// "|" marks the caret. Columns: the text before the change, after the change, and after the mask.
test.each<[what: string, mask: Mask, before: string, changed: string, shown: string, forward?: boolean]>([
  ['a paste with refused characters', code, 'AB', 'Ax.y/z|B', 'AX Y Z|B'],
  ['a paste that is too long, inside the text', code, 'ABCDEF', 'ABxyz123|CDEF', 'ABXY|CDEF'],
  ['a character too many, inside the text', code, 'ABCDEFGH', 'ABx|CDEFGH', 'AB|CDEFGH'],

  ['a letter with an accent', code, 'PE', 'PEñ|', 'PEN|'],
  ['an accent that is a character of its own', code, 'PE', 'PEn\u0303|', 'PEN|'],
  ['a letter that becomes two, in an almost full field', code, 'ABCDEFG', 'ABCDEFGß|', 'ABCDEFGS|'],
  ['a capital letter that becomes two', nameOnCard, 'WEI', 'WEIẞ|', 'WEISS|'],
  ['an apostrophe', nameOnCard, 'O', 'O’|', 'O|'],
  ['a hyphen behind a number', address, '12', '12-|', '12 |'],
  ['a blank behind a refused full stop', address, 'Sto ', 'Sto  |', 'Sto |'],
  ['a hyphen between two numbers', address, '1214', '12-|14', '12 |14'],
  ['a hyphen before a blank, where a number will follow', address, '12 Rizal', '12-| Rizal', '12 | Rizal'],
  ['a refused character at the start', address, '', '#|', '|'],
  ['a field without blanks', limitInput(/\d/, 16), '', '5888-0100|', '58880100|'],
  ['a pasted name on a card', nameOnCard, '', 'Ma. Peña-Cruz\n|', 'MA PENA-CRUZ |'],
  ['a question mark at the end of a message', message, 'points', 'points?|', 'points |'],
  ['a pasted message', message, '', 'Paid 12/26 by fe@example.com?!|', 'Paid 12/26 by fe@example.com |'],
  ['a blank and a digit behind a stored name', address, 'Bagong Pag-asa', 'Bagong Pag-asa 2|', 'Bagong Pag-asa 2|'],
  [
    'a letter inside a stored name that is too long',
    address,
    'Bagong Pag-asa, Quezon',
    'Bagong Pag-x|asa, Quezon',
    'Bagong Pag-|asa, Quezon',
  ],
  ['a hyphen beside a stored one', address, 'Pag-asa', 'Pag--|asa', 'Pag-|asa'],
  ['an address with a "+", copied with a blank', emailAddress, '', 'fe.navarro+tavo@example.com |', 'fe.navarro+tavo@example.com|'],
  ['a name pasted with an address', emailAddress, '', 'Fe fe@example.com|', 'Fe fe@example.com|'],

  ['the fifth digit', input_card_number, '1234', '12345|', '1234 5|'],
  ['a paste with signs, too long', input_card_number, '', 'No. 1234-5678-9012-3456-78|', '1234 5678 9012 3456|'],
  ['a digit inside a full number', input_card_number, '1234 5678 9012 3456', '1239|4 5678 9012 3456', '1239 |4567 8901 2345'],
  ['the digit that makes it 4-6-5', input_card_number, '3828 2246 3100 05', '37|828 2246 3100 05', '37|82 822463 10005'],
  ['Backspace behind a blank', input_card_number, '1234 5678', '1234|5678', '123|5 678'],
  ['Delete before a blank', input_card_number, '1234 5678', '1234|5678', '1234 |678', true],
  ['the same number pasted without blanks', input_card_number, '1234 5678', '12345678|', '1234 5678|'],
  ['the leading 3 deleted', input_card_number, '3782 822463 10005', '|782 822463 10005', '|7828 2246 3100 05'],

  ['the second digit of an amount', amount, '5', '50|', '50|'],
  ['the third digit', amount, '12', '123|', '1.23|'],
  ['a digit after a leading zero', amount, '0.50', '0.501|', '5.01|'],
  ['the seventh digit', amount, '1,234.56', '1,234.567|', '12,345.67|'],
  ['the eighth digit', amount, '12,345.67', '12,345.678|', '12,345.67|'],
  ['Backspace behind the point', amount, '1,234.56', '1,234|56', '123.|56'],
  ['the third digit deleted', amount, '1.23', '1.2|', '12|'],

  ['a number that does not start with 9', manila, '', '8|', '|'],
  ['the first digit deleted, to correct it', manila, '9171234567', '|171234567', '|171234567'],
  ['a number filled in with its country code', manila, '', '+63 917 123 4567|', '9171234567|'],
  ['a number pasted with its zero', manila, '', '0917-123-4567|', '9171234567|'],
  ['an eleventh digit at the start', manila, '9171234567', '0|9171234567', '|9171234567'],
  ['another country', mobileNumber('+65'), '', '8|', '8|'],
  ['a "+" before a foreign number', manila, '+', '+6|', '+6|'],
  ['the last digit of a country code that is typed', mobileNumber('+971'), '+97', '+971|', '|'],
  ['a foreign number pasted with its country code', mobileNumber('+971'), '', '+971 50 123 4567|', '501234567|'],
])('%s', (_, mask, before, changed, shown, forward) => {
  const { value, caret } = mask({ value: changed.replace('|', ''), caret: changed.indexOf('|') }, before, forward)
  expect(`${value.slice(0, caret)}|${value.slice(caret)}`).toBe(shown)
})
