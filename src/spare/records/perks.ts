/** Rows and state of the perk screens as records. The screens use one `PerkRow` for all lists, and plain fields for their state. */
import { binaryData, boolean, dateTime, integer, list, longInteger, record, text } from '@/model/fields'
import { structure } from '@/model/forms'
import * as rows from '@/model/local'
import { DateTimeIntegerRecord, TextTextText4Record } from '@/model/perks'

const LocalPerks = rows.LocalPerksRec
const LocalPerksImages = rows.LocalPerksImagesRec
const LocalPerksRedemptions = rows.LocalPerksRedemptionsRec
const UserRedemption = rows.LocalPerksUserRedemptionsRec
const FlashDealInfo = DateTimeIntegerRecord

// ---- Rows of queries

export const LocalPerksRedemptionsLocalPerksRecord = record({ LocalPerksRedemptions, LocalPerks })
export const LocalPerksRedemptionsLocalPerksLocalPerksImagesRecord = record({ LocalPerksRedemptions, LocalPerks, LocalPerksImages })
export const LocalPerksLocalPerksSavedRecord = record({ LocalPerks, LocalPerksSaved: rows.LocalPerksSavedRec })
export const LocalPerksLocalPerksImagesRecord = record({ LocalPerks, LocalPerksImages })
export const LocalPerksLocalPerksMerchantCodesRecord = record({ LocalPerks, LocalPerksMerchantCodes: rows.LocalPerksMerchantCodesRec })
export const Text4Record = record({ CITY: text() })
export const Text7Record = record({ MERCHANT_ID: text() })

// ---- Rows of lists

/** A popular perk. */
export const LocalPerksUserRedemptionsLocalPerksLocalPerksImagesServerDateTimeRemainingQtyRecordRecord = record({
  LocalUserRedemption: UserRedemption,
  LocalPerks,
  LocalPerksImage: LocalPerksImages,
  FlashDealInfo,
})

/** A saved perk. */
export const LocalPerksUserRedemptionsLocalPerksServerDateTimeRemainingQtyRecordBinaryDataRecord = record({
  UserRedemption,
  LocalPerks,
  FlashDealInfo,
  Image: binaryData(),
})

/** A recommended perk. */
export const LocalPerksUserRedemptionsLocalPerksRedemptionsLocalPerksServerDateTimeRemainingQtyRecordRecord = record({
  LocalUserRedemptions: UserRedemption,
  LocalPerkRedemptions: LocalPerksRedemptions,
  LocalPerks,
  FlashDealInfo,
})

/** A perk of a category. */
export const LocalPerksUserRedemptionsLocalPerksRedemptionsLocalPerksServerDateTimeRemainingQtyRecord1Record = record({
  LocalUserRedemption: UserRedemption,
  LocalPerksRedemption: LocalPerksRedemptions,
  LocalPerks,
  FlashDealInfo,
})

/** A perk of a mall. */
export const LocalPerksUserRedemptionsLocalPerksServerDateTimeRemainingQtyRecordBooleanRecord = record({
  LocalUserRedemption: UserRedemption,
  LocalPerks,
  FlashDealInfo,
  IsSaved: boolean(),
})

// ---- Keys of the tabs

export const PerksPrimaryCategoryRec = structure('PerksPrimaryCategory', {
  Popular: text('popular'),
  ByCategory: text('bycategory'),
  Saved: text('saved'),
})

export const PerksSecondaryCategoryRec = structure('PerksSecondaryCategory', {
  Eats: text('eats'),
  Wellness: text('wellness'),
  Fun: text('fun'),
  Gadget: text('gadget'),
})

// ---- The perks home: row limits, which lists are loading, and which may show countdowns

export const IntegerIntegerRecord = record({ Popular: integer(), Saved: integer() })
export const BooleanBooleanRecord = record({ PerksPopular: boolean(), PerksSaved: boolean() })
export const BooleanBoolean3Record = record({ Popular: boolean(), Saved: boolean() })

// ---- A category: row limits, which lists are loading, and how their loads ended

export const IntegerInteger1Record = record({ LocalPerks: integer(), PopularPerks: integer() })
export const BooleanBoolean4Record = record({ Local: boolean(), Recommended: boolean() })
export const BooleanBoolean1Record = record({ Finished: boolean(), FinishedWithNoError: boolean() })
export const BooleanBoolean2Record = record({ Finished: boolean(), FinishedWhitNoError: boolean() })
export const FinishedFinishedWhitNoErrorRecordDateTimeFinishedFinishedWithNoErrorRecordRecord = record({
  Recommended: BooleanBoolean2Record,
  LatestServerDateTime: dateTime(),
  Local: BooleanBoolean1Record,
})

// ---- One perk

export const LocalPerksUserRedemptionsLocalPerksLocalPerksImagesBooleanRecord = record({
  LocalUserRedemptions: UserRedemption,
  LocalPerk: LocalPerks,
  LocalPerkImage: LocalPerksImages,
  IsSaved: boolean(),
})

/** Which section of the details is open. */
export const BooleanBooleanBoolean1Record = record({ Container1: boolean(), Container2: boolean(), Container3: boolean() })

/** The checks of the redemption form. */
export const TextTextBooleanBooleanRecord = record({
  MerchantCodeMessage: text(),
  TotalAmountMessage: text(),
  MerchantCode: boolean(),
  TotalAmount: boolean(),
})

export const LocalPerksTransactionsLocalPerksIdentifierBooleanRecord = record({
  PerkTransaction: rows.LocalPerksTransactionsRec,
  PERK_ID: longInteger(),
  IsRedeem: boolean(),
})

// ---- Lists that do not have the number of their element

export const Text2RecordList = list(Text7Record)
export const Text5RecordList = list(Text4Record)
export const TextTextTextRecordList = list(TextTextText4Record)
export const IntegerIntegerRecordList = list(IntegerInteger1Record)
export const IntegerInteger1RecordList = list(IntegerIntegerRecord)
export const BooleanBooleanRecordList = list(BooleanBoolean1Record)
export const BooleanBoolean1RecordList = list(BooleanBoolean3Record)
export const BooleanBoolean2RecordList = list(BooleanBooleanRecord)
export const BooleanBoolean3RecordList = list(BooleanBoolean2Record)
export const BooleanBooleanBoolean4RecordList = list(BooleanBooleanBoolean1Record)
