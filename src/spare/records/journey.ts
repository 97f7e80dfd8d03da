/**
 * `JourneyDetails` of the journey's screens as records of their own. The screens keep the server's `MilestoneRec` instead.
 * A field that nothing reads or fills is named after its type and position.
 */
import { binaryData, boolean, date, integer, list, record, text } from '@/model/fields'

const texts = {
  Title: text(),
  Description: text(),
  Sub_Header_Promo: text(),
  Button_Label: text(),
  MinPurchaseAmount: text(),
  DTIPermit: text(),
  Terms_Condition: text(),
}
const pictures = { Promo_Background: binaryData(), Circle_Image: binaryData() }
const dates = { PromoStartDate: date(), PromoEndDate: date(), RedemptionEndDate: date(), Date4: date(), Date5: date(), Date6: date() }
const counts = { Stamps: integer(), MaxStamps: integer() }

/** Of `ClaimedJourney`. */
export const TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecord = record({
  ...texts,
  ...pictures,
  ...dates,
  Redeemed: boolean(),
  ...counts,
})

/** Of `TavoCircle`. */
export const TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecord = record({
  ...texts,
  Text8: text(),
  ...pictures,
  ...dates,
  Redeemed: boolean(),
  Reedemable: boolean(),
  ...counts,
})

export const TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecordList = list(
  TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecord,
)
export const TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecordList = list(
  TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecord,
)
