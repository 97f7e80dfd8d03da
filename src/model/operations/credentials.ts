/** Changes to the signed-in member's login details and preferences, and the mailed links that confirm them. */
import { EmailNotifMessageCodeStructureRec, PromoCategoryRec } from '@/model/content'
import { boolean, email, integer, list, longInteger, type Rec, record, secret, text } from '@/model/fields'
import { AccountDetailAPIRec, SecurityQuestionListAPIRec, SecurityQuestionRandomAPIRec } from '@/model/memberService'
import { dataAction, memberService, operation } from '@/model/operation'

const message = { MessageCode: text(), MessageText: text() }

// ---- Login address

export const LoginDetailsRec = record({
  LoginStatus: text(),
  NumToExpire: text(),
  WithSQ: text(),
  Consent: text(),
  WithPreference: text(),
  PreferenceInfo: text(),
  MobileNo: text(),
  PrimaryCard: text(),
  SecPreference: integer(),
  Notification: text(),
  WithSocNet: integer(),
})

const loginReply = { Email: text(), Password: text(), ...message, LoginDetails: LoginDetailsRec }

export const LoginAPIRec = record(loginReply)

/** The member service's reply to a sign-in check. No operation of the app receives it. */
export const LoginVerificationAPIRec = record(loginReply)

/** Succeeds also if the account has the new address already, so an interrupted change can be repeated. */
export const ActionChangeEmail = memberService(
  'ChangeEmail',
  'ChangeEmail.dtd',
  'CHGEML',
  { email: text(), newemail: text() },
  { Response: LoginAPIRec },
)

/** Mails a link to `CEMAILConfirmation`. */
export const SendEmailCEMAIL = operation(
  'SendEmailCEMAIL',
  { To: email(), From: email(), FirstName: text(), Platform: integer() },
  { Response: boolean() },
)

export const TextBoolean3Record = record({ MESSAGE_CODE: text(), IS_VALID: boolean() })

export const ValidateEmail = dataAction(
  'AccountPage/CEMAILConfirmation',
  'ValidateEmail',
  { Response: TextBoolean3Record },
  { EmailAddress: email(), EmailNotifID: longInteger(), Type: text() },
)

// ---- Password

/** Picks the question for a password change, encrypted like that of `SecurityQuestionRandom`. */
export const PasswordChangeQuestion = dataAction(
  'AccountPage/ChangePassword',
  'GetSecQuestion',
  { Response: SecurityQuestionRandomAPIRec },
  { Email: email() },
)

// ---- Security questions

/** All questions, and the ids of the member's present ones. */
export const InitializeFields = dataAction(
  'AccountPage/SecurityQuestions',
  'InitializeFields',
  {
    SecQueList: SecurityQuestionListAPIRec,
    CurrentSecQ1: text(),
    CurrentSecQ2: text(),
    CurrentSecQ3: text(),
    FirstNameIni: text(),
  },
  { UserEmail: email() },
)

// Each returns the list without the two questions that are chosen elsewhere. The app does this itself, in `QuestionPickers`.
const SecList = SecurityQuestionListAPIRec
export const UpdateSec1QList = operation(
  'UpdateSec1QList',
  { SecList, SelectedQ2Id: text(), SelectedQ3Id: text() },
  { SecQ1CurrentList: SecList },
)
export const UpdateSec2QList = operation(
  'UpdateSec2QList',
  { SecList, SelectedQ1Id: text(), SelectedQ3Id: text() },
  { SecQ2CurrentList: SecList },
)
export const UpdateSec3QList = operation(
  'UpdateSec3QList',
  { SecList, SelectedQ1Id: text(), SelectedQ2Id: text() },
  { SecQ3CurrentList: SecList },
)

/** The `Type` of mails and links that confirm new security questions. */
export const QUESTIONS_MAIL = 'CSQ'

/** `QRank`, `QID` and `Answer` each hold a JSON array of texts, because an answer may contain any separator. */
export const ProcessSQStructureRec = record({
  Type: text(),
  FirstName: text(),
  From: text(),
  To: text(),
  QRank: text(),
  QID: text(),
  Answer: secret(),
})
export type ProcessSQStructureRec = Rec<typeof ProcessSQStructureRec>

/** Keeps the new questions pending, and mails a link to `UpdateOptionsSQ`. The id in the answer is 0, because the link's own is a secret. */
export const ProcessSQEmailMember = operation(
  'ProcessSQEmailMember',
  { ProcessSQStructure: ProcessSQStructureRec, Platform: integer() },
  { EmailNotifID: longInteger() },
)

/** Mails a new link for the pending questions, in place of an old one. Here too the id in the answer is 0. */
export const ProcessSQEmailMemberUpdate = operation(
  'ProcessSQEmailMemberUpdate',
  { EmailNotifID: text(), ProcessSQStructure: ProcessSQStructureRec, Platform: integer() },
  { NewEmailNotifID: longInteger() },
)

const questionsLink = { EmailNotifID: longInteger(), Type: text(), EmailAdd: email() }
const linkResult = { IsSuccess: boolean(), MessageCode: text(), EmailNotifMessageCodes: EmailNotifMessageCodeStructureRec }

/** Checks a link and applies its questions. */
export const ProcessSQUpdate = operation('ProcessSQUpdate', questionsLink, linkResult)

/** The same check as a data action. A link works once, so the screen calls only `ProcessSQUpdate`. */
export const GetProcessedSQUpdate = dataAction('AccountPage/UpdateOptionsSQ', 'GetProcessedSQUpdate', linkResult, questionsLink)

// ---- Preferences

/** Mails a link to `newemail`. Once it is opened, the card's notifications go to that address. */
export const UpdateEmailPreferSendEmail = memberService(
  'UpdateEmailPreferSendEmail',
  'UpdEmailSend.dtd',
  'UESENDEML',
  { cardnum: secret(), email: email(), newemail: text(), hashcode: secret() },
  { Response: AccountDetailAPIRec },
)

export const PromoCategoryList = dataAction('AccountPage/PromoPreference', 'GetCategoryList', { CategoryList: list(PromoCategoryRec) })

/** 0 none, 1 Facebook, 2 Google, any other number both */
export const FetchSocialPreference = dataAction(
  'AccountPage/AccountSocialNetwork',
  'FetchSocialPreference',
  { SocialNetwork: integer() },
  { Email: email() },
)

export const SocialNetworkUnlinkRec = record({ ...message, Email: email(), SocialLink: text() })

/** `sociallink`: "1" Facebook, "2" Google */
export const SocialNetworkUnlink = memberService(
  'SocialNetworkUnlink',
  'SocialNetUnLnkRequest.dtd',
  'SOCNETULNK',
  { email: email(), sociallink: text() },
  { Response: SocialNetworkUnlinkRec },
)
