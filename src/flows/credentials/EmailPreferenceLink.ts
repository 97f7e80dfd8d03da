/*
 * Sends a new confirmation link for a notification address. All three inputs come from the opened
 * link, and guests are admitted, so it works without signing in.
 */
import { email, text } from '@/model/fields'
import { now, showDate } from '@/runtime/clock'
import { Screen } from '@/runtime/part'
import { SendEmailForUpdEmailPref } from './notificationAddress'

/** The server sends the member here when the link for a new notification address has expired. */
export class EmailPreferenceLink extends Screen(
  'AccountPage',
  'EmailPreferenceLink',
  { InRegisteredEmail: email(), InDOVEmail: text(), InCardnumber: text() },
  { guests: true, linkInputs: ['InRegisteredEmail', 'InDOVEmail', 'InCardnumber'] },
) {
  OnClickHere() {
    return this.busy(async () => {
      const { InRegisteredEmail: email, InCardnumber: cardnum, InDOVEmail: newemail } = this
      await SendEmailForUpdEmailPref(this.call, { cardnum, email, newemail }, [email, newemail, cardnum, showDate(now())])
      // Worded with "if" because this screen does not look at whether the address is still waiting
      // for confirmation.
      this.feedback('info', 'If this address still waits for confirmation, a new link is on its way.')
    })
  }
}
