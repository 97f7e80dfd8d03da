import { addSeconds, now } from '@/runtime/clock'

const withYear = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric', year: 'numeric' })
const withoutYear = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric' })

const dayOf = (dateTime: string) => new Date(`${dateTime.slice(0, 10)}T00:00`)
const isWithin = (days: number, dateTime: string) => dateTime >= now() && dateTime <= addSeconds(now(), days * 86_400)

/** `Dec 26, 2026` */
export const shortDate = (dateTime: string) => withYear.format(dayOf(dateTime))

/** `Dec 26` for a day of the next six months, where the year goes without saying. */
export const endDate = (end: string) => (isWithin(180, end) ? withoutYear.format(dayOf(end)) : shortDate(end))

export const endsSoon = (end: string) => isWithin(3, end)
