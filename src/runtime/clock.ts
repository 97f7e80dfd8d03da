import { NULL_DATE } from '@/model/fields'

/** Date-times are texts like `2026-12-26 08:19:00`, wall clock without a zone, so they compare as texts. */

const two = (value: number) => String(value).padStart(2, '0')

function write(at: Date): string {
  const day = `${String(at.getFullYear()).padStart(4, '0')}-${two(at.getMonth() + 1)}-${two(at.getDate())}`
  return `${day} ${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`
}

const read = (dateTime: string) => new Date(dateTime.replace(' ', 'T'))

/** The device's time. */
export const now = () => write(new Date())
/** The day of a date-time, or today. */
export const dayOf = (dateTime = now()) => dateTime.slice(0, 10)

export function addSeconds(dateTime: string, seconds: number): string {
  const at = read(dateTime)
  at.setSeconds(at.getSeconds() + seconds)
  return write(at)
}

export function addDays(dateTime: string, days: number): string {
  const at = read(dateTime)
  at.setDate(at.getDate() + days)
  return write(at)
}

/** A clock that starts at this time, and that no setting of the phone moves. It may stand still while the phone sleeps. */
export function clockFrom(dateTime: string): () => string {
  const start = performance.now()
  return () => addSeconds(dateTime, Math.round((performance.now() - start) / 1000))
}

/** Whole seconds from one date-time to another. */
export const secondsBetween = (from: string, to: string) => Math.round((read(to).getTime() - read(from).getTime()) / 1000)

/** The null date stands for "none". Members never read it: every text for a date is empty then. */
const isGiven = (date: string) => date !== '' && dayOf(date) !== NULL_DATE

/** Whether something has ended. Members read its last day without a time, so all of that day counts. */
export const isOver = (lastDay: string, at: string) => isGiven(lastDay) && dayOf(lastDay) < dayOf(at)

/** A date or date-time as members read it: `12-26-2026`. */
export const showDate = (date: string) => (isGiven(date) ? `${date.slice(5, 7)}-${date.slice(8, 10)}-${date.slice(0, 4)}` : '')
/** `08:19:00` */
export const showTime = (dateTime: string) => dateTime.slice(11, 19)

const inWords = (date: string, format: Intl.DateTimeFormatOptions) =>
  isGiven(date) ? read(`${dayOf(date)} 12:00:00`).toLocaleDateString('en-US', format) : ''

/** `December 26` */
export const showMonthAndDay = (date: string) => inWords(date, { month: 'long', day: 'numeric' })
/** `Dec 2026` */
export const showMonthAndYear = (date: string) => inWords(date, { month: 'short', year: 'numeric' })
/** `Dec 26, 2026`, or `Dec 26` */
const showShortDate = (date: string, { withYear = true } = {}) =>
  inWords(date, { month: 'short', day: 'numeric', year: withYear ? 'numeric' : undefined })
/** `December 6, 2026`, or `December 06, 2026` */
export const showLongDate = (date: string, day: 'numeric' | '2-digit' = 'numeric') => inWords(date, { month: 'long', day, year: 'numeric' })

const until = (end: string) => end && `Until ${end}`

/** `Until Dec 26, 2026`, or `Until Dec 26` */
export const showUntil = (end: string, options?: { withYear?: boolean }) => until(showShortDate(end, options))

function period(start: string, end: string): string {
  if (start && end) return `${start} to ${end}`
  return start ? `From ${start}` : until(end)
}

/** `March 1 to April 30, 2027`, with both years if they differ. */
export const showPeriod = (start: string, end: string) =>
  period(start.slice(0, 4) === end.slice(0, 4) ? showMonthAndDay(start) : showLongDate(start), showLongDate(end))

/** `Mar 1, 2027 to Apr 30, 2027`. A line breaks between the dates, not within one. */
export const showShortPeriod = (start: string, end: string) => {
  const unbroken = (date: string) => showShortDate(date).replaceAll(' ', '\u00a0')
  return period(unbroken(start), unbroken(end))
}

/** `12/26/2026` */
export const showDay = (date: string) => showDate(date).replaceAll('-', '/')

/** `8:19 AM` */
export function showHour(dateTime: string): string {
  const hour = Number(dateTime.slice(11, 13))
  return `${hour % 12 || 12}:${dateTime.slice(14, 16)} ${hour < 12 ? 'AM' : 'PM'}`
}

/** `12/26/2026 8:19 AM` */
export const showDateAndTime = (dateTime: string) => (isGiven(dateTime) ? `${showDay(dateTime)} ${showHour(dateTime)}` : '')
