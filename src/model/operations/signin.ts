/**
 * The steps of a sign-in. From `ProcessLogin` to `DoLogin` nobody is signed in, but the server knows from the
 * session whose sign-in is under way, and changes nobody else's account.
 */
import { PromoCategoryRec } from '@/model/content'
import { boolean, email, integer, list, longInteger, type Rec, record, secret, text } from '@/model/fields'
import {
  ActivationLinkAPIRec,
  MemberConsentAPIRec,
  PreferenceInfoNewAPIRec,
  SecurityDetailsRec,
  SocialNetworkLinkAPIRec,
  ValidatePasswordAPIRec,
} from '@/model/memberService'
import { dataAction, entityAction, memberService, operation, screenAction, signInStep } from '@/model/operation'
import { UserRecord } from '@/model/state'

const message = { MessageCode: text(), MessageText: text() }

// ---- Address and password, or a social account

export const ProcessLogin = signInStep(
  operation(
    'ProcessLogin',
    { Email: email(), Password: secret() },
    {
      Response: record({
        Message: text(),
        LoginDetails: record({
          CardNumber: text(),
          MobileNumber: text(),
          Notification: text(),
          PromoPreference: text(),
          SecuQuestions: text(),
          DaysToExpire: integer(),
          SecuPreference: integer(),
          SocialMedia: integer(), // 0: offer to link an account; 1 Facebook, 2 Google, 3 both, 4 none wanted
        }),
        FFValidations: record({
          AgreedWithTerms: boolean(),
          CorvanRewards: boolean(),
          NearlyExpire: boolean(),
          PasswordExpired: boolean(),
          WithBothSocialMedia: boolean(),
          WithMobileNumber: boolean(),
          WithPromoPreference: boolean(),
          WithSecuQuestions: boolean(),
        }),
        /** False for an account that has no card. */
        FFValidationSuccess: boolean(),
        /** False when the member cannot sign in; `Message` says why. */
        InitialValidationSuccess: boolean(),
      }),
    },
  ),
)

export const LoginSocialDetailsRec = record({
  LoginStatus: text(),
  NumToExpire: text(),
  WithSQ: text(), // the security preference
  Consent: text(),
  WithPreference: text(), // the promo categories
  PreferenceInfo: text(),
  MobileNo: text(),
  PrimaryCard: text(),
  SecPreference: integer(),
  Notification: text(),
  RegEmail: email(),
})
export type LoginSocialDetailsRec = Rec<typeof LoginSocialDetailsRec>

export const LoginSocialNetworkRec = record({
  Email: text(),
  SocNetLink: text('', { json: 'Password' }),
  ...message,
  LoginDetails: LoginSocialDetailsRec,
})
export type LoginSocialNetworkRec = Rec<typeof LoginSocialNetworkRec>

/** The account that a social account is linked to. `socnetlink`: "01" Facebook, "02" Google. */
export const LoginSocialNetwork = signInStep(
  memberService(
    'LoginSocialNetwork',
    'LogSocNetRequest.dtd',
    'LOGSOCNET',
    { email: text(), socnetlink: text() },
    { Response: LoginSocialNetworkRec },
  ),
)

/** Signs in to the account that `LoginSocialNetwork` has just found. */
export const DoSocialLogin = signInStep(operation('DoSocialLogin', { Email: email() }, { Response: record({ Message: text() }) }))

export const ActivationLink = memberService(
  'ActivationLink',
  'activationlink.dtd',
  'ACCREG',
  { email: text() },
  { Response: ActivationLinkAPIRec },
)

// ---- A new password for an expired one

/** "weak", "normal", "strong", or nothing for an empty password */
export const CheckPasswordStrength = operation('CheckPasswordStrength', { Password: secret() }, { PasswordStrength: text() })

/** Checks the current password. On success, the session may set the new one with the operations below. */
export const ValidatePassword = memberService(
  'ValidatePassword',
  'ValidatePassword.dtd',
  'VALPWD',
  { email: text(), newpass: secret(), curpass: secret() },
  { Response: ValidatePasswordAPIRec },
)

export const LoginChangePasswordAPIRec = record({
  FunctionCode: text(),
  ReferenceNo: text(),
  SourceSystem: text(),
  Email: text(),
  ...message,
  Hash: text(),
  NewPassword: text(),
})
export type LoginChangePasswordAPIRec = Rec<typeof LoginChangePasswordAPIRec>

