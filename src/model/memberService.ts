/** What the member service answers. Odd and differing spellings (`Cardnumber`) are the service's own. */
import { email, integer, list, type Rec, record, text } from './fields'

/** The `MessageCode` of a success; one-time passwords have their own. */
export const DONE = 'TAVOAPI-0000'
export const CODE_DONE = 'DOV-0000'

/** The errors for a missing proof, such as a code or a checked password. It counts once, so a repeated request gets them too. */
export const PROOF_MISSING = ['NotConfirmed', 'NotChecked']

const message = { MessageCode: text(), MessageText: text() }

/** The long form of the envelope. */
const header = {
  FunctionCode: text(),
  ReferenceNo: text(),
  SourceSystem: text(),
  Cardnumber: text(),
  ...message,
  Hash: text(),
}

// ---- Cards

export const MemberDetailsItemRec = record({
  CardType: text(), // 1 regular, 2 premium, 3 the partner bank's
  CardNumber: text(),
  NameOnCard: text(),
  FirstName: text(),
  MemberSince: text(),
  CardExpiry: text(),
  Spending: text(),
  Earned: text(),
  Balance: text(),
  CardStatus: text(), // 1 active, 2 expired, 3 blocked
  WithSQ: text(), // whether the account has security questions
  SeqNo: text(),
  DOB: text(), // eight digits: month, day, year
  Gender: text(),
  EmployeeNo: text(),
  CompanyNo: text(),
  EmployeeStatus: text(),
})
export type MemberDetailsItemRec = Rec<typeof MemberDetailsItemRec>

const accountWithCards = { Email: text(), ...message, MemberDetails: list(MemberDetailsItemRec) }

export const AccountDetailAPIRec = record(accountWithCards)
export type AccountDetailAPIRec = Rec<typeof AccountDetailAPIRec>

/** The account details for several cards. `MemberDetailSingleRec` is the form for one card. */
export const MemberDetailListRec = record(accountWithCards)
export type MemberDetailListRec = Rec<typeof MemberDetailListRec>

export const MemberDetailSingleRec = record({ Email: text(), ...message, MemberDetails: MemberDetailsItemRec })
export type MemberDetailSingleRec = Rec<typeof MemberDetailSingleRec>

// ---- Security questions

export const SecurityDetailsRec = record({ QRank: text(), QId: text(), Question: text() })
export type SecurityDetailsRec = Rec<typeof SecurityDetailsRec>

export const SecurityQuestionListAPIRec = record({ ...message, SecQuestionList: list(SecurityDetailsRec) })
export type SecurityQuestionListAPIRec = Rec<typeof SecurityQuestionListAPIRec>

export const SecurityQuestionDetailsAPIListRec = record({ Email: text(), ...message, SecurityDetails: list(SecurityDetailsRec) })
export type SecurityQuestionDetailsAPIListRec = Rec<typeof SecurityQuestionDetailsAPIListRec>

export const SecurityQuestionRandomAPIRec = record({
  Email: text(),
  RequestType: text(),
  Remarks: text(),
  ...message,
  RandomQuestion: text(),
  SQId: text(),
})
export type SecurityQuestionRandomAPIRec = Rec<typeof SecurityQuestionRandomAPIRec>

// ---- Verification and account actions

export const OTPGenAPIRec = record({ ...message, CardNumber: text(), Mobile: text() })
export type OTPGenAPIRec = Rec<typeof OTPGenAPIRec>

export const ActivationLinkAPIRec = record({ ...message, Email: text(), FirstName: text() })
export type ActivationLinkAPIRec = Rec<typeof ActivationLinkAPIRec>

export const MemberConsentAPIRec = record({ ...message, Email: text(), Channel: text(), TCversion: text() })
export type MemberConsentAPIRec = Rec<typeof MemberConsentAPIRec>

