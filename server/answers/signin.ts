import {
  ActivationLinkAPIRec,
  MemberConsentAPIRec,
  PreferenceInfoNewAPIRec,
  SocialNetworkLinkAPIRec,
  ValidatePasswordAPIRec,
} from '../../src/model/memberService'
import type { Outputs } from '../../src/model/operation'
import * as signin from '../../src/model/operations/signin'
import { UserRecord } from '../../src/model/state'
import { categories } from '../catalogue/shops'
import { answer, Refusal, type Visit } from '../dispatch'
import { blockedText } from '../members/blocking'
import { cardNumbered, cardsOf } from '../members/cards'
import { DONE, refused } from '../members/envelope'
import { mail } from '../members/mails'
import type { Account } from '../members/members'
import { questionOf, questions } from '../members/questions'
import { mailActivation } from '../members/registration'
import { accountAt, memberOf, must, ownAccount, same } from '../members/rights'
import { asAnswer, matches, stored, strengthOf } from '../members/secrets'
import { checkPassword, freshPassword, openSession } from '../members/signIn'
import type { World } from '../world'

const QUESTIONS = 3
const EXPIRES_SOON = 14

const daysLeft = (world: World, { passwordExpires }: Account) =>
  Math.ceil((Date.parse(passwordExpires) - Date.parse(world.now())) / 86_400_000)

/** 1 Facebook, 2 Google, 3 both; 4 for members who have signed in without any once, and are not asked again. */
function socialMedia({ facebook, google, wantsNoLink }: Account): number {
  return (facebook ? 1 : 0) + (google ? 2 : 0) || (wantsNoLink ? 4 : 0)
}

const primaryCard = (world: World, account: Account) => cardsOf(world, account)[0]?.number ?? ''

/** The member who is signed in or signing in, by the id of the account. */
function ownAccountById(visit: Visit, id: number): Account {
  return must([memberOf(visit), visit.session.progress.signIn].find(account => account?.id === id))
}

const userOf = ({ id, email, firstName, mobile }: Account) => ({
  ...UserRecord().User,
  Id: id,
  Username: email,
  Name: firstName,
  Email: email,
  MobilePhone: mobile,
  Is_Active: true,
})

/** The account whose password has just been given for a sign-in. Some steps are for it alone: an open phone must not be enough. */
function signingIn({ session }: Visit, email: string): Account {
  const { signIn } = session.progress
  return must(signIn && same(signIn.email, email) ? signIn : undefined)
}

/** The new password as it is kept, if `ValidatePassword` has let it through. */
function checkedPassword({ session }: Visit, password: string): string {
  const kept = session.progress.newPassword
  if (!kept || !matches(password, kept)) throw new Refusal('NotChecked', 'Please enter your current password again.', 403)
  return kept
}

type SignIn = Outputs<typeof signin.ProcessLogin>['Response']

