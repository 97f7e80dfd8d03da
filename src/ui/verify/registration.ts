import { GetDevicePlatform } from '@/core/device'
import { outcomeUnknown } from '@/core/lostAnswer'
import { PROOF_MISSING } from '@/model/memberService'
import type { Inputs } from '@/model/operation'
import { RegAccount } from '@/model/operations/verification'
import { UserException } from '@/runtime/errors'
import { openScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

/** The last steps of a registration. The form runs them itself when the mobile number needs no code. */

type Caller = Pick<Part, 'call' | 'reportOutcome'>

/** A second registration replaces the first, so it does no harm. */
const MAY_BE_REGISTERED = 'Please look into your mail first. If our link is there, open it, and you are done. If not:'

/** Creates the account, and tells the member to open the mailed link. Returns false if the answer was lost. */
export async function registerAccount(it: Caller, account: Omit<Inputs<typeof RegAccount>, 'Platform'>): Promise<boolean> {
  const Platform = await GetDevicePlatform()
  const sent = await sendChange(() => it.call(RegAccount, { ...account, Platform }), { isMade: async () => false })
  const text =
    'Thank you for your interest to register in the Orla Merit website. To complete your registration, please click the link sent to your email address.'
  if (sent.outcome === 'refused') {
    // The request may have arrived twice, and this may be the answer to the second.
    const mayBeRepeat = sent.error && PROOF_MISSING.includes(sent.error.kind)
    throw new UserException(mayBeRepeat ? `${MAY_BE_REGISTERED} ${sent.reason}` : sent.reason)
  }
  if (sent.outcome === 'made') it.reportOutcome('success', text, endRegistration)
  else it.reportOutcome('error', outcomeUnknown('you were registered', 'your mail'))
  return sent.outcome === 'made'
}

/** Opens the sign-in, and removes the registration's steps from the history. */
export const endRegistration = () => openScreen('Login', {}, { insteadOf: ['Login', 'RegStep1'] })
