import { randomInt } from 'node:crypto'
import {
  AccountDetailAPIRec,
  AddCardAPIRec,
  BlockAccountRec,
  FCAccountDetailsRec,
  FCMemberDetailRec,
  ForgotCredentialRec,
  MemberDetailsMemD2Rec,
  MemDatumRec,
  OTPGenAPIRec,
  SecurityQuestionRandomAPIRec,
} from '../../src/model/memberService'
import * as verification from '../../src/model/operations/verification'
import { answer, Refusal, type Visit } from '../dispatch'
import { block, blockedText, countTry } from '../members/blocking'
import { cardDetails, cardNumbered, cardsOf, changePersons, memberData, ownCards, transfer } from '../members/cards'
import { checkCode, phoneOf, sendCode } from '../members/codes'
import { DONE, refused } from '../members/envelope'
import { mail, mailPasswordLink, readable } from '../members/mails'
import type { Account } from '../members/members'
import { questionOf } from '../members/questions'
import { register } from '../members/registration'
import {
  accountAt,
  accountConcerned,
  hiddenEmail,
  hiddenMobile,
  isConfirmed,
  memberOf,
  must,
  notConfirmed,
  ownAccount,
  spendConfirmation,
} from '../members/rights'
import { asAnswer, matches, seal, stored, unseal } from '../members/secrets'
import { freshPassword } from '../members/signIn'

/** The member signed in with that address; operations that touch cards and points are for nobody else. */
function signedIn(visit: Visit, email: string): Account {
  const member = must(memberOf(visit))
  return must(ownAccount(visit, email) === member ? member : undefined)
}

/** The number that a guest means who has only seen it hidden. */
function numberMeant({ session }: Visit, mobile: string): string {
  const known = session.progress.recovery?.mobile
  return known && mobile === hiddenMobile(known) ? known : mobile
}

function newCode(visit: Visit, cardnum: string, mobile: string) {
  const { world, session } = visit
  const number = numberMeant(visit, mobile)
  const owner = cardNumbered(world, cardnum)?.owner
  // Who is not signed in and asks with a member's card and number tries to get back into that account.
  if (!memberOf(visit) && owner && phoneOf(owner.mobile) === phoneOf(number)) session.progress.recovery = owner
  return sendCode(world, number)
    ? { MessageCode: 'DOV-0000', MessageText: 'The code is on its way.' }
    : refused('Please enter a valid mobile number.', 'DOV-1001')
}

/** One of the account's questions and its id, for the app to send back unread. */
function drawQuestion(visit: Visit, email: string) {
  const { world, session } = visit
  if (!memberOf(visit) && !accountConcerned(visit, email)) session.progress.recovery = accountAt(world, email)
  const ids = [...(accountConcerned(visit, email)?.questions.values() ?? [])].map(({ id }) => id)
  const id = ids[randomInt(ids.length || 1)]
  return id ? { RandomQuestion: seal(questionOf(id)), SQId: seal(id) } : undefined
}

const detailsOf = ({ world }: Visit, member: Account) => cardsOf(world, member).map(card => cardDetails(world, card))

