/**
 * Verification by code or question, and the operations that need it. The server takes a caller's rights from the
 * session, never from an address or card number in the request.
 */
import { binaryData, boolean, email, type Fields, integer, phoneNumber, type Rec, record, secret, text } from '@/model/fields'
import {
  AccountDetailAPIRec,
  AddCardAPIRec,
  BlockAccountRec,
  ForgotCredentialRec,
  MemDatumRec,
  OTPGenAPIRec,
  SecurityQuestionRandomAPIRec,
} from '@/model/memberService'
import { dataAction, memberService, operation, withFixedLast } from '@/model/operation'

const message = { MessageCode: text(), MessageText: text() }

// ---- One-time passwords

/** Requests for one-time passwords have the extra fixed input `src`. */
function oneTimePassword<I extends Fields, O extends Fields>(name: string, functionCode: string, inputs: I, outputs: O) {
  const declared = memberService(name, 'RequestFormat.dtd', functionCode, inputs, outputs)
  return { ...declared, fixed: { ...declared.fixed, src: 'RORUZE-OTP' } }
}

/** Sends a code to the mobile number. DOV-0000: it is on its way. */
export const OTPGen = oneTimePassword('OTPGen', 'OTP-GEN', { cardnum: secret(), mobile: text() }, { Response: OTPGenAPIRec })

export const OTPValAPIRec = record({ CardNumber: text(), Mobile: text(), PinCode: text(), ...message })
export type OTPValAPIRec = Rec<typeof OTPValAPIRec>

/** DOV-0000: the code is right; DOV-1012: it has expired; anything else: it is wrong. */
export const OTPVal = oneTimePassword(
  'OTPVal',
  'OTP-VAL',
  { cardnum: secret(), mobile: text(), pincode: secret() },
  { Response: OTPValAPIRec },
)

/** For screens that send the first code when they open. The answer is DOV-0000, or a text for the member. */
const firstCode = <V extends Fields = Record<never, never>>(place: string, more = {} as V) =>
  dataAction(place, 'GetOTPGen', { Response: text() }, { ...more, CardNumber: secret(), MobileNumber: phoneNumber() })

export const RegistrationCode = firstCode('Registration/RegOTP', { Step: integer() })
export const RecoveryCode = firstCode('ForgotCredentials/FCOTP')
export const PasswordChangeCode = firstCode('AccountPage/ChangePassOTP')

// ---- Security questions

/** Picks one of the account's questions at random. Its text and id are encrypted; `Decryption` decrypts them. */
export const SecurityQuestionRandom = withFixedLast(
  memberService(
    'SecurityQuestionRandom',
    'SecQuestionRandom.dtd',
    'SECRAN',
    { email: text(), reqtype: text(), remarks: secret() },
    { Response: SecurityQuestionRandomAPIRec },
  ),
)

export const SecurityQuestionAnswerAPIRec = record({ Email: text(), SecAnswer: text(), SQId: text(), ...message })
export type SecurityQuestionAnswerAPIRec = Rec<typeof SecurityQuestionAnswerAPIRec>

/** TAVOAPI-2005: the answer is wrong. */
export const SecurityQuestionAnswers = memberService(
  'SecurityQuestionAnswers',
  'SecQuestionAnswer.dtd',
  'SECANS',
  { email: text(), secans: secret(), sqid: text() },
  { Response: SecurityQuestionAnswerAPIRec },
)

/** Whether the account has a question to ask: `SecQId` is "0" when it has none. */
export const RecoveryQuestion = dataAction(
  'ForgotCredentials/FCSecurityQuestion',
  'GetSecQuestion',
  { Response: record({ SecQId: text(), SecQuestion: text(), Success: boolean() }) },
  { RegEmail: email() },
)

export const Decryption = operation('Decryption', { EncryptData: text() }, { DecryptData: text() })

// ---- Cards

export const ActionAddCard = memberService(
  'AddCard',
  'addregistered_card.dtd',
  'AC',
  { cardnum: secret(), cardname: text(), email: text() },
  { Response: AddCardAPIRec },
)

