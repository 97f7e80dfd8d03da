/** What the application server exchanges with the member service. */
import { boolean, dateTime, decimal, email, integer, list, secret, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Declares what passes between the application server and the member service: spending, sign-in
 * checks, registration, passwords, security questions and text messages. Most of the exchanges
 * hold their outcome in `MessageCode` and `MessageText`, next to the data itself, so input and
 * result can sit in one structure. Dates, amounts and counts are often plain text here and need
 * parsing before any arithmetic or comparison. Nested structures come before the ones that contain
 * them.
 */
export const SpendingRec = structure('Spending', { TotalSpending: decimal(), RefreshDate: dateTime(), CardType: integer() })

/**
 * `Spending` is one nested record, not a list, and the outcome fields lie beside it, not inside
 * it.
 */
export const TotalSpendingResponseRec = structure('TotalSpendingResponse', {
  Spending: SpendingRec,
  MessageCode: text(),
  MessageText: text(),
})

export const SocialMediaRec = structure('SocialMedia', { WithBothSocialMedia: boolean(), SocialMediaType: integer() })

/** The outcome of the account checks at sign-in. */
export const LoginValidationParamsRec = structure('LoginValidationParams', {
  PasswordNearlyExpire: boolean(),
  PasswordExpired: boolean(),
  AgreedTerms: boolean(),
  WithPromoPreference: boolean(),
  WithSecQuestions: boolean(),
  Email: email(),
  CardNumber: text(),
  WithMobileNumber: boolean(),
  SocialMedia: SocialMediaRec,
})

/** Not the `MemberDetailsItemRec` that the app receives. */
export const MemberDetailItemRec = structure('MemberDetailItem', { CardNumber: text() })

/**
 * Has no message fields, so an outcome cannot be read from this structure, only the list of cards.
 */
export const AccountProfileAPIResponseRec = structure('AccountProfileAPIResponse', { MemberDetails: list(MemberDetailItemRec) })

/**
 * `Spending`, `Earned` and `Balance` are text, whereas `SpendingRec` has a decimal total. Adding
 * two of these with `+` joins them: '10' + '5' gives '105'.
 */
export const MemberDetailItem3Rec = structure('MemberDetailItem3', {
  CardType: text(),
  CardNumber: text(),
  NameOnCard: text(),
  FirstName: text(),
  MemberSince: text(),
  CardExpiry: text(),
  Spending: text(),
  Earned: text(),
  Balance: text(),
  CardStatus: text(),
  WithSQ: boolean(),
})

/**
 * `Answer` is built with `secret()` where its neighbours use `text()`; keep that when fields are
 * moved or copied.
 */
export const SecurityQuestionUpdateRec = structure('SecurityQuestionUpdate', {
  FunctionCode: text(),
  ReferenceNo: text(),
  SourceSystem: text(),
  Email: text(),
  QRank: text(),
  QId: text(),
  Answer: secret(),
  MessageCode: text(),
  MessageText: text(),
  Hash: text(),
  MemberDetails: list(MemberDetailItem3Rec),
})

/**
 * `Email` is plain text here but an `email()` field in `TempoRegistrationAPIRec`, so the two
 * registrations do not describe the address in the same way.
 */
export const RegRequestAPIRec = structure('RegRequestAPI', {
  CardNumber: text(),
  BirthDate: text(),
  ExpiryDate: text(),
  Mobile: text(),
  Email: text(),
  Password: secret(),
  MessageCode: text(),
  MessageText: text(),
})

export const TempoRegistrationAPIRec = structure('TempoRegistrationAPI', {
  MessageCode: text(),
  MessageText: text(),
  Email: email(),
  CardNumber: text(),
  FName: text(),
  MI: text(),
  LName: text(),
  DOB: text(),
  Gender: text(),
  CivilStatus: text(),
  CityResidence: text(),
})

/**
 * The lower-case letters in `Newpassword` and `Cardnumber` differ from the `CardNumber` used
 * elsewhere, so copying values between structures by field name would miss them.
 */
export const ChangePasswordAPIRec = structure('ChangePasswordAPI', {
  Email: text(),
  Newpassword: secret(),
  MessageCode: text(),
  MessageText: text(),
  Hash: text(),
  Cardnumber: text(),
  Maxtrancount: text(),
  Sort: text(),
  CardType: text(),
})

/**
 * `RandomPassword` is a secret although it is generated, since it still is a password.
 */
export const TempPasswordAPIRec = structure('TempPasswordAPI', {
  Email: email(),
  MessageCode: text(),
  MessageText: text(),
  RandomPassword: secret(),
})

export const PointsTransferCheckerAPI2Rec = structure('PointsTransferCheckerAPI2', {
  MessageText: text(),
  MessageCode: text(),
  RandomQuestion: text(),
  SQId: text(),
})

/**
 * `SMSMsg` and `MessageText` are separate fields; the second belongs to the outcome pair found in
 * the other structures.
 */
export const SMSNotificationRec = structure('SMSNotification', {
  CardNumber: text(),
  SenderId: text(),
  MessageCode: text(),
  MessageText: text(),
  Hash: text(),
  Mobile: text(),
  SMSMsg: text(),
  CardType: text(),
})
