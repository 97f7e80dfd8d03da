/*
 * Sends the mails that the app asks for. Each answer first settles whose account is meant, by
 * session, proof or address, and refuses or stays silent if there is none. The mail then goes to
 * that account and not simply to the address in the request.
 */
import { answer } from '@server/dispatch'
import { mail, mailPasswordLink, mailResetDone, plainText } from '@server/members/mails'
import { accountToBlock, spendProof } from '@server/members/proofs'
import { accountByEmail, memberOf, orRefuse, ownAccount, ownOrRecoveredAccount } from '@server/members/rights'
import { Refusal } from '@server/refusal'
import { mailInquiry } from '@server/settings/inquiries'
import { INQUIRY_TEMPLATE } from '@/model/operations/contact'
import { RESET_DONE_TEMPLATE } from '@/model/operations/recovery'
import * as verification from '@/model/operations/verification'

/** The mails that the app asks for, mostly after a verified operation. */

export const answers = [
  answer(verification.SendEmailAC, ({ To, Cardnumber, CardType }, context) => {
    const text = `Your ${CardType} card ${Cardnumber} has been added to your account. If it was not you, please call us at once.`
    mail(context.world, orRefuse(ownAccount(context, To)), 'A card has been added to your account', text)
    return {}
  }),
  answer(verification.SendEmailBA, ({ To }, context) => {
    // The app also calls this for verifications that have no account.
    if (To === '') return {}
    const text = 'After too many tries to confirm that it is you, your account is blocked for 6 hours. You can then sign in as before.'
    // Uses accountToBlock instead of ownAccount, since the person who failed the checks need not
    // be signed in.
    mail(context.world, orRefuse(accountToBlock(context, To)), 'Your account is blocked', text)
    return {}
  }),
  answer(verification.SendEmailFGE, ({ To }, context) => {
    const account = orRefuse(ownOrRecoveredAccount(context, To))
    // Runs before the mail, so nothing is sent if spendProof throws.
    spendProof(context, account, 'FG')
    mail(context.world, account, 'Your email address for TAVO', `You sign in to TAVO with this email address: ${account.email}`)
    return { Response: true }
  }),
  answer(verification.EmailSend, ({ InEmail, InMesgHeader, InMesgSubject, InMesgBody }, context) => {
    // Someone must be signed in and the address must be their own. If either fails, orRefuse gets
    // a falsy value and ends the call.
    const { email: to } = orRefuse(memberOf(context) && ownAccount(context, InEmail))
    // Header and body are joined before the conversion, so the mail has one plain text.
    context.world.send({ kind: 'mail', to, subject: InMesgSubject, text: plainText(InMesgHeader + InMesgBody) })
    return {}
  }),
  answer(verification.SendEmailCU_FG, (request, context) => {
    const { To, Template } = request
    // One operation serves several templates. An inquiry is handled first, because it needs no
    // account.
    if (Template === INQUIRY_TEMPLATE) return mailInquiry(context.world, request)
    if (Template === RESET_DONE_TEMPLATE) {
      mailResetDone(context)
      return { Response: 1 }
    }
    // From here on, only the password mail remains.
    if (Template !== 'FPW') throw new Refusal('UnknownTemplate', 'This mail could not be sent.')
    // A member who forgot the password is not signed in, so the address alone is enough as a last
    // resort.
    const account = ownOrRecoveredAccount(context, To) ?? accountByEmail(context.world, To)
    if (account) mailPasswordLink(context, account)
    // The reply is the same whether or not an account was found, so it does not reveal which
    // addresses are registered.
    return { Response: 1 }
  }),
]