/** The password that `ProcessLogin` checks; `UpdateUser` changes the one that `DoLogin` checks. */
export const LoginChangePassword = memberService(
  'LoginChangePassword',
  'ChangePassword.dtd',
  'CHGPWD',
  { email: text(), newpass: secret() },
  { Response: LoginChangePasswordAPIRec },
)

export const User_GetIdByUsername = operation('User_GetIdByUsername', { Username: text() }, { UserId: integer() })
export const EncryptPassword = operation('EncryptPassword', { Username: text(), Password: secret() }, { EncryptedPassword: text() })

const { User } = UserRecord.fields
const UserAccount = record({ User: record({ ...User.fields, Password: secret() }) })

/** The password comes back empty, and an empty one is left as it was. */
export const GetUserForUpdate = entityAction('GetUserForUpdate', { Id: integer() }, { Record: UserAccount })
export const UpdateUser = entityAction('UpdateUser', { Source: UserAccount }, {})

// ---- Terms, interests, mobile number

export const MemberConsent = memberService(
  'MemberConsent',
  'ConsRequest.dtd',
  'CONS',
  { email: text(), channel: text(), tcver: text() },
  { Response: MemberConsentAPIRec },
)

export const GetCategoryList = dataAction('MainFlow/LoginValidationStage3', 'GetCategoryList', { CategoryList: list(PromoCategoryRec) })

/** `prefinfo`: promo categories, each with a ";" behind it ("9;14;"), or a first security preference ("1", "2"). */
export const SecurityPreferenceCreate = memberService(
  'SecurityPreferenceCreate',
  'addpreference.dtd',
  'PREF',
  { email: text(), prefinfo: text() },
  { Response: PreferenceInfoNewAPIRec },
)

/** Nobody is signed in yet, so the card and the address say whose name is wanted. */
export const GetFirstNameValue = dataAction(
  'MainFlow/LoginOTP',
  'GetFirstNameValue',
  { Response: text() },
  { CardNumber: secret(), Email: email({ json: 'RegisteredEmail' }) },
)

// ---- Security questions

/** All questions that members may choose from. */
export const GetSecurityQuestionsList = dataAction('MainFlow/LoginValidationStage5', 'GetSecurityQuestionsList', {
  SecurityQuestionsList: list(SecurityDetailsRec),
})

export const GetFirstName = memberService(
  'GetFirstName',
  'GetFirstName.dtd',
  'GETFNAME',
  { cardnum: secret() },
  { Response: ActivationLinkAPIRec },
)

/** The list without the questions in `QIds`, which has "|" between the ids. */
export const FilterList = operation(
  'FilterList',
  { QIds: text(), SecurityDetailsList: list(SecurityDetailsRec) },
  { NewSecurityDetailsList: list(SecurityDetailsRec) },
)

export const SecurityQuestionUpdate_NewAPIRec = record({ Email: email(), QRank: text(), QId: text(), Answer: text(), ...message })
export type SecurityQuestionUpdate_NewAPIRec = Rec<typeof SecurityQuestionUpdate_NewAPIRec>

/** Sets one of the member's three questions; `qrank` is "1" to "3". */
export const SecurityQuestionNew = memberService(
  'SecurityQuestionNew',
  'SecQuestionNew.dtd',
  'SECNEW',
  { email: text(), qrank: text(), qid: text(), answer: secret() },
  { Response: SecurityQuestionUpdate_NewAPIRec },
)

export const SendEmailSQ = operation(
  'SendEmailSQ',
  { To: text(), From: text(), FirstName: text(), EmailNotifID: longInteger(), Type: integer(), Platform: integer() },
  {},
)

export const ActivationSQLink = memberService(
  'ActivationSQLink',
  'activationsqlink.dtd',
  'ACCSQ',
  { email: text() },
  { Response: ActivationLinkAPIRec },
)

// ---- Device and linked accounts

/** This device holds the member's session from now on; any other one loses it. */
export const DeviceSession = screenAction('MainFlow/LoginValidationStage6', 'DeviceSession', { Email: email(), DeviceID: text() }, {})

/** `sociallink`: "1" Facebook, "2" Google, "3" whichever of the two is not linked yet */
export const SocialNetworkLink = memberService(
  'SocialNetworkLink',
  'SocialNetLnkRequest.dtd',
  'SOCNETLNK',
  { email: email(), sociallink: text(), socialnetemail: email() },
  { Response: SocialNetworkLinkAPIRec },
)
