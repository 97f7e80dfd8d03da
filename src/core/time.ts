import { isOnline } from '@/device/network'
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

/**
 * Whether so many seconds have passed since a `trueNow`. Where the phone's clock says so, or says that this time is yet to
 * come, the server is asked, because the clock may be wrong.
 */
export async function hasPassed(since: string, seconds: number): Promise<boolean> {
  const passed = () => secondsBetween(since, trueNow())
  if (!serverClock && isOnline() && (passed() < 0 || passed() >= seconds)) await Func_GetServerDateTime(settings.tillTimeout)
  return passed() >= seconds
}
