import { NULL_DATE } from '@/model/fields'
import { dayOf, showDay } from '@/runtime/clock'

/** A date as a birth-date field shows it: `05/31/1990`. */
export const typedDate = showDay

/** The date in a birth-date field, as `1990-05-31`. Empty if the text is no day in the past. */
export function birthDateOf(text: string): string {
  const [, month, day, year] = /^(\d\d)\/(\d\d)\/(\d{4})$/.exec(text) ?? []
  const date = `${year}-${month}-${day}`
  // A day that the month does not have moves on to the next month.
  const exists = new Date(date).getUTCDate() === Number(day)
  return exists && date > NULL_DATE && date < dayOf() ? date : ''
}
