import { isOnline } from '@/device/network'
import { errorMessage, handled, OFFLINE } from '@/runtime/errors'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

type Request = () => Promise<{ Response: { MessageCode: string; MessageText: string } }>

const NOT_CONFIRMED = 'We could not confirm that your choice was saved. Please check your internet connection and choose again.'

/**
 * Sends a setting to the member service. Returns whether it was accepted; if not, the member has been told why.
 * `isStored` asks the server after a lost answer.
 */
export async function saveChoice(screen: Part, request: Request, isStored: () => Promise<boolean>): Promise<boolean> {
  const send = async () => {
    if (!isOnline()) screen.fail(OFFLINE)
    const sent = await sendChange(request)
    if (sent.outcome === 'refused') screen.fail(sent.reason)
    return sent.outcome === 'made' || (await handled('Settings', isStored)) || screen.fail(NOT_CONFIRMED)
  }
  return handled<boolean>('Settings', send, error => {
    screen.reportOutcome('error', errorMessage(error))
    return false
  })
}
