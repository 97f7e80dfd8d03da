/** Results of the server's queries. Each is named after the types of its fields, and has a list but no wrapper. */
import { date, dateTime, integer, list, longInteger, record, secret, text } from '@/model/fields'

/** A flash deal. In the one that the app receives, `PERKS_ID` is a number and comes first. */
export const TextTextTextDateTimeDateTimeIntegerIntegerRORUZE_CMS_PERKSIdentifierRecord = record({
  HEADLINE: text(),
  IMG_URL: text(),
  SUB_HEADLINE: text(),
  DATE_END: dateTime(),
  SERVER_DATE: dateTime(),
  QTY_LEFT: integer(),
  TYPE: integer(),
  PERKS_ID: text(),
})

export const TextHEADLINEIMG_URLSUB_HEADLINEDATE_ENDSERVER_DATEQTY_LEFTTYPEPERKS_IDRecordIntegerRecord = record({
  ResponseMessage: text(),
  FlashDeal: TextTextTextDateTimeDateTimeIntegerIntegerRORUZE_CMS_PERKSIdentifierRecord,
  ResponseCode: integer(),
})

/** A card with its member's notification choices. */
export const TextTextTextDateIntegerRecord = record({
  CardNumber: text(),
  CSN: text(),
  Notifications: text(),
  CardExpiry: date(),
  UserID: integer(),
})

export const UserIdentifierTextRecord = record({ User_ID: integer(), Password: secret() })

// ---- Counts of coupons and their pictures

export const LongIntegerRecord = record({ COUPON_COUNT: longInteger() })
export const LongInteger1Record = record({ MAIN_COUNT: longInteger() })
export const LongInteger2Record = record({ STORE_COUNT: longInteger() })
export const LongInteger3Record = record({ BANNER_COUNT: longInteger() })

// No list has the number of its element.
export const LongIntegerRecordList = list(LongInteger2Record)
export const LongInteger1RecordList = list(LongIntegerRecord)
export const LongInteger2RecordList = list(LongInteger3Record)
export const LongInteger3RecordList = list(LongInteger1Record)
