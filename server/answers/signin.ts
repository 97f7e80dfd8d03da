/*
 * Signs members in by password or social account and answers the steps around it: replacing a
 * password, consent, interests, security questions, devices and linked accounts. ProcessLogin and
 * LoginSocialNetwork do not open the session yet; they only note the account in the session state,
 * as signIn or socialSignIn. Later calls rely on these notes: DoSocialLogin opens the session for
 * socialSignIn, and ownAccountById accepts the account in signIn. ValidatePassword keeps the hash
 * of an accepted new password in the same state, and UpdateUser takes no other.
 */
import { promoCategories } from '@server/catalogue/shops'
import { answer, type CallContext } from '@server/dispatch'
import { blockedText } from '@server/members/blocking'
import { cardByNumber, cardsOf } from '@server/members/cards'
import { DONE, refused } from '@server/members/envelope'
import { mail } from '@server/members/mails'
import { hasCardProof, hasProof } from '@server/members/proofs'
import { questionOf, questions } from '@server/members/questions'
import type { Account } from '@server/members/records'
import { mailActivation } from '@server/members/registration'
import { accountByEmail, memberOf, orRefuse, ownAccount, sameEmail, signingIn } from '@server/members/rights'
import { hashSecret, passwordProblem, strengthOf } from '@server/members/secrets'
import {
  checkedPassword,
  checkPassword,
  endOtherSessions,
  freshPassword,
  linkedNetworks,
  openSession,
  replaceSession,
  takeOver,
} from '@server/members/signIn'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import {
  ActivationLinkAPIRec,
  MemberConsentAPIRec,
  PreferenceInfoNewAPIRec,
  SocialNetworkLinkAPIRec,
  ValidatePasswordAPIRec,
} from '@/model/memberService'
import type { Outputs } from '@/model/operation'
import * as signin from '@/model/operations/signin'
import { UserRecord } from '@/model/state'
import { comparable } from '@/model/texts'

/**
 * The size of a full set. SecurityQuestionNew accepts exactly the ranks '1', '2' and '3', so the
 * two must change together.
 */
const QUESTIONS = 3
/**
 * Counted in days and inclusive: 14 days left set NearlyExpire, 15 do not.
 */
const EXPIRES_SOON = 14

/**
 * Part of a day is rounded up, so six hours left count as 1. An expiry at this very moment gives
 * 0, and one that passed 30 hours ago gives -1. Zero or less therefore means expired.
 */
const daysLeft = (world: World, { passwordExpires }: Account) =>
  Math.ceil((Date.parse(passwordExpires) - Date.parse(world.now())) / 86_400_000)

/** 1 Facebook, 2 Google, 3 both; 4 if the member has skipped the offer to link an account. */
const socialMedia = (account: Account) => linkedNetworks(account) || (account.wantsNoLink ? 4 : 0)

/**
 * The first card that cardsOf returns counts as the primary one. An account without cards gives an
 * empty text, which signInDetails turns into a failed FFValidationSuccess.
 */
const primaryCard = (world: World, account: Account) => cardsOf(world, account)[0]?.number ?? ''

/** The account with this id, if the session is signed in to it or signing in to it. */
function ownAccountById(context: CallContext, id: number): Account {
  // Either entry may be undefined, hence the optional access. Searching only these two keeps a
  // caller from reaching another account by guessing its id.
  return orRefuse([memberOf(context), context.session.state.signIn].find(account => account?.id === id))
}

/**
 * Fields that are not set here keep the defaults of an empty UserRecord. Username and Email both
 * come from userEmail, which can differ from the account's email until UpdateUser brings it in
 * line.
 */
const userOf = ({ id, userEmail, firstName, mobile }: Account) => ({
  ...UserRecord().User,
  Id: id,
  Username: userEmail,
  Name: firstName,
  Email: userEmail,
  MobilePhone: mobile,
  Is_Active: true,
})

type SignIn = Outputs<typeof signin.ProcessLogin>['Response']

