/** The records of the perk screens. */
import { binaryData, boolean, date, dateTime, decimal, integer, list, longInteger, mandatory, type Rec, record, text } from './fields'

// ---- Lists

/** The search text of each category. */
export const TextTextTextText1Record = record({
  EatsCategory: text(),
  FunCategory: text(),
  GadgetCategory: text(),
  WellnessCategory: text(),
})
export type TextTextTextText1Record = Rec<typeof TextTextTextText1Record>

/** What the server has said about a flash deal. The quantity can be negative. */
export const DateTimeIntegerRecord = record({ ServerDateTime: dateTime(), RemainingQty: integer() })
export type DateTimeIntegerRecord = Rec<typeof DateTimeIntegerRecord>

/** What a flash deal's strip shows. */
export const TextTextDateTimeDateTimeIntegerRecord = record({
  PerksID: text(),
  Type: text(), // one of Const_FlashDealTypes
  DateEnd: dateTime(),
  ServerDateTime: dateTime(),
  RemainingQty: integer(),
})

// ---- Malls

export const ConsolidatePerksRec = record({ PERKS_ID: integer() })

export const TextTextText4Record = record({ BranchCode: text(), Id: text(), Name: text() })
const TextBranchCodeIdNameRecordListRecord = record({ City: text(), Mall: list(TextTextText4Record) })

/** A city with its mall branches. */
export const CityMallRecordRecord = record({ Locations: TextBranchCodeIdNameRecordListRecord })
export type CityMallRecordRecord = Rec<typeof CityMallRecordRecord>

// ---- One perk

/** A perk with its picture. */
export const DetailsPerksRec = record({
  PERKS_ID: mandatory(longInteger()),
  HEADLINE: text(),
  SUB_HEADLINE: text(),
  DESCRIPTION: text(),
  HOW_TO_AVAIL: text(),
  TERMS_CONDITION: text(),
  DTI_PERMIT: text(),
  MERCHANT_NAME: text(),
  PERKS_IMAGE_BINARY: binaryData(),
  TRANSACTION_AMOUNT: decimal(), // the minimum purchase
  MERCHANT_CODE: text(),
  IS_PRESTIGE: boolean(),
  MAX_REDEEM_COUNT: integer(),
  PERK_REDEEMED_COUNT: integer(),
})
export type DetailsPerksRec = Rec<typeof DetailsPerksRec>

/** The card that a perk is redeemed with. */
export const TextDateIntegerIntegerRecord = record({
  CardNumber: text(),
  CardExpiry: date(),
  CardStatus: integer(), // 1 active, 2 expired, 3 blocked
  CardType: integer(), // 2 premium
})
