import { NULL_DATE } from '@/model/fields'

/** How a card's number and dates are written. */

/** Reads a card's date, `05/31/2027` or `05-31-2027`, as `2027-05-31`. */
export function cardDate(text: string): string {
  const [, month, day, year] = /^(\d\d)[-/](\d\d)[-/](\d{4})/.exec(text) ?? []
  return year ? `${year}-${month}-${day}` : NULL_DATE
}

/** The number as the server wants it. */
export const withoutBlanks = (CardNumber: string) => CardNumber.replaceAll(' ', '')

/** The number as members read it: in groups of four, or of 4, 6 and 5 where it begins with 34 or 37. */
export function groupedCardNumber(CardNumber: string): string {
  const digits = withoutBlanks(CardNumber)
  const groups = /^3[47]/.test(digits) ? [digits.slice(0, 4), digits.slice(4, 10), digits.slice(10)] : (digits.match(/.{1,4}/g) ?? [])
  return groups.join(' ').trim()
}
