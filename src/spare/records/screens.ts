/** The state of screens as records. The screens keep plain fields instead. */
import { BrandRec, TabFiltersRec } from '@/model/content'
import { boolean, integer, list, record, secret, text } from '@/model/fields'
import { RecoveryQuestion } from '@/model/operations/verification'

// ---- Coupons and offers: a value for each tab

const brands = list(BrandRec)

export const BrandListBrandListBrandListRecord = record({ InsideCoupons: brands, OutsideCoupons: brands, SavedCoupons: brands })
export const BrandListBrandListBrandList1Record = record({ InsideOffers: brands, OutsideOffers: brands, SavedOffers: brands })

export const TextTextTextLongIntegerLongIntegerLongIntegerIntegerIntegerIntegerIntegerIntegerIntegerRecord = TabFiltersRec

/** Row limits. */
export const IntegerIntegerInteger1Record = record({ InsideOffer: integer(), OutsideOffer: integer(), SavedOffer: integer() })

/** Which lists are loading. */
export const BooleanBooleanBooleanRecord = record({ InsideOffer: boolean(), OutsideOffer: boolean(), SavedOffer: boolean() })

// ---- Registration

/** The result of `CARDVER_Validation`. */
export const BooleanBooleanBooleanIntegerRecord = record({
  IsValid: boolean(),
  Reload: boolean(),
  ShowCardName: boolean(),
  ContinueType: integer(),
})

/** The result of `REG1_Validation`. */
export const BooleanBooleanBoolean4Record = record({ IsValid: boolean(), ValidCardName: boolean(), ValidCardNumber: boolean() })

/** The result of the check of the name on a card. */
export const BooleanBooleanBoolean2Record = record({ IsValid: boolean(), Popuplink: boolean(), ShowCardName: boolean() })

// ---- A forgotten password

export const Boolean1Record = record({ InvalidAccount: boolean() })
export const Boolean3Record = record({ Redirect: boolean() })
export const Boolean5Record = record({ NoSecQues: boolean() })

/** The account that was found. */
export const TextTextTextTextRecord = record({ Cardnumber: secret(), Firstname: text(), Mobile: text(), SecPref: text() })

/** What is wrong with a mailed link. */
export const BooleanBooleanBoolean3Record = record({ isLinkExpired: boolean(), isLinkNotLatest: boolean(), isLinkUsed: boolean() })

/** The question that was drawn. */
export const TextTextBooleanRecord = RecoveryQuestion.outputs.fields.Response