export const LostCardRec = record({ ...message, DestName: text(), DestCardStatus: text(), SrcCardStatus: text() })
export type LostCardRec = Rec<typeof LostCardRec>

export const LostCard = memberService(
  'LostCard',
  'Requestlostcard.dtd',
  'LC',
  { cardnum: secret(), email: text() },
  { Response: LostCardRec },
)

export const ActionPointsTransfer = memberService(
  'PointsTransfer',
  'PointsTransfer.dtd',
  'PT',
  { email: text(), ptsrccardnum: secret(), ptdestcardnum: secret(), amounttotrans: text(), encpin: secret() },
  { Response: AccountDetailAPIRec },
)

// ---- Account and personal data

/** Blocks the account for some hours. */
export const BlockAccount = memberService('BlockAccount', 'BlockAccount.dtd', 'BLK', { email: text() }, { Response: BlockAccountRec })

export const UpdateMobileAPIRec = record({ Mobile: phoneNumber(), ...message, Email: email() })
export type UpdateMobileAPIRec = Rec<typeof UpdateMobileAPIRec>

export const UpdateMobile = memberService(
  'UpdateMobile',
  'UpdateMobile.dtd',
  'UPDMOB',
  { mobile: text(), email: email() },
  { Response: UpdateMobileAPIRec },
)

/**
 * Changes personal data of one or more cards. `fields`, `previous` and `new` are lists with ";" between the items,
 * item for item; `fields` has the names of columns of `LocalUserInfoForUpdate`.
 */
export const MemberUpdateRealTime = memberService(
  'MemberUpdateRealTime',
  'MPDRequest.dtd',
  'UPDINFO',
  { cardnum: secret(), fields: text(), previous: secret(), new: secret(), emailadd: text() },
  { Response: AccountDetailAPIRec },
)

export const MemberData = memberService('MemberData', 'RequestFormat.dtd', 'MEMDATA', { cardnum: secret() }, { Response: MemDatumRec })

/** The sign-in address of a card's account. It is masked until the session has proven that it owns the account. */
export const ForgotEmail = memberService(
  'ForgotEmail',
  'RequestFormat.dtd',
  'FGEMAIL',
  { cardnum: secret() },
  { Response: ForgotCredentialRec },
)

export const ChangePasswordAction = operation('ChangePasswordAction', { Email: email(), Password: secret(), Firstname: text() }, {})

/** Creates the account of a card's holder; the link in the mail activates it. */
export const RegAccount = operation(
  'RegAccount',
  {
    Email: email(),
    Password: secret(),
    CardNumber: secret(),
    FormatedBday: secret(),
    CardExpiryVar: text(),
    MobileNumber: phoneNumber(),
    Fname: text(),
    Platform: integer(), // 2 iOS, 1 any other
  },
  {},
)

// ---- Mails

export const SendEmailAC = operation(
  'SendEmailAC',
  { To: text(), From: text(), Cardnumber: secret(), CardType: text(), RecipientFirstname: text() },
  {},
)
export const SendEmailBA = operation('SendEmailBA', { To: text(), From: text(), RecipientFirstname: text() }, {})
export const SendEmailFGE = operation('SendEmailFGE', { To: email(), From: email(), FirstName: text() }, { Response: boolean() })

/** A notice that the app composes, as markup; the server fills tags like `<#TAVOINQUIRY1#>`. */
export const EmailSend = operation(
  'EmailSend',
  {
    InEmail: email(),
    InEmailCC: email(),
    InProcess: text(),
    InMesgFrom: text(),
    InMesgHeader: text(),
    InMesgSubject: text(),
    InMesgBody: text(),
  },
  {},
)

/** A mail from one of the server's templates; "FPW" holds a link to choose a new password. */
export const SendEmailCU_FG = operation(
  'SendEmailCU_FG',
  {
    From: email(),
    To: email(),
    // An inquiry may hold a card number, a voucher code and pictures of IDs.
    Content: secret(),
    Subject: secret(),
    FileData: { ...binaryData(), secret: true },
    FileName: text(),
    FileType: text(),
    FullName: text(),
    Template: text(),
    FirstName: text(),
    Platform: integer(),
  },
  { Response: integer() },
)
