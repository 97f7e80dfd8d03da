/** Buying and renewing a membership. */
import { date, email, longInteger, phoneNumber, type Rec, record, secret, text } from '@/model/fields'
import { AccountDetailAPIRec } from '@/model/memberService'
import { dataSet, memberService, operation } from '@/model/operation'
import { countryCodes } from './registration'

// ---- Application

const PLACE = 'OnlineSelling/OSScreen'

const GenderRec = record({ Id: longInteger(), Label: text() })

export const GetGenders = dataSet(PLACE, 'GetGenders', record({ Gender: GenderRec }))
export const ApplicationCountryCodes = countryCodes(PLACE)

/** No account has the address. Any other answer has the holder's names, unless the check itself has failed. */
export const ADDRESS_IS_FREE = ['TAVOAPI-2004', 'TAVOAPI-2030']

export const OS_Email_ValidationResponseRec = record({ MessageCode: text(), MessageText: text(), FirstName: text(), LastName: text() })
export type OS_Email_ValidationResponseRec = Rec<typeof OS_Email_ValidationResponseRec>

export const OS_Email_Validation = memberService(
  'OS_Email_Validation',
  'tavoonline_verfication.dtd',
  'TAVOORV',
  { emailadd: text() },
  { Response: OS_Email_ValidationResponseRec },
)

/** The age in whole years. */
export const Age = operation('Age', { BirthDate: { ...date(), secret: true } }, { Age: text() })

/** Mails the applicant a link to confirm the purchase. `dob` is `04-12-1991`, and `gender` is "M" or "F". */
export const OS_Sending = memberService(
  'OS_Sending',
  'OSSend.dtd',
  'OSSEND',
  {
    mobile: phoneNumber(),
    email: email(),
    password: secret(),
    fname: text(),
    mi: text(),
    lname: text(),
    dob: secret(),
    gender: text(),
    hashcode: text(),
  },
  { Response: AccountDetailAPIRec },
)

// ---- Payment

/** A new reference for one payment. */
export const GenerateRefIdLib = operation('GenerateRefIdLib', {}, { ReferenceId: text() })

/** Starts a payment, and returns the address of its page. That page ends on an address that contains "_CLOSE". */
export const OnlinePayment = operation(
  'OnlinePayment',
  {
    InEmail: email(),
    InContact: text(),
    InName: text(),
    InRefNo: text(),
    InCardNo: secret(),
    ProcessType: text(), // RENEWAL or NEW
    InFname: text(),
    InMI: text(),
    InLname: text(),
    InDOB: secret(),
    InGender: text(),
  },
  { IPayURL: text() },
)
