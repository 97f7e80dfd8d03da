/** Finding an account again, and choosing a new password through a mailed link. */
import { boolean, email, integer, longInteger, type Rec, record, secret, text } from '@/model/fields'
import { ForgotCredentialsRec } from '@/model/memberService'
import { dataAction, memberService, operation } from '@/model/operation'

/** The account of an address. Card and mobile number are masked, and the name is left out, for everybody but its owner. */
export const ForgotPassword = memberService(
  'ForgotPassword',
  'ForgotPassword.dtd',
  'FGPW',
  { email: text() },
  { Response: ForgotCredentialsRec },
)

/** One of the account's questions, encrypted. Both fields are empty if it has none. */
export const TextTextRecord = record({ SecQId: text(), SecQuestion: text() })
export type TextTextRecord = Rec<typeof TextTextRecord>

export const ForgotEmailQuestion = dataAction(
  'ForgotCredentials/ForgotEmailStep2',
  'GetSecQuestion',
  { Response: TextTextRecord },
  { CardNumber: secret(), Email: email() },
)

export const ForgotPasswordQuestion = dataAction(
  'ForgotCredentials/ForgotPasswordStep2',
  'GetSecQuestion',
  { Response: TextTextRecord },
  { EmailAddress: email() },
)

// ---- The mailed link

/** Checks a link. A good one allows this session to call `ResetPasswordAction`. Its id is as secret as a password. */
export const ValidateEmailNotif = operation(
  'ValidateEmailNotif',
  { EmailNotifID: { ...longInteger(), secret: true }, Type: text(), EmailAdd: text() },
  { IsValid: boolean(), MessageCode: text() },
)

export const TextBooleanRecord = record({ Message: text(), Status: boolean() })

/** Sets the password and uses up the link. */
export const ResetPasswordAction = operation(
  'ResetPasswordAction',
  { NewPassword: secret(), EmailAddress: email() },
  { Response: TextBooleanRecord },
)

export const UpdateNotifEmailUsed = operation('UpdateNotifEmailUsed', { EmailNotifID: { ...integer(), secret: true } }, {})

export const TextRecord = record({ Firstname: text() })

export const GetAccountDetail = operation('GetAccountDetail', { Email: email() }, { AccDetails: TextRecord })

/** The template of `SendEmailCU_FG` for the mail that confirms a reset. */
export const RESET_DONE_TEMPLATE = 'RPW'

export const GetPasswordAPIRec = record({ MessageCode: text(), MessageText: text(), Email: text() })

/** Whether the address has an account. The password itself never leaves the server. No screen calls this. */
export const GetPassword = memberService('GetPassword', 'GetPassword.dtd', 'GETPWD', { email: text() }, { Response: GetPasswordAPIRec })
