import type { CallContext } from '@server/dispatch'
import { CODE_DONE } from '@/model/memberService'
import { sameNumber } from '@/model/mobile'
import { maskedNumber } from '@/model/texts'
import { cardByNumber } from './cards'
import { sendCode } from './codes'
import { refused } from './envelope'
import { codePurpose, failuresOf } from './proofs'
import { memberOf } from './rights'

/** Decides which number gets a one-time code, and words the answer. `codes.ts` keeps the codes themselves. */

/** A guest may know only the masked number of the account they are recovering. This returns the real one. */
export function realNumber({ session }: CallContext, mobile: string): string {
  const known = session.state.recovery?.mobile
  return known && mobile === maskedNumber(known) ? known : mobile
}

/** The account that a request for a code is about. With a masked mobile number, the card number may be masked too. */
export const ownerOf = (context: CallContext, cardnum: string, mobile: string) =>
  realNumber(context, mobile) === mobile ? cardByNumber(context.world, cardnum)?.owner : context.session.state.recovery

export function newCode(context: CallContext, cardnum: string, mobile: string) {
  const { session } = context
  const number = realNumber(context, mobile)
  const owner = ownerOf(context, cardnum, mobile)
  // A guest who asks with a member's card and number is recovering that account.
  if (!memberOf(context) && owner && sameNumber(owner.mobile, number)) session.state.recovery = owner
  const outcome = sendCode(context, number, codePurpose(context))
  if (outcome === 'invalid number') return refused('Please enter a valid mobile number.', 'DOV-1001')
  if (outcome === 'too many') return refused('Too many codes were sent to this number. Please try again in an hour.', 'DOV-1002')
  if (owner && owner === session.state.recovery && sameNumber(owner.mobile, number)) failuresOf(context, owner).codes += 1
  return { MessageCode: CODE_DONE, MessageText: 'The code is on its way.' }
}

/** The first code of a screen. Where the code is to prove who is asking, `onRecord` is the only number that gets it. */
export function firstCode(context: CallContext, cardnum: string, mobile: string, onRecord?: string) {
  if (onRecord !== undefined && (onRecord === '' || !sameNumber(onRecord, realNumber(context, mobile)))) {
    return { Response: 'We have no mobile number that we could send a code to. Please choose another way to confirm that it is you.' }
  }
  const { MessageCode, MessageText } = newCode(context, cardnum, mobile)
  return { Response: MessageCode === CODE_DONE ? MessageCode : MessageText }
}
