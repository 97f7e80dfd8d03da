import { binaryData, boolean, date, dateTime, integer, type Rec, record, text } from './fields'

/** The state of the journey's screens. Their plain messages use the screen's popup instead of a record. */

// A field that nothing reads or fills is named after its type and position.
const texts = {
  Title: text(),
  Description: text(),
  Sub_Header_Promo: text(),
  Button_Label: text(),
  Text5: text(),
  DTIPermit: text(),
  Terms_Condition: text(),
}
const pictures = { Promo_Background: binaryData(), Circle_Image: binaryData() }
const dates = { PromoStartDate: date(), PromoEndDate: date(), RedemptionEndDate: date(), Date4: date(), Date5: date(), Date6: date() }
const counts = { Stamps: integer(), MaxStamps: integer() }

/** `JourneyDetails` of `ClaimedJourney`: a promotion, and how far one card has come in it. */
export const TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecord = record({
  ...texts,
  ...pictures,
  ...dates,
  Redeemed: boolean(),
  ...counts,
})
export type JourneyDetails = Rec<typeof TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecord>

/** `JourneyDetails` of `TavoCircle`. It also says whether the card can redeem the reward. */
export const TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecord = record({
  ...texts,
  Text8: text(),
  ...pictures,
  ...dates,
  Redeemed: boolean(),
  Reedemable: boolean(),
  ...counts,
})

/** A message with a title. */
export const TextTextTextTextBooleanRecord = record({
  ButtonLabel: text(),
  Content: text(),
  Title: text(),
  VoucherCode: text(),
  Visible: boolean(),
})

/** The popup with the voucher code. */
export const TextBoolean2Record = record({ VoucherCode: text(), Visible: boolean() })

export const Text6Record = record({ VoucherCode: text() })

/** The banner that asks before a redemption. */
export const Boolean4Record = record({ Visible: boolean() })

/** The message of a stop. `Order` is the number of the stop. */
export const BooleanInteger1Record = record({ Show: boolean(), Order: integer() })

/** Where and when a card redeemed its reward. */
export const TextTextTextDateTimeRecord = record({ Branch: text(), Code: text(), Company: text(), RedmDate: dateTime() })
