import { groupedCardNumber } from '@/core/cardFormat'
import { HOTLINE_NUMBERS } from '@/core/hotline'
import { EmailSend } from '@/model/operations/verification'
import type { Verifier } from './pending'

/** Mails that the app composes, as markup. The server fills the tags. */

const HOTLINE = `For questions or concerns, please call the Orla Merit hotline at the following numbers:${HOTLINE_NUMBERS}`

const notices = {
  lostCard: (CardNumber: string) => ({
    InMesgFrom: 'Block Lost Card',
    InMesgSubject: 'Successful Card Blocking',
    InMesgBody: `Your request for blocking your lost card was successfully processed.<br/><br/>Blocked card: ${groupedCardNumber(CardNumber)}<br/><br/>To request for a card replacement, you may go to the Customer Service Counter of any The Orla Store branch nationwide. A replacement fee of <#REPLACEMENTFEE#> must be paid at any cashier counter to replace lost card. You may claim your new TAVO two (2) weeks after you have submitted your request. Remaining points from your lost card will be automatically transferred to your new card.<br/><br/>${HOTLINE}`,
  }),
  accountBlocked: () => ({
    InMesgFrom: 'Account Blocking',
    InMesgSubject: 'Orla Merit - Exceed Allowable attempts to answer',
    InMesgBody: `Your account has been blocked for 6 hours because you have reached the maximum number of attempts to answer your security questions.<br/><br/>${HOTLINE}`,
  }),
}

/** How the mails about an added or removed card name its type. */
export const programmeInMails = (CardType: string) => (CardType === '1' ? 'Orla Merit' : 'Orla Vadidevi')

/** Makes a text safe to put into a mail's markup. */
export const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')

export async function sendNotice({ call, Email, Fname, CardNumber }: Verifier, notice: keyof typeof notices): Promise<void> {
  const InMesgHeader = `Hello, ${escaped(Fname.toUpperCase())}! <br/><br/>`
  await call(EmailSend, { InEmail: Email, InEmailCC: '', InProcess: '', InMesgHeader, ...notices[notice](CardNumber) })
}
