import { addSeconds, now } from '@/runtime/clock'

const short = new Intl.DateTimeFormat('en-US', { month: 'short', day: 'numeric', year: 'numeric' })

/** `Dec 26, 2026` */
export const shortDate = (dateTime: string) => short.format(new Date(`${dateTime.slice(0, 10)}T00:00`))

const THREE_DAYS = 3 * 86_400

export const endsSoon = (end: string) => end >= now() && end <= addSeconds(now(), THREE_DAYS)
