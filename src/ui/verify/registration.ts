import { GetDevicePlatform } from '@/core/device'
import { outcomeUnknown, problemOf } from '@/core/lostAnswer'
import type { Inputs } from '@/model/operation'
import { RegAccount } from '@/model/operations/verification'
import { openScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

/** The last steps of a registration. The form runs them itself when the mobile number needs no code. */

type Caller = Pick<Part, 'call' | 'reportOutcome'>

/** Creates the account, and tells the member to open the mailed link. Returns whether it was created. */
export async function registerAccount(it: Caller, account: Omit<Inputs<typeof RegAccount>, 'Platform'>): Promise<boolean> {
  const Platform = await GetDevicePlatform()
  const sent = await sendChange(() => it.call(RegAccount, { ...account, Platform }))
  const text =
    'Thank you for your interest to register in the Orla Merit website. To complete your registration, please click the link sent to your email address.'
  if (sent.outcome === 'made') it.reportOutcome('success', text, endRegistration)
  else it.reportOutcome('error', problemOf(sent, outcomeUnknown('you were registered', 'your mail')))
  return sent.outcome === 'made'
}

/** Opens the sign-in, and removes the registration's steps from the history. */
export const endRegistration = () => openScreen('Login', {}, { insteadOf: ['Login', 'RegStep1'] })
