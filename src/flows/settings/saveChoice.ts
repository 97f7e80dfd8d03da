import { isOnline } from '@/device/network'
import { DONE } from '@/model/memberService'
import { errorMessage, handled, OFFLINE, sendChange } from '@/runtime/errors'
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
    const answer = await sendChange(request)
    if (!answer) return (await handled('Settings', isStored)) || screen.fail(NOT_CONFIRMED)
    const { MessageCode, MessageText } = answer.Response
    return MessageCode === DONE || screen.fail(MessageText || 'Your choice could not be saved.')
  }
  return handled<boolean>('Settings', send, error => {
    screen.reportOutcome('error', errorMessage(error))
    return false
  })
}
