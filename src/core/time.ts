import { NULL_DATE_TIME } from '@/model/fields'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { secondsBetween } from '@/runtime/clock'
import { handled, ServerError } from '@/runtime/errors'
import { callServer } from '@/runtime/server'

/** In seconds. */
export const DAY = 24 * 60 * 60

const STORED = 'tavo.clock'

/** The server's wall clock, read as UTC, minus the phone's time, in milliseconds. Until it is known, the phone's wall clock counts. */
let difference = Number(globalThis.localStorage?.getItem(STORED) ?? -new Date().getTimezoneOffset() * 60_000)

/** Notes the time that the server has just told. */
export function noteServerTime(DateTime: string): void {
  difference = Date.parse(`${DateTime.replace(' ', 'T')}Z`) - Date.now()
  globalThis.localStorage?.setItem(STORED, String(difference))
}

/** The server's time, also without a connection and after a restart. The phone's clock may be wrong. */
export const trueNow = () => new Date(Date.now() + difference).toISOString().slice(0, 19).replace('T', ' ')

/** Whether so many seconds have passed since a `trueNow`. */
export const hasPassed = (since: string, seconds: number) => secondsBetween(since, trueNow()) >= seconds

/** The server's time. `Success` is false if it cannot be reached. */
export const Func_GetServerDateTime = (timeout?: number) =>
  handled(
    'GlobalFunctions.Func_GetServerDateTime',
    async () => {
      const { DateTime } = await callServer(GetServerDateTime, {}, { timeout })
      if (DateTime === NULL_DATE_TIME) throw new ServerError('The server has not told its time.')
      noteServerTime(DateTime)
      return { Success: true, ServerDateTime: DateTime }
    },
    () => ({ Success: false, ServerDateTime: NULL_DATE_TIME }),
  )
