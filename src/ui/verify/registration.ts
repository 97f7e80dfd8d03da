import { GetDevicePlatform } from '@/core/device'
import { outcomeUnknown } from '@/core/lostAnswer'
import type { Inputs } from '@/model/operation'
import { RegAccount } from '@/model/operations/verification'
import { sendChange } from '@/runtime/errors'
import { openScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'

/** The last steps of a registration. The form runs them itself when the mobile number needs no code. */

type Caller = Pick<Part, 'call' | 'reportOutcome'>

/** Creates the account, and tells the member to open the mailed link. Returns false if the answer was lost. */
export async function registerAccount(it: Caller, account: Omit<Inputs<typeof RegAccount>, 'Platform'>): Promise<boolean> {
  const Platform = await GetDevicePlatform()
  const answer = await sendChange(() => it.call(RegAccount, { ...account, Platform }))
  const text =
    'Thank you for your interest to register in the Orla Merit website. To complete your registration, please click the link sent to your email address.'
  if (answer) it.reportOutcome('success', text, endRegistration)
  else it.reportOutcome('error', outcomeUnknown('you were registered', 'your mail'))
  return answer !== undefined
}

/** Opens the sign-in, and removes the registration's steps from the history. */
export const endRegistration = () => openScreen('Login', {}, { insteadOf: ['Login', 'RegStep1'] })
