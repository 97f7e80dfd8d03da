/** Requests and replies of the content service: settings, FAQs, the date and the stamp history. */
import { dateTime, longInteger, text } from '@/model/fields'
import { structure } from '@/model/forms'

export const GetSettingRequestRec = structure('GetSettingRequest', { Type: text() })

export const GetAllSettingsRequestRec = structure('GetAllSettingsRequest', { Token: text() })

/** A request. The reply is `AllFaqs2Rec`. */
export const AllFaqsRec = structure('AllFaqs', { Token: text() })

export const GetServerDateRequestRec = structure('GetServerDateRequest', { Token: text() })

export const GetStampHistoryRequestRec = structure('GetStampHistoryRequest', {
  Cardnumber: text('', { json: 'cardnumber' }),
  PromoId: text('', { json: 'promoId' }),
  Token: text(),
})

/** Not the `GeneralSettingsRec` that the app receives, although the fields are the same. */
export const GeneralSettingRec = structure('GeneralSetting', { GEN_SET_ID: text(), TYPE: text(), CONTENT: text() })

export const GetServerDateResponseRec = structure('GetServerDateResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  DateTime: dateTime(),
})