export const verificationAnswers = [
  // ---- One-time passwords

  answer(verification.OTPGen, ({ cardnum, mobile }, visit) => ({
    Response: OTPGenAPIRec({ ...newCode(visit, cardnum, mobile), CardNumber: cardnum, Mobile: mobile }),
  })),
  ...[verification.RegistrationCode, verification.RecoveryCode, verification.PasswordChangeCode].map(firstCode =>
    answer(firstCode, ({ CardNumber, MobileNumber }, visit) => {
      const { MessageCode, MessageText } = newCode(visit, CardNumber, MobileNumber)
      return { Response: MessageCode === 'DOV-0000' ? MessageCode : MessageText }
    }),
  ),
  answer(verification.OTPVal, ({ cardnum, mobile, pincode }, visit) => {
    const { world, session } = visit
    const number = numberMeant(visit, mobile)
    const outcome = checkCode(world, number, pincode)
    if (outcome === 'right') {
      session.progress.proof = phoneOf(number)
      const card = cardNumbered(world, cardnum)
      if (card && !card.owner && phoneOf(card.person.MemberDetails.Mobile) === phoneOf(number)) session.progress.card = card.number
    }
    const replies = {
      right: { MessageCode: 'DOV-0000', MessageText: 'The code is right.' },
      wrong: refused('The code is wrong.', 'DOV-1011'),
      expired: refused('The code has expired.', 'DOV-1012'),
    }
    return { Response: verification.OTPValAPIRec({ ...replies[outcome], CardNumber: cardnum, Mobile: mobile }) }
  }),

  // ---- Security questions

  answer(verification.SecurityQuestionRandom, ({ email, reqtype, remarks }, visit) => {
    const drawn = drawQuestion(visit, email)
    const outcome = drawn ? { ...DONE, ...drawn } : refused('This account has no security questions.')
    return { Response: SecurityQuestionRandomAPIRec({ Email: email, RequestType: reqtype, Remarks: remarks, ...outcome }) }
  }),
  answer(verification.RecoveryQuestion, ({ RegEmail }, visit) => {
    const { SQId = '0', RandomQuestion = '' } = drawQuestion(visit, RegEmail) ?? {}
    return { Response: { SecQId: SQId, SecQuestion: RandomQuestion, Success: SQId !== '0' } }
  }),
  answer(verification.SecurityQuestionAnswers, ({ email, secans, sqid }, visit) => {
    const { world, session } = visit
    const account = must(accountConcerned(visit, email))
    const reply = (outcome: typeof DONE) => ({
      Response: verification.SecurityQuestionAnswerAPIRec({ Email: email, SQId: sqid, ...outcome }),
    })
    const blocked = blockedText(world, account.email)
    if (blocked) return reply(refused(blocked))
    const question = [...account.questions.values()].find(({ id }) => id === unseal(sqid))
    const right = question !== undefined && matches(asAnswer(secans), question.answer)
    countTry(world, account.email, right)
    if (right) session.progress.proof = account
    return reply(right ? DONE : refused('The answer is wrong.', 'TAVOAPI-2005'))
  }),
  answer(verification.Decryption, ({ EncryptData }) => ({ DecryptData: unseal(EncryptData) })),

  // ---- Cards

  answer(verification.ActionAddCard, ({ cardnum, cardname, email }, visit) => {
    const card = cardNumbered(visit.world, cardnum)
    const member = memberOf(visit)
    if (member) spendConfirmation(visit, signedIn(visit, email))
    // Whoever registers has shown whose card it is. The account may come later, with RegAccount.
    else if (!card || visit.session.progress.card !== card.number) throw notConfirmed()
    let outcome = DONE
    if (card?.name !== cardname.trim().toUpperCase()) outcome = refused('There is no card with this number and name.')
    else if (card.owner) outcome = refused('This card already belongs to an account.')
    else card.owner = member ?? accountAt(visit.world, email)
    return { Response: AddCardAPIRec({ CardNumber: cardnum, CardName: cardname, Email: email, ...outcome }) }
  }),
  answer(verification.LostCard, ({ cardnum, email }, visit) => {
    spendConfirmation(visit, signedIn(visit, email))
    const card = must(ownCards(visit, cardnum)[0])
    const outcome = card.blocked ? refused('This card is already blocked.') : DONE
    card.blocked = true
    return { Response: verification.LostCardRec({ ...outcome, SrcCardStatus: '3' }) }
  }),
  answer(verification.ActionPointsTransfer, ({ email, ptsrccardnum, ptdestcardnum, amounttotrans, encpin }, visit) => {
    const member = signedIn(visit, email)
    spendConfirmation(visit, member)
    // Only an installation that has set a PIN asks for it.
    const pin = process.env.POINTS_TRANSFER_PIN ?? encpin
    const problem =
      pin === encpin
        ? transfer(visit.world, ownCards(visit, ptsrccardnum)[0], cardNumbered(visit.world, ptdestcardnum), amounttotrans)
        : 'The points could not be moved.'
    const outcome = problem ? refused(problem) : DONE
    return { Response: AccountDetailAPIRec({ Email: member.email, ...outcome, MemberDetails: detailsOf(visit, member) }) }
  }),

  // ---- Account and personal data

  answer(verification.BlockAccount, ({ email }, visit) => {
    const account = accountConcerned(visit, email)
    if (account) block(visit.world, account.email)
    return { Response: BlockAccountRec({ Email: email, ...(account ? DONE : refused('Please sign in to this account first.')) }) }
  }),
  answer(verification.UpdateMobile, ({ mobile, email }, visit) => {
    const account = must(ownAccount(visit, email))
    spendConfirmation(visit, account, mobile)
    account.mobile = mobile
    return { Response: verification.UpdateMobileAPIRec({ Mobile: mobile, Email: email, ...DONE }) }
  }),
  answer(verification.MemberUpdateRealTime, ({ cardnum, fields, new: now, emailadd }, visit) => {
    const member = signedIn(visit, emailadd)
    const names = fields.split(';')
    const values = now.split(';')
    const mobile = values[names.indexOf('Mobile')]
    spendConfirmation(visit, member, mobile)
    const cards = ownCards(visit, cardnum)
    const changed = cards.length > 0 && changePersons(cards, names, values)
    if (changed && mobile) member.mobile = mobile
    const outcome = changed ? DONE : refused('These details can only be changed at a Customer Service Counter.')
    return { Response: AccountDetailAPIRec({ Email: member.email, ...outcome, MemberDetails: detailsOf(visit, member) }) }
  }),
  answer(verification.MemberData, ({ cardnum }, visit) => {
    const member = memberOf(visit)
    const own = ownCards(visit, cardnum)[0]
    if (own && member) return { Response: MemDatumRec({ ...memberData(own, member), ...DONE }) }
    const owner = cardNumbered(visit.world, cardnum)?.owner
    const known = owner && owner === visit.session.progress.recovery && isConfirmed(visit, owner)
    // For the mail that ends a recovery the name is enough.
    return {
      Response: known
        ? MemDatumRec({ Cardnumber: cardnum, ...DONE, MemberDetails: MemberDetailsMemD2Rec({ FirstName: owner.firstName }) })
        : MemDatumRec({ Cardnumber: cardnum, ...refused('Please sign in to this account first.') }),
    }
  }),
  answer(verification.ForgotEmail, ({ cardnum }, visit) => {
    const { session } = visit
    const account = cardNumbered(visit.world, cardnum)?.owner
    if (!account) return { Response: ForgotCredentialRec({ Cardnumber: cardnum, ...refused('This card belongs to no account yet.') }) }
    const known = account === memberOf(visit) || isConfirmed(visit, account)
    if (!memberOf(visit)) session.progress.recovery = account
    return {
      Response: ForgotCredentialRec({
        Cardnumber: cardnum,
        ...DONE,
        AccountDetails: FCAccountDetailsRec({
          AccountStatus: 'true',
          WithSQ: String(account.questions.size > 0),
          SecPreference: account.preference,
        }),
        MemberDetails: FCMemberDetailRec({
          Email: known ? account.email : hiddenEmail(account.email),
          MobileNo: known ? account.mobile : hiddenMobile(account.mobile),
        }),
      }),
    }
  }),
  answer(verification.ChangePasswordAction, ({ Email, Password }, visit) => {
    const member = signedIn(visit, Email)
    spendConfirmation(visit, member)
    if (Password === '') throw new Refusal('NoPassword', 'Please choose a password.')
    const fresh = freshPassword(visit.world, stored(Password))
    Object.assign(member, fresh, { sessionPassword: fresh.password })
    mail(visit.world, member, 'Your password has been changed', 'If it was not you who changed it, please call us at once.')
    return {}
  }),
  answer(verification.RegAccount, (inputs, visit) => {
    register(visit, inputs)
    return {}
  }),

  // ---- Mails

  answer(verification.SendEmailAC, ({ To, Cardnumber, CardType }, visit) => {
    const text = `Your ${CardType} card ${Cardnumber} has been added to your account. If it was not you, please call us at once.`
    mail(visit.world, must(ownAccount(visit, To)), 'A card has been added to your account', text)
    return {}
  }),
  answer(verification.SendEmailBA, ({ To }, visit) => {
    // The app also sends this for steps that belong to no account.
    if (To === '') return {}
    const text = 'After too many tries to confirm that it is you, your account is blocked for 6 hours. You can then sign in as before.'
    mail(visit.world, must(accountConcerned(visit, To)), 'Your account is blocked', text)
    return {}
  }),
  answer(verification.SendEmailFGE, ({ To }, visit) => {
    const account = must(accountConcerned(visit, To))
    spendConfirmation(visit, account)
    mail(visit.world, account, 'Your email address for TAVO', `You sign in to TAVO with this email address: ${account.email}`)
    return { Response: true }
  }),
  answer(verification.EmailSend, ({ InEmail, InMesgHeader, InMesgSubject, InMesgBody }, visit) => {
    const { email: to } = must(accountConcerned(visit, InEmail))
    visit.world.send({ kind: 'mail', to, subject: InMesgSubject, text: readable(InMesgHeader + InMesgBody) })
    return {}
  }),
  answer(verification.SendEmailCU_FG, ({ To, Template }, visit) => {
    if (Template !== 'FPW') throw new Refusal('UnknownTemplate', 'This mail could not be sent.')
    const account = accountConcerned(visit, To) ?? accountAt(visit.world, To)
    if (account) mailPasswordLink(visit.world, account)
    return { Response: 1 }
  }),
]
