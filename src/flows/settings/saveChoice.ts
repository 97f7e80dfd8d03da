import { isOnline } from '@/device/network'
import { DONE } from '@/model/memberService'
import { errorMessage, handled, isAnswerLost, OFFLINE } from '@/runtime/errors'
import type { Part } from '@/runtime/part'

type Request = () => Promise<{ Response: { MessageCode: string; MessageText: string } }>

const NOT_CONFIRMED = 'We could not confirm that your choice was saved. Please check your internet connection and choose again.'

/**
 * Sends a setting to the member service. Returns whether it was accepted; if not, the member has been told why.
 * `isStored` asks the server after a lost answer.
 */
export async function saveChoice(screen: Part, request: Request, isStored: () => Promise<boolean>): Promise<boolean> {
  const send = async () => {
    if (!isOnline()) screen.fail(OFFLINE)
    const { Response } = await request()
    if (Response.MessageCode !== DONE) screen.fail(Response.MessageText || 'Your choice could not be saved.')
    return true
  }
  return handled('Settings', send, async error => {
    if (isAnswerLost(error) && (await handled('Settings', isStored))) return true
    screen.reportOutcome('error', isAnswerLost(error) ? NOT_CONFIRMED : errorMessage(error))
    return false
  })
}