export const SocialNetworkLinkAPIRec = record({
  ...message,
  Email: email(),
  SocialLink: text(), // 1 Facebook, 2 Google, 3 both
  SocialNetEmail: email(),
})
export type SocialNetworkLinkAPIRec = Rec<typeof SocialNetworkLinkAPIRec>

export const BlockAccountRec = record({ Email: email(), ...message })
export type BlockAccountRec = Rec<typeof BlockAccountRec>

export const AddCardAPIRec = record({
  CardNumber: text('', { json: 'Cardnumber' }),
  CardName: text('', { json: 'Cardname' }),
  Email: email(),
  ...message,
})
export type AddCardAPIRec = Rec<typeof AddCardAPIRec>

export const ValidatePasswordAPIRec = record({ ...message, Email: email(), CurrentPassword: text(), NewPassword: text() })
export type ValidatePasswordAPIRec = Rec<typeof ValidatePasswordAPIRec>

export const PreferenceInfoNewAPIRec = record({ Email: email(), PreferenceInfo: text(), ...message })
export type PreferenceInfoNewAPIRec = Rec<typeof PreferenceInfoNewAPIRec>

// ---- Personal data

export const MemberDetailsMemD2Rec = record({
  FirstName: text(),
  MI: text(), // middle initial
  LastName: text(),
  CardExpiry: text(),
  BirthDate: text(),
  Gender: integer(), // 1 male, 2 female, 0 unknown
  Citizenship: text(),
  Mobile: text(),
  LandLine: text(),
  EmailAddress: email(),
})
export type MemberDetailsMemD2Rec = Rec<typeof MemberDetailsMemD2Rec>

export const MailingAddressRec = record({
  Address1: text(),
  Address2: text(),
  Address3: text(),
  Address4: text(),
  Country: text(),
  Zip: text(),
})
export type MailingAddressRec = Rec<typeof MailingAddressRec>

export const MemberInfo2Rec = record({
  MOLastName: text(), // MO: the mother's
  MOMiddleInitial: text(),
  MOFirstName: text(),
  CivilStatus: text(),
  Profession: text(),
  Industry: text(),
  Income: text(),
  HomeOwnership: text(),
  CarOwnership: text(),
  Children: text(),
  Household: text(),
  WithDOBUpd: text(), // only 0 leaves the profile open for changes
})
export type MemberInfo2Rec = Rec<typeof MemberInfo2Rec>

export const MemDatumRec = record({
  ...header,
  MemberDetails: MemberDetailsMemD2Rec,
  MailingAddress: MailingAddressRec,
  MemberInfo: MemberInfo2Rec,
})
export type MemDatumRec = Rec<typeof MemDatumRec>

// ---- Forgotten e-mail (ForgotCredentialRec) and password (ForgotCredentialsRec)

export const FCAccountDetailsRec = record({
  AccountStatus: text('false'),
  WithSQ: text('false'),
  SecPreference: text(), // 1 security question, 2 one-time password, 0 or empty not chosen
})
export type FCAccountDetailsRec = Rec<typeof FCAccountDetailsRec>

export const FCMemberDetailRec = record({ Email: text(), MobileNo: text() })
export type FCMemberDetailRec = Rec<typeof FCMemberDetailRec>

export const FCMemberDetailsRec = record({ Email: email(), MobileNo: text(), PrimaryCard: text(), FName: text() })
export type FCMemberDetailsRec = Rec<typeof FCMemberDetailsRec>

export const ForgotCredentialRec = record({ ...header, AccountDetails: FCAccountDetailsRec, MemberDetails: FCMemberDetailRec })
export type ForgotCredentialRec = Rec<typeof ForgotCredentialRec>

export const ForgotCredentialsRec = record({
  CardNumber: text('', { json: 'Cardnumber' }),
  AccountDetails: FCAccountDetailsRec,
  MemberDetails: FCMemberDetailsRec,
  ...message,
})
export type ForgotCredentialsRec = Rec<typeof ForgotCredentialsRec>
