/** The member's account, session and device, and the small services that the server does for the app. */
import { PromptMessagesRec } from '@/model/content'
import { boolean, email, integer, list, record, secret, text } from '@/model/fields'
import { AccountDetailAPIRec } from '@/model/memberService'
import { dataAction, entityAction, memberService, operation, sessionChange, signInStep } from '@/model/operation'
import { Text1Record, UserRecord } from '@/model/state'

// ---- Session and device

export const DoLogin = signInStep(operation('DoLogin', { Email: email(), Password: secret() }, {}))
export const User_Logout = sessionChange(operation('User_Logout', {}, {}))

/** Whether this device still holds the member's session. */
export const DeviceValidation = operation('DeviceValidation', { DeviceId: text(), EmailAdd: email() }, { IsExist: boolean() })

export const StoredDeviceInformation = memberService(
  'StoredDeviceInformation',
  'GetDeviceInfo.dtd',
  'GETDEVINFO',
  { email: email(), devmodel: text(), devplatform: text(), devmanufac: text(), devid: text(), devsn: text() },
  { Response: AccountDetailAPIRec },
)

export const GetMobileVersionNumber = memberService(
  'GetMobileVersionNumber',
  'GetVersionNo.dtd',
  'GETMOBVER',
  { devid: text(), versionno: text() },
  { Response: AccountDetailAPIRec },
)

/** "ios" or "android" */
export const CurrentOS = operation('CurrentOS', {}, { OperatingSystem: text() })
export const GetVersion = operation('GetVersion', {}, { VersionNo: text() })

// ---- Account and cards

/** The account's cards as JSON text: under "MemberDetails" an object for one card, an array for several. */
export const AccountDetails = memberService('AccountDetails', 'myprofile.dtd', 'ACC', { email: email() }, { Response: text() })

/** The text that a card's QR side shows. */
export const SecurityKey = operation(
  'SecurityKey',
  {
    CardNoParam: secret(),
    CardNameParam: text(),
    ExpiryDateParam: text(),
    SeqNoParam: text(),
    DateOfBirthParam: secret(),
    GenderParam: text(),
    CardTypeParam: text(),
  },
  { SecurityKey_Result: text() },
)

/** Which of the listed cards have redeemed a stamp promotion. */
export const GetRedeemedCardsByCardnum = operation(
  'GetRedeemedCardsByCardnum',
  { Request: record({ Cardnumbers: secret(), PromoId: text() }) },
  {
    Response: record({
      ResponseCode: text(),
      ResponseMessage: text(),
      ResponseData: list(record({ Cardnumber: text(), Token: text() })),
    }),
  },
)

export const NearlyExpiring = operation('NearlyExpiring', {}, { OutMonth: integer() })
export const ExpiredForThreeYrs = operation('ExpiredForThreeYrs', {}, { OutParam: integer() })

// ---- Texts and figures that the server holds

export const GetPromptMessages = entityAction(
  'GetPromptMessages',
  { Id: integer() },
  { Record: record({ PromptMessages: PromptMessagesRec }) },
)
export const GetGoogleTrackingID = operation('GetGoogleTrackingID', {}, { TrackingID: text() })

export const String_Join = operation('String_Join', { List: list(Text1Record), Separator: text() }, { Text: text() })
export const String_Split = operation('String_Split', { Text: text(), Delimiters: text() }, { List: list(Text1Record) })
export const Regex_Search = operation(
  'Regex_Search',
  { Text: text(), Pattern: text(), IgnoreCase: boolean(), MultiLine: boolean(), SingleLine: boolean() },
  { Found: boolean(), PatternResult: text(), FirstIndex: integer() },
)

/** The three paragraphs of the article on personal data. */
export const ArticleVIITexts = dataAction('Common/ArticleVII', 'GetDataAction', { Out1: text(), Out2: text(), Out3: text() })

// ---- Not called by any screen

export const Func_CreateUser = operation('Func_CreateUser', { UserRecords: list(UserRecord) }, {})
export const Get_CSN = operation('Get_CSN', { CardNumber: secret() }, { CSN: text() })
export const Get_UserNotification = operation('Get_UserNotification', {}, { IsEmpty: boolean() })
export const GetOneSignalAppID = operation('GetOneSignalAppID', {}, { Response: text() })