function signInDetails(world: World, account: Account): Pick<SignIn, 'LoginDetails' | 'FFValidations' | 'FFValidationSuccess'> {
  // This may be negative. The two expiry flags use it as it is and exclude each other, while
  // DaysToExpire stops at 0: with -3 days the member sees 0, PasswordExpired is true and
  // NearlyExpire is false.
  const days = daysLeft(world, account)
  const card = primaryCard(world, account)
  const withQuestions = account.questions.size === QUESTIONS
  return {
    LoginDetails: {
      CardNumber: card,
      MobileNumber: account.mobile,
      Notification: account.notification,
      PromoPreference: account.interests,
      SecuQuestions: String(withQuestions),
      DaysToExpire: Math.max(days, 0),
      SecuPreference: Number(account.preference),
      SocialMedia: socialMedia(account),
    },
    FFValidations: {
      AgreedWithTerms: account.agreed,
      CorvanRewards: false,
      NearlyExpire: days > 0 && days <= EXPIRES_SOON,
      PasswordExpired: days <= 0,
      WithBothSocialMedia: socialMedia(account) === 3,
      WithMobileNumber: account.mobile !== '',
      WithPromoPreference: account.interests !== '',
      WithSecuQuestions: withQuestions,
    },
    FFValidationSuccess: card !== '',
  }
}

function mailQuestionsSaved(context: CallContext, email: string): void {
  const text = 'Your security questions are saved. We ask one of them when you change something important.'
  // The address given must belong to the caller's own account. Otherwise this call could be used
  // to send mail to other members.
  mail(context.world, orRefuse(ownAccount(context, email)), 'Your security questions', text)
}

