/*
 * Checks the grouping of card numbers and the reordering of card dates, including empty text,
 * which gives an empty number but the date 1900-01-01.
 */
import { expect, test } from 'vitest'
import { cardDate, groupedCardNumber } from './cardFormat'

test.each([
  ['5888010020261017', '5888 0100 2026 1017'],
  ['3712 345678 12345', '3712 345678 12345'],
  ['371234', '3712 34'],
  ['', ''],
])('card number %s reads "%s"', (number, text) => expect(groupedCardNumber(number)).toBe(text))

test.each([
  ['05/31/2027', '2027-05-31'],
  ['05-31-2027', '2027-05-31'],
  ['', '1900-01-01'],
])('date "%s" on a card is %s', (text, date) => expect(cardDate(text)).toBe(date))
