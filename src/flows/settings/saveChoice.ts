import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { isOnline } from '@/device/network'
import { errorMessage, handled, OFFLINE } from '@/runtime/errors'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

type Request = () => Promise<{ Response: { MessageCode: string; MessageText: string } }>

/**
 * Sends a setting to the member service. Returns whether it was accepted; if not, the member has been told why.
 * `isMade` looks up whether the server has it.
 */
export async function saveChoice(screen: Part, request: Request, isMade?: () => Promise<boolean>): Promise<boolean> {
  const send = async () => {
    if (!isOnline()) screen.fail(OFFLINE)
    const sent = await sendChange(request, { isMade })
    return sent.outcome === 'made' || screen.fail(problemOf(sent, pleaseRepeat('your choice was saved', 'choose again')))
  }
  return handled<boolean>('Settings', send, error => {
    screen.reportOutcome('error', errorMessage(error))
    return false
  })
}
