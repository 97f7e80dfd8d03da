/** The steps from a card without an account to an account. Birth dates travel as `MM-dd-yyyy`, expiries as `MM-yyyy`. */
import { CountryCodesRecord } from '@/model/content'
import { boolean, date, email, integer, list, longInteger, phoneNumber, type Rec, record, secret, text } from '@/model/fields'
import { SecurityQuestionListAPIRec } from '@/model/memberService'
import { dataAction, dataSet, memberService, operation } from '@/model/operation'

/** The values of `TAVOType`. */
export const PERSONALISED_CARD = 1
export const TEMPORARY_CARD = 2

/** The most characters of a name. The registration cuts longer ones. */
export const LONGEST_FIRST_NAME = 12
export const LONGEST_LAST_NAME = 13

// ---- The card and its holder

export const RegExpDOBRec = record({
  FunctionCode: text(),
  ReferenceNo: text(),
  SourceSystem: text(),
  CardNumber: text(),
  ExpiryDate: text(),
  DOB: text(),
  MessageCode: text(),
  MessageText: text(),
  Hash: text(),
})
export type RegExpDOBRec = Rec<typeof RegExpDOBRec>

/** TAVOAPI-2047: a personalised card; 2048: a temporary card; 2039: a card that must be exchanged first. */
export const RegCardVerification = memberService(
  'RegCardVerification',
  'CardVerification.dtd',
  'CARDVER',
  { cardnum: secret(), dob: secret() },
  { Response: RegExpDOBRec },
)

export const RegVerAPIRec = record({ CardNumber: text(), CardName: text(), Mobile: text(), MessageCode: text(), MessageText: text() })
export type RegVerAPIRec = Rec<typeof RegVerAPIRec>

/** The code of `RegVerification` for a card that has an account. */
export const ALREADY_REGISTERED = 'TAVOAPI-2040'

/** Checks the name on the card. `Mobile` is the holder's number on record. */
export const RegVerification = memberService(
  'RegVerification',
  'RegVerification.dtd',
  'REGVER',
  { cardnum: secret(), cardname: text() },
  { Response: RegVerAPIRec },
)

export const MonthsRec = record({ Id: integer(), Label: text(), Order: integer(), Is_Active: boolean() })
export const YearsRec = record({ Id: longInteger(), Years: integer() })

export const GetMonthsList = dataAction('Registration/RegStep2', 'GetMonthsList', { Response: list(MonthsRec) })
export const GetYearsList = dataAction('Registration/RegStep2', 'GetYearsList', { Response: list(YearsRec) })

/** Proves the card by its holder's birth date and its expiry, in place of a code. */
export const RegExpDOB = memberService(
  'RegExpDOB',
  'RegExpDOB.dtd',
  'REGEXPDOB',
  { cardnum: secret(), dob: secret(), expdate: secret() },
  { Response: RegExpDOBRec },
)

// ---- Personal data

export const TextTextTextTextDatePhoneNumberIntegerRecord = record({
  CardExpiry: text(), // 05/31/2027
  FirstName: text(),
  LastName: text(),
  MI: text(),
  Birthday: date(),
  MobileNumber: phoneNumber(), // "0": none
  Gender: integer(),
})

/** The holder of the card that this session has proven. Empty for any other card. */
export const UserData = dataAction(
  'Registration/RegStep3',
  'UserData',
  { Record: TextTextTextTextDatePhoneNumberIntegerRecord },
  { CardNumberStep1: secret() },
)

/** Every screen with a mobile number has its own list: `countryCodes('Flow/Screen')`. The server's side is `answerCountryCodes`. */
export const countryCodes = (place: string) => dataSet(place, 'GetCountryCodes', CountryCodesRecord)

export const RegistrationCountryCodes = countryCodes('Registration/RegStep3')

export const TextBoolean1Record = record({ Message: text(), Error: boolean() })

/** With `Error`, the message says what is wrong. A message without `Error` says that the address has an account already. */
export const RegValidation = operation(
  'RegValidation',
  {
    TAVOType: text(),
    CardNumber: secret(),
    FormatedBday: secret(),
    CardExpiryVar: text(),
    MobileNumber: phoneNumber(),
    Email: email(),
    Password: secret(),
    FirstName: text(),
    MI: text(),
    LastName: text(),
    Gender: text(),
    CivilChoices: text(),
    City: text(),
    Bday: { ...date(), secret: true },
  },
  { Response: TextBoolean1Record },
)

/** The server answers after that time. */
export const Sleep = operation('Sleep', { SleepInMs: integer() }, {})

// ---- Security questions

export const FetchSeqQueAPI = dataAction('Registration/RegSecurityQuestion', 'FetchSeqQueAPI', { Response: SecurityQuestionListAPIRec })

/** The ids of three questions. */
export const TextTextTextRecord = record({ SecQuestion1: text(), SecQuestion2: text(), SecQuestion3: text() })
export const TextTextText1Record = record({ QueAnswer1: secret(), QueAnswer2: secret(), QueAnswer3: secret() })

/** Questions for an account that has none. It never replaces existing ones. */
export const RegSecQuestion = operation(
  'RegSecQuestion',
  { SecQuestion: TextTextTextRecord, QueAnswer: TextTextText1Record, Email: email() },
  {},
)
