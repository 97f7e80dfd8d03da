/*
 * Helps someone back into an account: it looks the account up, draws a security question and sets
 * a new password through a mailed link. ValidateEmailNotif has to come before ResetPasswordAction,
 * because it puts the checked link into the session and the reset takes the link's id from there.
 * checkLink runs at both steps, so a link that has stopped being good in between is refused.
 */
import { answer, type CallContext } from '@server/dispatch'
import { cardsOf } from '@server/members/cards'
import { DONE, refused } from '@server/members/envelope'
import { LINK_CODES, passwordLinks } from '@server/members/links'
import { drawQuestion } from '@server/members/questions'
import { recoveryStatus } from '@server/members/recovery'
import { accountByEmail, memberOf, ownAccount, sameEmail } from '@server/members/rights'
import { hashSecret, passwordProblem } from '@server/members/secrets'
import { replacePassword } from '@server/members/signIn'
import { ForgotCredentialsRec } from '@/model/memberService'
import * as recovery from '@/model/operations/recovery'
import { maskedNumber } from '@/model/texts'

const NO_ACCOUNT = refused('There is no account with this email address.')

function question(context: CallContext, email: string, requestType: string) {
  // When no question is drawn, the reply keeps its shape with an empty id and an empty text.
  const { SQId = '', RandomQuestion = '' } = drawQuestion(context, email, requestType) ?? {}
  return { Response: { SecQId: SQId, SecQuestion: RandomQuestion } }
}

/** A link is no longer good once its account has moved to another address. */
function checkLink({ world }: CallContext, id: number, address: string) {
  const checked = passwordLinks.check(world, id, address)
  const hasMoved = checked.isValid && !sameEmail(checked.link.account.email, address)
  // The literal false keeps isValid usable as a type test: callers can reach checked.link only
  // after they have tested it.
  return hasMoved ? { isValid: false as const, code: LINK_CODES.INVALID_NOT_LATEST } : checked
}

export const answers = [
  answer(recovery.ForgotPassword, ({ email }, context) => {
    const { world, session } = context
    const account = accountByEmail(world, email)
    if (!account) return { Response: ForgotCredentialsRec(NO_ACCOUNT) }
    // A guest's session remembers which account is being recovered. The session of a signed-in
    // member is left as it is.
    if (!memberOf(context)) session.state.recovery = account
    const isOwner = ownAccount(context, email) !== undefined
    // Only the account's owner sees whole numbers; anyone else gets them masked and without the
    // first name. The default covers an account that has no card.
    const shown = (number = '') => (isOwner ? number : maskedNumber(number))
    const card = shown(cardsOf(world, account)[0]?.number)
    return {
      Response: {
        CardNumber: card,
        ...recoveryStatus(world, account),
        MemberDetails: {
          Email: account.email,
          MobileNo: shown(account.mobile),
          PrimaryCard: card,
          FName: isOwner ? account.firstName : '',
        },
      },
    }
  }),
  answer(recovery.ForgotEmailQuestion, ({ Email }, context) => question(context, Email, 'FGEMAIL')),
  answer(recovery.ForgotPasswordQuestion, ({ EmailAddress }, context) => question(context, EmailAddress, 'FGPW')),

  // ---- The mailed link

  answer(recovery.ValidateEmailNotif, ({ EmailNotifID, Type, EmailAdd }, context) => {
    if (Type !== passwordLinks.type) return { MessageCode: LINK_CODES.INVALID_NOT_LATEST }
    const checked = checkLink(context, EmailNotifID, EmailAdd)
    if (checked.isValid) context.session.state.passwordLink = checked.link
    return { IsValid: checked.isValid, MessageCode: checked.code }
  }),
  answer(recovery.ResetPasswordAction, ({ NewPassword, EmailAddress }, context) => {
    const { session } = context
    const refuse = (Message: string) => ({ Response: { Message, Status: false } })
    // The id comes from the session and not from the caller, so a link must have been opened in
    // this session first. Without one, 0 is looked up.
    const checked = checkLink(context, session.state.passwordLink?.id ?? 0, EmailAddress)
    if (checked.code === LINK_CODES.INVALID_USED_LINK)
      return refuse('This link has already been used. Please sign in with your new password.')
    if (!checked.isValid) return refuse('Please open the link in our latest mail, or ask for a new one.')
    if (passwordProblem(NewPassword)) return refuse(passwordProblem(NewPassword))
    replacePassword(context, checked.link.account, hashSecret(NewPassword))
    // The link is marked only after the password has been replaced. If the replacement throws, the
    // link is not used up.
    checked.link.used = true
    return { Response: { Message: 'Your new password is set. From now on, please sign in with it.', Status: true } }
  }),
  answer(recovery.UpdateNotifEmailUsed, ({ EmailNotifID }, { session }) => {
    const link = session.state.passwordLink
    // Only the link opened in this session can be marked. Any other id is ignored, with the same
    // empty reply.
    if (link?.id === EmailNotifID) link.used = true
    return {}
  }),
  answer(recovery.GetAccountDetail, ({ Email }, context) => {
    const link = context.session.state.passwordLink
    // Whoever came through a mailed link is not signed in yet, so the address the link was made
    // for is accepted as well.
    const account = link && sameEmail(link.address, Email) ? link.account : ownAccount(context, Email)
    return { AccDetails: { Firstname: account?.firstName ?? '' } }
  }),
  answer(recovery.GetPassword, ({ email }, { world }) => ({
    Response: { Email: email, ...(accountByEmail(world, email) ? DONE : NO_ACCOUNT) },
  })),
]