function signInDetails(world: World, account: Account): Pick<SignIn, 'LoginDetails' | 'FFValidations' | 'FFValidationSuccess'> {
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

function mailQuestionsSaved(visit: Visit, email: string): void {
  const text = 'Your security questions are saved. We ask one of them when you change something important.'
  mail(visit.world, must(ownAccount(visit, email)), 'Your security questions', text)
}

export const signInAnswers = [
  // ---- Address and password, or a social account

  answer(signin.ProcessLogin, ({ Email, Password }, { world, session }) => {
    const checked = checkPassword(world, Email, Password, 'password')
    session.progress = typeof checked === 'string' ? {} : { signIn: checked }
    if (typeof checked === 'string') return { Response: { ...signin.ProcessLogin.outputs().Response, Message: checked } }
    return { Response: { Message: '', InitialValidationSuccess: true, ...signInDetails(world, checked) } }
  }),
  answer(signin.LoginSocialNetwork, ({ email, socnetlink }, { world, session }) => {
    const network = socnetlink === '02' ? 'google' : 'facebook'
    const account = email && world.members.accounts.find(account => account[network].toLowerCase() === email.toLowerCase())
    if (!account) return { Response: signin.LoginSocialNetworkRec({ Email: email, ...refused('No account is linked to this one.') }) }
    session.progress = { socialSignIn: account }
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
  answer(signin.DoSocialLogin, ({ Email }, visit) => {
    const account = must(visit.session.progress.socialSignIn)
    visit.session.progress = {}
    must(accountAt(visit.world, Email) === account ? account : undefined)
    const blocked = blockedText(visit.world, account.email)
    if (blocked) throw new Refusal('SignInRefused', blocked, 403)
    openSession(visit, account)
    // This road names no phone, so the one that asks next in this session takes over.
    account.phone = { session: visit.session.id, device: '' }
    return { Response: { Message: '' } }
  }),
  answer(signin.ActivationLink, ({ email }, { world }) => {
    mailActivation(world, email)
    return { Response: ActivationLinkAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- A new password for an expired one

  answer(signin.CheckPasswordStrength, ({ Password }) => ({ PasswordStrength: strengthOf(Password) })),
  answer(signin.ValidatePassword, ({ email, newpass, curpass }, visit) => {
    const account = must(ownAccount(visit, email))
    const checked = checkPassword(visit.world, account.email, curpass, 'password')
    let outcome = DONE
    if (checked !== account) outcome = refused(blockedText(visit.world, account.email) || 'The current password is incorrect.')
    else if (newpass === curpass) outcome = refused('Please choose a password that differs from the current one.')
    else if (strengthOf(newpass) === 'weak') outcome = refused('Please choose at least 8 characters, letters and digits mixed.')
    visit.session.progress.newPassword = outcome === DONE ? stored(newpass) : undefined
    return { Response: ValidatePasswordAPIRec({ Email: email, ...outcome }) }
  }),
  answer(signin.User_GetIdByUsername, ({ Username }, visit) => ({ UserId: ownAccount(visit, Username)?.id ?? 0 })),
  answer(signin.EncryptPassword, ({ Username, Password }, visit) => {
    signingIn(visit, Username)
    return { EncryptedPassword: checkedPassword(visit, Password) }
  }),
  answer(signin.GetUserForUpdate, ({ Id }, visit) => ({ Record: { User: userOf(ownAccountById(visit, Id)) } })),
  answer(signin.UpdateUser, ({ Source: { User } }, visit) => {
    const account = ownAccountById(visit, User.Id)
    if (User.Username !== account.email || User.Email !== account.email) {
      throw new Refusal('NotAllowed', 'The email address is not changed this way.', 403)
    }
    if (User.Password && User.Password !== visit.session.progress.newPassword) {
      throw new Refusal('NotAllowed', 'This password has not been checked.', 403)
    }
    account.sessionPassword = User.Password || account.sessionPassword
    return {}
  }),
  answer(signin.LoginChangePassword, ({ email, newpass }, visit) => {
    const account = signingIn(visit, email)
    Object.assign(account, freshPassword(visit.world, checkedPassword(visit, newpass)))
    visit.session.progress.newPassword = undefined
    return { Response: signin.LoginChangePasswordAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- Terms, interests, mobile number

  answer(signin.MemberConsent, ({ email, channel, tcver }, visit) => {
    must(ownAccount(visit, email)).agreed = true
    return { Response: MemberConsentAPIRec({ Email: email, Channel: channel, TCversion: tcver, ...DONE }) }
  }),
  answer(signin.GetCategoryList, () => ({ CategoryList: categories.map(({ id, name }) => ({ CATEGORY_ID: id, DESCRIPTION: name })) })),
  answer(signin.SecurityPreferenceCreate, ({ email, prefinfo }, visit) => {
    const account = must(ownAccount(visit, email))
    let outcome = DONE
    if (/^(\d+;)+$/.test(prefinfo)) account.interests = prefinfo
    else if (/^[12]$/.test(prefinfo)) account.preference = prefinfo
    else outcome = refused('Please select at least 1 category preference.')
    return { Response: PreferenceInfoNewAPIRec({ Email: email, PreferenceInfo: prefinfo, ...outcome }) }
  }),
  answer(signin.GetFirstNameValue, (_, { session }) => ({ Response: session.progress.signIn?.firstName ?? '' })),

  // ---- Security questions

  answer(signin.GetSecurityQuestionsList, () => ({ SecurityQuestionsList: questions })),
  answer(signin.GetFirstName, ({ cardnum }, visit) => {
    const { signIn, recovery, card: shown } = visit.session.progress
    const card = cardNumbered(visit.world, cardnum)
    const guestMay = card && (card.owner ? [signIn, recovery].includes(card.owner) : card.number === shown)
    const known = memberOf(visit) || guestMay ? card : undefined
    return {
      Response: known
        ? ActivationLinkAPIRec({ ...DONE, FirstName: known.person.MemberDetails.FirstName })
        : ActivationLinkAPIRec(refused('There is no such card.')),
    }
  }),
  answer(signin.FilterList, ({ QIds, SecurityDetailsList }) => {
    const chosen = QIds.split('|')
    return { NewSecurityDetailsList: SecurityDetailsList.filter(({ QId }) => !chosen.includes(QId)) }
  }),
  answer(signin.SecurityQuestionNew, ({ email, qrank, qid, answer: given }, visit) => {
    const account = signingIn(visit, email)
    const [taken = qrank] = [...account.questions].find(([rank, { id }]) => id === qid && rank !== qrank) ?? []
    let outcome = DONE
    if (!questionOf(qid) || taken < qrank || !['1', '2', '3'].includes(qrank)) outcome = refused('Please choose three different questions.')
    else if (asAnswer(given) === '') outcome = refused('Please answer all three questions.')
    else {
      // The phone saves them in their order: what stands further down is from a try that was cut off, and comes anew.
      account.questions.delete(taken)
      account.questions.set(qrank, { id: qid, answer: stored(asAnswer(given)) })
    }
    return { Response: signin.SecurityQuestionUpdate_NewAPIRec({ Email: email, QRank: qrank, QId: qid, ...outcome }) }
  }),
  answer(signin.SendEmailSQ, ({ To }, visit) => {
    mailQuestionsSaved(visit, To)
    return {}
  }),
  answer(signin.ActivationSQLink, ({ email }, visit) => {
    mailQuestionsSaved(visit, email)
    return { Response: ActivationLinkAPIRec({ Email: email, ...DONE }) }
  }),

  // ---- Device and linked accounts

  answer(signin.DeviceSession, ({ Email, DeviceID }, visit) => {
    must(ownAccount(visit, Email)).phone = { session: visit.session.id, device: DeviceID }
    return {}
  }),
  answer(signin.SocialNetworkLink, ({ email, sociallink, socialnetemail }, visit) => {
    const account = must(ownAccount(visit, email))
    const network = sociallink === '1' || (sociallink === '3' && account.google) ? 'facebook' : 'google'
    const taken = visit.world.members.accounts.some(other => other !== account && other[network] === socialnetemail)
    let outcome = DONE
    if (socialnetemail === '') outcome = refused('This account has no email address that could be linked.')
    else if (taken) outcome = refused('This account is already linked to another member.')
    else account[network] = socialnetemail
    return { Response: SocialNetworkLinkAPIRec({ Email: email, SocialLink: sociallink, SocialNetEmail: socialnetemail, ...outcome }) }
  }),
]
