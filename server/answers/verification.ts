/*
 * Answers the calls by which a caller proves a right to something, and the calls that need such a
 * proof: adding or blocking a card, moving points, and changing an account. A right code or
 * security answer grants a proof for certain purposes and cards. The protected handlers then call
 * spendProof with their own purpose before they change anything, so the app has to obtain the
 * proof first. What one call leaves for a later one sits in the session state, such as the drawn
 * question or the account under recovery. Failures that the app shows are ordinary replies built
 * with refused or outcomeOf, while others are thrown.
 */
import { transfer } from '@server/account/points'
import { answer, type CallContext, takeTime } from '@server/dispatch'
import { block, blockedText, countAttempt } from '@server/members/blocking'
import { cardByNumber, cardDetails, cardNumbers, cardsOf, isNameOn, memberData, ownCards } from '@server/members/cards'
import { firstCode, newCode, ownerOf, realNumber } from '@server/members/codeRequests'
import { checkCode } from '@server/members/codes'
import { printedName } from '@server/members/create'
import { decrypt } from '@server/members/encryption'
import { DONE, outcomeOf, refused } from '@server/members/envelope'
import { mailPasswordChanged } from '@server/members/mails'
import {
  accountToBlock,
  cardNotConfirmed,
  currentProof,
  failuresOf,
  grantCardProof,
  grantProof,
  hasCardProof,
  hasProof,
  spendProof,
} from '@server/members/proofs'
import { drawQuestion, randomQuestionReply } from '@server/members/questions'
import type { Account } from '@server/members/records'
import { recoveryStatus } from '@server/members/recovery'
import { activate, awaitActivation, register } from '@server/members/registration'
import {
  accountByEmail,
  maskedEmail,
  memberOf,
  orRefuse,
  ownOrRecoveredAccount,
  SIGN_IN_FIRST,
  signedIn,
  signingIn,
} from '@server/members/rights'
import { matches } from '@server/members/secrets'
import { checkedPassword, replacePassword } from '@server/members/signIn'
import { plainPage } from '@server/page'
import { changePersonalData } from '@server/profile/changes'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { html } from 'hono/html'
import {
  AccountDetailAPIRec,
  AddCardAPIRec,
  BlockAccountRec,
  CODE_DONE,
  FCMemberDetailRec,
  ForgotCredentialRec,
  MemberDetailsMemD2Rec,
  MemDatumRec,
  OTPGenAPIRec,
} from '@/model/memberService'
import { fullNumber, sameNumber } from '@/model/mobile'
import * as verification from '@/model/operations/verification'
import { comparable, maskedNumber } from '@/model/texts'

/**
 * Built once and served for each link that activate turns down. The visitor is not told whether
 * the link was used or has run out.
 */
const deadLink = plainPage(
  'Registration',
  html`<p>This link has been used already, or is no longer valid. If your card is not in your account, please register it again.</p><p><a href="/RiROZAd2/Login">Open TAVO</a></p>`,
)

/** The activation link has no screen in the app. */
export function routes(app: Hono, world: () => World): void {
  // The world is fetched on each request, not when the route is set up, because a reset replaces
  // it while the server runs.
  app.get('/local/activate/:link', http =>
    activate(world(), http.req.param('link')) ? http.redirect('/RiROZAd2/Login') : http.html(deadLink),
  )
}

/**
 * Reads the cards at the moment of the call. Handlers call it after their change, so the reply
 * shows the new state.
 */
const detailsOf = ({ world }: CallContext, member: Account) => cardsOf(world, member).map(card => cardDetails(world, card))

