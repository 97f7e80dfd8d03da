/*
 * Builds the confirmation mail as HTML from plain text values. Names are escaped here, so callers
 * pass them as they are.
 */
import { isPremiumNumber } from '@/core/cards'
import { HOTLINE_NUMBERS } from '@/core/hotline'
import { escaped } from '@/ui/verify/notices'

interface Transfer {
  readonly email: string
  readonly amount: string
  readonly source: string
  readonly sourceFirstName: string
  readonly destination: string
  readonly destinationFirstName: string
}

/** The inputs of `EmailSend` for the mail that confirms a transfer. */
export function transferMail({ email, amount, source, sourceFirstName, destination, destinationFirstName }: Transfer) {
  const CardType = isPremiumNumber(source) ? 'Orla Vadidevi Card' : 'Orla Merit Card'
  // The sentence is escaped as a whole before the line breaks and the hotline numbers are added,
  // since their markup has to survive. The amount is not reformatted: 1200.5 stays 1200.5.
  const done = `You have successfully transferred ${amount} points from your ${CardType} ${source} to ${destinationFirstName} ${destination}`
  return {
    InEmail: email,
    InEmailCC: '',
    InProcess: '',
    InMesgFrom: 'Points Transfer',
    InMesgHeader: `Hello, ${escaped(sourceFirstName.toUpperCase())}!<br/><br/>`,
    InMesgSubject: 'Successful Points Transfer',
    InMesgBody: `${escaped(done)}<br/><br/>For questions or concerns, please call the Orla Merit hotline at the following number:${HOTLINE_NUMBERS}`,
  }
}
