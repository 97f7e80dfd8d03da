import { NULL_DATE_TIME } from '@/model/fields'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { handled } from '@/runtime/errors'
import { callServer } from '@/runtime/server'

/** The server's time. `Success` is false if it cannot be reached. */
export const Func_GetServerDateTime = (timeout?: number) =>
  handled(
    'GlobalFunctions.Func_GetServerDateTime',
    async () => ({ Success: true, ServerDateTime: (await callServer(GetServerDateTime, {}, { timeout })).DateTime }),
    () => ({ Success: false, ServerDateTime: NULL_DATE_TIME }),
  )
