import { NULL_DATE_TIME } from '@/model/fields'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { clockFrom, now, secondsBetween } from '@/runtime/clock'
import { handled } from '@/runtime/errors'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'

let serverClock: (() => string) | undefined

/** Notes the time that the server has just told. */
export function noteServerTime(DateTime?: string): void {
  serverClock = DateTime === undefined ? undefined : clockFrom(DateTime)
}

/** The server's time, if it has told it in this run of the app. The phone's clock may be wrong, or be corrected meanwhile. */
export const trueNow = () => (serverClock ?? now)()

/** Whether so many seconds have passed since a `trueNow`. */
export const hasPassed = (since: string, seconds: number) => secondsBetween(since, trueNow()) >= seconds

/** The server's time. `Success` is false if it cannot be reached. */
export const Func_GetServerDateTime = (timeout?: number) =>
  handled(
    'GlobalFunctions.Func_GetServerDateTime',
    async () => {
      const { DateTime } = await callServer(GetServerDateTime, {}, { timeout })
      noteServerTime(DateTime)
      return { Success: true, ServerDateTime: DateTime }
    },
    () => ({ Success: false, ServerDateTime: NULL_DATE_TIME }),
  )

/** Asks for the server's time, unless it is known. */
export async function learnServerTime(): Promise<void> {
  if (!serverClock) await Func_GetServerDateTime(settings.tillTimeout)
}
