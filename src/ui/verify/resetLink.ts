import { GetDevicePlatform } from '@/core/device'
import { outcomeUnknown, problemOf } from '@/core/lostAnswer'
import { SendEmailCU_FG } from '@/model/operations/verification'
import { openScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { settings } from '@/runtime/settings'

/** Asks the server to mail a link with which the member chooses a new password. */
export async function sendResetLink(
  it: Pick<Part, 'call' | 'reportOutcome'>,
  To: string,
  FirstName: string,
  call = it.call,
): Promise<void> {
  const mail = {
    ...SendEmailCU_FG.inputs(),
    From: settings.MailSenderAddress,
    To,
    Subject: 'Password Reset Link',
    Template: 'FPW',
    FirstName,
    Platform: await GetDevicePlatform(),
  }
  // A second link would make the first one invalid, so the member looks at their mail first.
  const sent = await sendChange(() => call(SendEmailCU_FG, mail))
  if (sent.outcome !== 'made') return it.reportOutcome('error', problemOf(sent, outcomeUnknown('the link was sent', 'your mail')))
  const text = 'To proceed with your request, please click the link sent to your registered email address.'
  it.reportOutcome('notice', text, () => openScreen('Login', {}, { insteadOf: 'Login', transition: 'slide' }))
}
