import type { Clock } from '@server/clock'
import { NULL_DATE } from '@/model/fields'

/** The code and text with which the member service reports success or refusal. */
export const DONE = { MessageCode: 'TAVOAPI-0000', MessageText: 'Done.' }
export const refused = (MessageText: string, MessageCode = 'TAVOAPI-0001') => ({ MessageCode, MessageText })

/** A refusal with this text, or success if the text is empty. */
export const outcomeOf = (problem: string) => (problem ? refused(problem) : DONE)

/** The member service writes one row as an object, and any other number as an array. */
export const objectOrArray = <T>(rows: readonly T[]) => (rows.length === 1 ? rows[0] : rows)

/** `2026-12-26` as the member service writes it: `12/26/2026`. */
export const serviceDate = (date: string) => `${date.slice(5, 7)}/${date.slice(8, 10)}/${date.slice(0, 4)}`

/** `12/26/2026` or `12-26-2026` as `2026-12-26`; empty for any other text. */
export function fromServiceDate(date: string): string {
  const [, month, day, year] = /^(\d\d)[/-](\d\d)[/-](\d{4})$/.exec(date) ?? []
  return year ? `${year}-${month}-${day}` : ''
}

/** Whether it is a day in the past, as `1990-12-26`. */
export function isBirthDate(clock: Clock, date: string): boolean {
  const time = Date.parse(date)
  // 31 February is read as a day in March.
  const exists = !Number.isNaN(time) && new Date(time).toISOString().slice(0, 10) === date
  return exists && date > NULL_DATE && date <= clock.day()
}