export const answers = [
  // ---- One-time passwords

  answer(verification.OTPGen, ({ cardnum, mobile }, context) => ({
    Response: OTPGenAPIRec({ ...newCode(context, cardnum, mobile), CardNumber: cardnum, Mobile: mobile }),
  })),
  answer(verification.RegistrationCode, ({ Step, CardNumber, MobileNumber }, context) => {
    // An unknown card, or one without an owner's number, gives '' and not undefined. The second
    // step passes undefined for a number that is new, so in the first step a missing holder must
    // stay distinct from that.
    const holderMobile = cardByNumber(context.world, CardNumber)?.person.MemberDetails.Mobile ?? ''
    // The second step confirms a new number.
    return firstCode(context, CardNumber, MobileNumber, Step === 1 ? holderMobile : undefined)
  }),
  answer(verification.RecoveryCode, ({ CardNumber, MobileNumber }, context) =>
    firstCode(context, CardNumber, MobileNumber, ownerOf(context, CardNumber, MobileNumber)?.mobile ?? ''),
  ),
  answer(verification.PasswordChangeCode, ({ CardNumber, MobileNumber }, context) => firstCode(context, CardNumber, MobileNumber)),
  answer(verification.OTPVal, ({ cardnum, mobile, pincode }, context) => {
    const { world } = context
    const number = realNumber(context, mobile)
    const proof = currentProof(context)
    // The app may send the same code again. If number and code match the current proof, checkCode
    // is skipped and the proof's purposes are granted once more. A proof gained by a security
    // answer holds an account in `by`, so it does not match a number here.
    const isRepeat = proof?.by === fullNumber(number) && proof.code === pincode
    const outcome = isRepeat ? proof : checkCode(world, number, pincode)
    // The outcome is 'wrong', 'expired' or an object with purposes. The reply starts as the wrong
    // case, and the branches below replace it for the other two.
    let reply = refused('The code is wrong.', 'DOV-1011')
    if (outcome === 'expired') reply = refused('The code has expired.', 'DOV-1012')
    else if (outcome !== 'wrong') {
      reply = { MessageCode: CODE_DONE, MessageText: 'The code is right.' }
      // The purposes come from the code that was checked, not from this call's inputs. The cards
      // are the ones named in the call.
      grantProof(context, { by: fullNumber(number), purposes: outcome.purposes, cards: cardNumbers(cardnum), code: pincode })
      const card = cardByNumber(world, cardnum)
      // Whoever receives codes on the number recorded for a card has also confirmed that card.
      // This holds only while the card has no owner; for an owned card the code proves no more
      // than the number.
      if (card && !card.owner && sameNumber(card.person.MemberDetails.Mobile, number)) grantCardProof(context, card)
    }
    return { Response: verification.OTPValAPIRec({ ...reply, CardNumber: cardnum, Mobile: mobile }) }
  }),

  // ---- Security questions

  answer(verification.SecurityQuestionRandom, ({ email, reqtype, remarks }, context) => ({
    Response: randomQuestionReply(context, email, reqtype, remarks),
  })),
  answer(verification.RecoveryQuestion, ({ RegEmail }, context) => {
    // When no question can be drawn, the defaults apply: the id is '0', the text is empty, and
    // Success, which is derived from the id, is false.
    const { SQId = '0', RandomQuestion = '' } = drawQuestion(context, RegEmail, 'FGPW') ?? {}
    return { Response: { SecQId: SQId, SecQuestion: RandomQuestion, Success: SQId !== '0' } }
  }),
  answer(verification.SecurityQuestionAnswers, ({ email, secans, sqid }, context) => {
    const { world, session } = context
    const account = orRefuse(ownOrRecoveredAccount(context, email))
    const reply = (outcome: typeof DONE) => ({
      Response: verification.SecurityQuestionAnswerAPIRec({ Email: email, SQId: sqid, ...outcome }),
    })
    // Checked before the answer is compared, so a try on a blocked account is not counted and the
    // reply does not tell whether the answer was right.
    const blocked = blockedText(world, account.email)
    if (blocked) return reply(refused(blocked))
    // The app holds the question's id in encrypted form. An id that fits none of this account's
    // questions leaves `question` undefined, which counts as a wrong answer below.
    const question = [...account.questions.values()].find(({ id }) => id === decrypt(sqid))
    const right = question !== undefined && matches(comparable(secans), question.answer)
    // Called for right and wrong answers alike, with the result passed along.
    countAttempt(world, account.email, right, 'answer')
    const { question: drawn } = session.state
    // The purpose and cards of the proof come from the question drawn earlier in this session. If
    // none was drawn, a right answer is still reported as right but grants no proof.
    if (!right) failuresOf(context, account).wrongAnswers += 1
    else if (drawn) grantProof(context, { by: account, purposes: [drawn.purpose], cards: drawn.cards })
    return reply(right ? DONE : refused('The answer is wrong.', 'TAVOAPI-2005'))
  }),
  answer(verification.Decryption, ({ EncryptData }) => ({ DecryptData: decrypt(EncryptData) })),

  // ---- Cards

  answer(verification.ActionAddCard, ({ cardnum, cardname, email }, context) => {
    const { world } = context
    const card = cardByNumber(world, cardnum)
    const member = memberOf(context)
    // A member's code or answer proves the account. The card needs a proof of its own, from members and guests alike.
    if (member) spendProof(context, signedIn(context, email), 'AC', { cards: cardnum })
    // Stands before the checks below, so that only a caller who has proven the card learns whether
    // it is owned or blocked. It also has to fail for an unknown card, because the code after it
    // reads `card.owner` without a test.
    if (!hasCardProof(context, card)) throw cardNotConfirmed()
    const account = accountByEmail(world, email)
    const name = printedName(cardname)
    // The holder of a temporary card chooses the name on it.
    const newHolder = member ? undefined : context.session.state.card?.holder
    // If printedName leaves nothing of the input, the holder keeps the old name. The name
    // comparison below is skipped for a new holder in both cases.
    if (newHolder && name) newHolder.name = name
    // The first check that applies decides the message: a blocked card that also has an owner is
    // reported as owned. A signed-in member gets the card at once, while a guest's request goes to
    // awaitActivation.
    let outcome = DONE
    if (!newHolder && !isNameOn(card, cardname)) outcome = refused('There is no card with this number and name.')
    else if (card.owner) outcome = refused('This card already belongs to an account.')
    else if (card.blocked) outcome = refused('This card is blocked.')
    else if (member) card.owner = member
    // A guest has proven the card, but not the account. Its owner confirms by mail.
    else if (account) awaitActivation(context, card, account)
    else outcome = refused('There is no account with this email address.')
    return { Response: AddCardAPIRec({ CardNumber: cardnum, CardName: cardname, Email: email, ...outcome }) }
  }),
  answer(verification.LostCard, ({ cardnum, email }, context) => {
    // The proof has to cover this very card, and ownCards then makes sure that the card is the
    // member's own.
    spendProof(context, signedIn(context, email), 'LC', { cards: cardnum })
    const card = orRefuse(ownCards(context, cardnum)[0])
    // Worked out before the card is marked, or the first report of a loss would already read as a
    // repeated one.
    const outcome = card.blocked ? refused('This card is already blocked.') : DONE
    card.blocked = true
    return { Response: verification.LostCardRec({ ...outcome, SrcCardStatus: '3' }) }
  }),
  answer(verification.ActionPointsTransfer, async ({ email, ptsrccardnum, ptdestcardnum, amounttotrans, encpin }, context) => {
    const member = signedIn(context, email)
    // Sign-in and proof are checked before the wait. After it there is no further await, so no
    // other request can run between looking up the cards and moving the points.
    spendProof(context, member, 'PT', { cards: ptsrccardnum })
    await takeTime(context)
    // The PIN is checked only if one is configured.
    const pin = process.env.POINTS_TRANSFER_PIN ?? encpin
    // Holds the text of a problem, or nothing when the points were moved. Either card may be
    // missing at this point, so transfer has to cope with undefined. A wrong PIN gets a general
    // text that does not mention the PIN.
    const problem =
      pin === encpin
        ? transfer(context.world, ownCards(context, ptsrccardnum)[0], cardByNumber(context.world, ptdestcardnum), amounttotrans)
        : 'The points could not be moved.'
    const outcome = outcomeOf(problem)
    return { Response: AccountDetailAPIRec({ Email: member.email, ...outcome, MemberDetails: detailsOf(context, member) }) }
  }),

  // ---- Account and personal data

  answer(verification.BlockAccount, ({ email }, context) => {
    // Without an account to block nothing changes, and the reply carries the request to sign in
    // instead of an exception.
    const account = accountToBlock(context, email)
    if (account) block(context.world, context.world.members, account.email)
    return { Response: BlockAccountRec({ Email: email, ...(account ? DONE : refused(SIGN_IN_FIRST)) }) }
  }),
  answer(verification.UpdateMobile, ({ mobile, email }, context) => {
    const account = signingIn(context, email)
    // Otherwise the password alone would be enough to take over the number that gets the codes.
    if (account.mobile !== '' && account.mobile !== mobile)
      throw new Refusal('NotAllowed', 'This account has a mobile number already.', 403)
    // The proof must be for the number about to be stored, so a code sent to another number does
    // not serve. An account may send its present number again, but needs the proof for that too.
    spendProof(context, account, 'UM', { mobile })
    account.mobile = mobile
    return { Response: verification.UpdateMobileAPIRec({ Mobile: mobile, Email: email, ...DONE }) }
  }),
  answer(verification.MemberUpdateRealTime, ({ cardnum, fields, previous, new: now, emailadd }, context) => {
    const member = signedIn(context, emailadd)
    // Names and values are parallel lists: fields 'City;Mobile' with values 'Cebu;123' give index
    // 1 and so '123'. If the name occurs twice, the later value is taken. If it is absent, the
    // index is -1 and `mobile` is undefined, so the proof is asked for without a number.
    const mobile = now.split(';')[fields.split(';').lastIndexOf('Mobile')]
    spendProof(context, member, 'MPD', { cards: cardnum, mobile })
    const problem = changePersonalData(context.world, member, ownCards(context, cardnum), { Fields: fields, Previous: previous, New: now })
    const outcome = outcomeOf(problem)
    return { Response: AccountDetailAPIRec({ Email: member.email, ...outcome, MemberDetails: detailsOf(context, member) }) }
  }),
  answer(verification.MemberData, ({ cardnum }, context) => {
    const member = memberOf(context)
    const own = ownCards(context, cardnum)[0]
    // A signed-in member who asks for an own card gets the full data. All other calls go on to the
    // narrower rule below.
    if (own && member) return { Response: MemDatumRec({ ...memberData(own, member), ...DONE }) }
    const owner = cardByNumber(context.world, cardnum)?.owner
    // Both are needed: the owner is the account that this session is recovering, and there is a
    // proof for it. An unknown card, a card without an owner and a stranger's card all get the
    // same refusal, so the reply does not tell them apart.
    const known = owner && owner === context.session.state.recovery && hasProof(context, owner, 'FG')
    // The mail at the end of a recovery needs only the first name.
    return {
      Response: known
        ? MemDatumRec({ Cardnumber: cardnum, ...DONE, MemberDetails: MemberDetailsMemD2Rec({ FirstName: owner.firstName }) })
        : MemDatumRec({ Cardnumber: cardnum, ...refused(SIGN_IN_FIRST) }),
    }
  }),
  answer(verification.ForgotEmail, ({ cardnum }, context) => {
    const { session } = context
    const card = cardByNumber(context.world, cardnum)
    if (!card) return { Response: ForgotCredentialRec({ Cardnumber: cardnum, ...refused('There is no card with this number.') }) }
    const account = card.owner
    // A card without an owner is no failure: the reply is DONE with its own text, and there is no
    // account to recover.
    if (!account)
      return { Response: ForgotCredentialRec({ Cardnumber: cardnum, ...DONE, MessageText: 'This card belongs to no account yet.' }) }
    // Decides below between the full address and number and their masked forms. A guest has no
    // member to compare, so a guest needs the proof.
    const known = account === memberOf(context) || hasProof(context, account, 'FG')
    // MemberData later compares a card's owner with this account. A signed-in member's session is
    // left as it is.
    if (!memberOf(context)) session.state.recovery = account
    return {
      Response: ForgotCredentialRec({
        Cardnumber: cardnum,
        ...recoveryStatus(context.world, account),
        MemberDetails: FCMemberDetailRec({
          Email: known ? account.email : maskedEmail(account.email),
          MobileNo: known ? account.mobile : maskedNumber(account.mobile),
        }),
      }),
    }
  }),
  answer(verification.ChangePasswordAction, ({ Email, Password }, context) => {
    const member = signedIn(context, Email)
    spendProof(context, member, 'CP')
    // The argument is evaluated first, so if checkedPassword throws, the old password stays and no
    // mail is sent.
    replacePassword(context, member, checkedPassword(context, Password))
    // Cleared after the replacement, so an exception before this line leaves the value in the
    // session.
    context.session.state.newPassword = undefined
    mailPasswordChanged(context.world, member)
    return {}
  }),
  answer(verification.RegAccount, (inputs, context) => {
    // The outputs are empty whatever happens, so a failed registration can reach the app only as
    // an exception.
    register(context, inputs)
    return {}
  }),
]