export const answers = [
  // ---- Address and password, or a social account

  answer(signin.ProcessLogin, ({ Email, Password }, context) => {
    const { world } = context
    // The session is replaced before the password is checked, so a failed try gets a new one as
    // well.
    const session = replaceSession(context)
    const checked = checkPassword(world, Email, Password, 'password')
    // A text is the reason for the refusal. The default outputs fill the other fields, so the
    // reply has the same shape as a successful one.
    if (typeof checked === 'string') return { Response: { ...signin.ProcessLogin.outputs().Response, Message: checked } }
    session.state.signIn = checked
    // This note is what later allows SecurityQuestionNew. It is taken at sign-in and not worked
    // out again, so it stays true while the three questions are saved one after another.
    session.state.needsQuestions = checked.questions.size < QUESTIONS
    return { Response: { Message: '', InitialValidationSuccess: true, ...signInDetails(world, checked) } }
  }),
  answer(signin.LoginSocialNetwork, ({ email, socnetlink }, context) => {
    const { world } = context
    // '02' is Google, and every other value is treated as Facebook.
    const network = socnetlink === '02' ? 'google' : 'facebook'
    // An empty address must not be searched for, because accounts without a linked network hold an
    // empty text and would match.
    const account = email && world.members.accounts.find(account => account[network].toLowerCase() === email.toLowerCase())
    if (!account) return { Response: signin.LoginSocialNetworkRec({ Email: email, ...refused('No account is linked to this one.') }) }
    replaceSession(context).state.socialSignIn = account
    return {
      Response: signin.LoginSocialNetworkRec({
        Email: email,
        SocNetLink: socnetlink,
        ...DONE,
        LoginDetails: signin.LoginSocialDetailsRec({
          LoginStatus: '1',
          NumToExpire: String(daysLeft(world, account)),
          WithSQ: account.preference,
          Consent: String(account.agreed),
          WithPreference: account.interests,
          PreferenceInfo: account.interests,
          MobileNo: account.mobile,
          PrimaryCard: primaryCard(world, account),
          SecPreference: Number(account.preference),
          Notification: account.notification,
          RegEmail: account.email,
        }),
      }),
    }
  }),
  answer(signin.DoSocialLogin, ({ Email }, context) => {
    const account = orRefuse(context.session.state.socialSignIn)
    // The state is emptied before the checks that follow, so a social sign-in can be used for one
    // try only, even if that try is refused.
    context.session.state = {}
    // The address in the call has to lead to the very account that was noted, not merely to an
    // existing one.
    orRefuse(accountByEmail(context.world, Email) === account ? account : undefined)
    // This way in never calls checkPassword, so a blocked account has to be stopped here, before
    // openSession.
    const blocked = blockedText(context.world, account.email)
    if (blocked) throw new Refusal('SignInRefused', blocked, 403)
    openSession(context, account)
    return { Response: { Message: '' } }
  }),
  answer(signin.ActivationLink, ({ email }, context) => {
    const member = memberOf(context)
    // A member asks for this after changing the login address. The account has stayed active.
    if (member && sameEmail(member.email, email)) {
      mail(context.world, member, 'Your TAVO account is active', 'Your account is ready to use with this email address.', '/RiROZAd2/Login')
    } else mailActivation(context.world, email)
    // The reply is the same for both kinds of mail, so it does not show which one was sent.
    return { Response: ActivationLinkAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- A new password for an expired one

  answer(signin.CheckPasswordStrength, ({ Password }) => ({ PasswordStrength: strengthOf(Password) })),
  answer(signin.ValidatePassword, ({ email, newpass, curpass }, context) => {
    const account = orRefuse(ownAccount(context, email))
    // On success this is the account itself, otherwise a message, which is why it is compared with
    // the account below.
    const checked = checkPassword(context.world, account.email, curpass, 'password')
    let outcome = DONE
    // The current password is judged first, so nobody learns anything about the new one without
    // knowing it. If the account is blocked, that message takes the place of the usual one.
    if (checked !== account) outcome = refused(blockedText(context.world, account.email) || 'The current password is incorrect.')
    else if (newpass === curpass) outcome = refused('Please choose a password that differs from the current one.')
    else if (passwordProblem(newpass)) outcome = refused(passwordProblem(newpass))
    // Comparing with the DONE object itself tells success from refusal. A refused try also forgets
    // a password that was accepted earlier.
    context.session.state.newPassword = outcome === DONE ? hashSecret(newpass) : undefined
    return { Response: ValidatePasswordAPIRec({ Email: email, ...outcome }) }
  }),
  answer(signin.User_GetIdByUsername, ({ Username }, context) => ({ UserId: ownAccount(context, Username)?.id ?? 0 })),
  answer(signin.EncryptPassword, ({ Username, Password }, context) => {
    // Called only for its check that this session is signing in with this address.
    signingIn(context, Username)
    return { EncryptedPassword: checkedPassword(context, Password) }
  }),
  answer(signin.GetUserForUpdate, ({ Id }, context) => ({ Record: { User: userOf(ownAccountById(context, Id)) } })),
  answer(signin.UpdateUser, ({ Source: { User } }, context) => {
    const account = ownAccountById(context, User.Id)
    // It may only follow the member service's record of the account.
    if (User.Username !== User.Email || ![account.email, account.userEmail].includes(User.Email)) {
      throw new Refusal('NotAllowed', 'The email address is not changed this way.', 403)
    }
    // An empty password means that it stays as it is. Any other value must equal the hash that
    // ValidatePassword stored, so a plain password is refused here.
    if (User.Password && User.Password !== context.session.state.newPassword) {
      throw new Refusal('NotAllowed', 'This password has not been checked.', 403)
    }
    // The first write comes after all checks, so a refused call leaves the account unchanged.
    account.userEmail = User.Email
    if (User.Password) {
      account.sessionPassword = User.Password
      // Other sessions end only when the password changes. A mere change of the address keeps
      // them.
      endOtherSessions(context, account)
    }
    return {}
  }),
  answer(signin.LoginChangePassword, ({ email, newpass }, context) => {
    const account = signingIn(context, email)
    // The new fields are copied into the existing account object, because sessions refer to that
    // object and compare accounts by identity.
    Object.assign(account, freshPassword(context.world, checkedPassword(context, newpass)))
    // The accepted password is now spent. An UpdateUser call that carries it has to come before
    // this one, or it is refused as not checked.
    context.session.state.newPassword = undefined
    endOtherSessions(context, account)
    return { Response: signin.LoginChangePasswordAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- Terms, interests, mobile number

  answer(signin.MemberConsent, ({ email, channel, tcver }, context) => {
    // Only the consent itself is kept. Channel and version are just repeated in the reply.
    orRefuse(ownAccount(context, email)).agreed = true
    return { Response: MemberConsentAPIRec({ Email: email, Channel: channel, TCversion: tcver, ...DONE }) }
  }),
  answer(signin.GetCategoryList, () => ({ CategoryList: promoCategories })),
  answer(signin.SecurityPreferenceCreate, ({ email, prefinfo }, context) => {
    const account = orRefuse(ownAccount(context, email))
    let outcome = DONE
    // One field carries two kinds of setting. "3;7;" is a list of categories and needs the closing
    // semicolon, while a lone "1" or "2" sets the way of verifying. An empty text, "3" or "3;7" is
    // refused.
    if (/^(\d+;)+$/.test(prefinfo)) account.interests = prefinfo
    else if (/^[12]$/.test(prefinfo)) account.preference = prefinfo
    else outcome = refused('Please select at least 1 category preference.')
    return { Response: PreferenceInfoNewAPIRec({ Email: email, PreferenceInfo: prefinfo, ...outcome }) }
  }),
  answer(signin.GetFirstNameValue, (_, { session }) => ({ Response: session.state.signIn?.firstName ?? '' })),

  // ---- Security questions

  answer(signin.GetSecurityQuestionsList, () => ({ SecurityQuestionsList: questions })),
  answer(signin.GetFirstName, ({ cardnum }, context) => {
    const { signIn } = context.session.state
    const card = cardByNumber(context.world, cardnum)
    // For a card with an owner, a guest must be signing in to that owner's account or hold the
    // 'FG' proof for it. A card without an owner needs the proof for the card itself.
    const guestMay = card && (card.owner ? card.owner === signIn || hasProof(context, card.owner, 'FG') : hasCardProof(context, card))
    // An unknown card and one that a guest may not see both become undefined, so both get the same
    // refusal.
    const known = memberOf(context) || guestMay ? card : undefined
    return {
      Response: known
        ? ActivationLinkAPIRec({ ...DONE, FirstName: known.person.MemberDetails.FirstName })
        : ActivationLinkAPIRec(refused('There is no such card.')),
    }
  }),
  answer(signin.FilterList, ({ QIds, SecurityDetailsList }) => {
    // Splitting compares whole ids. A search in the raw text would also drop question 1 when only
    // 12 was chosen.
    const chosen = QIds.split('|')
    return { NewSecurityDetailsList: SecurityDetailsList.filter(({ QId }) => !chosen.includes(QId)) }
  }),
  answer(signin.SecurityQuestionNew, ({ email, qrank, qid, answer: given }, context) => {
    const account = signingIn(context, email)
    // Otherwise the password alone would be enough to replace the questions.
    if (!context.session.state.needsQuestions) throw new Refusal('NotAllowed', 'This account has security questions already.', 403)
    // Looks for the same question at another rank; without one, taken is qrank itself. Suppose
    // question 7 is being saved at rank 2. Found at rank 1, it is refused below as a duplicate,
    // since '1' < '2'. Found at rank 3, it is accepted and the entry at rank 3 is removed.
    const [taken = qrank] = [...account.questions].find(([rank, { id }]) => id === qid && rank !== qrank) ?? []
    let outcome = DONE
    if (!questionOf(qid) || taken < qrank || !['1', '2', '3'].includes(qrank)) outcome = refused('Please choose three different questions.')
    else if (comparable(given) === '') outcome = refused('Please answer all three questions.')
    else {
      // The app saves the questions in rank order. The same question at a later rank is left over from an interrupted try.
      account.questions.delete(taken)
      // The answer is hashed in its comparable form, so whoever checks an answer must convert it
      // the same way before comparing.
      account.questions.set(qrank, { id: qid, answer: hashSecret(comparable(given)) })
    }
    return { Response: signin.SecurityQuestionUpdate_NewAPIRec({ Email: email, QRank: qrank, QId: qid, ...outcome }) }
  }),
  answer(signin.SendEmailSQ, ({ To }, context) => {
    mailQuestionsSaved(context, To)
    return {}
  }),
  answer(signin.ActivationSQLink, ({ email }, context) => {
    mailQuestionsSaved(context, email)
    return { Response: ActivationLinkAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- Device and linked accounts

  answer(signin.DeviceSession, ({ Email, DeviceID }, context) => {
    const { socialSignIn } = context.session.state
    // During a social sign-in the member is not signed in yet, so the noted account counts if the
    // address fits. DoSocialLogin empties that note, and from then on ownAccount decides.
    const isSocial = socialSignIn && sameEmail(socialSignIn.email, Email)
    takeOver(context, orRefuse(isSocial ? socialSignIn : ownAccount(context, Email)), DeviceID)
    return {}
  }),
  answer(signin.SocialNetworkLink, ({ email, sociallink, socialnetemail }, context) => {
    const account = orRefuse(ownAccount(context, email))
    // '3' asks for both networks and links the one still to come: Google first, then Facebook once
    // Google is there.
    const network = sociallink === '1' || (sociallink === '3' && account.google) ? 'facebook' : 'google'
    // The member's own account is left out, so linking the same address again is not refused.
    const taken = context.world.members.accounts.some(other => other !== account && sameEmail(other[network], socialnetemail))
    let outcome = DONE
    // This is tested before taken, so an empty address gets its own message whatever the search
    // has found.
    if (socialnetemail === '') outcome = refused('This account has no email address that could be linked.')
    else if (taken) outcome = refused('This account is already linked to another member.')
    else account[network] = socialnetemail
    return { Response: SocialNetworkLinkAPIRec({ Email: email, SocialLink: sociallink, SocialNetEmail: socialnetemail, ...outcome }) }
  }),
]
