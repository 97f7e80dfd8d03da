/** Inputs and results of the app's own actions. Those that an operation declares in place only get their name here. */
import {
  boolean,
  date,
  dateTime,
  email,
  type Fields,
  integer,
  list,
  longInteger,
  type RecordType,
  record,
  secret,
  text,
} from '@/model/fields'
import { named, structure } from '@/model/forms'
import { LocalCouponCategoriesRec, LocalCouponsRec, LocalMallBranchesRec, LocalPerksMerchantCodesRec, LocalPerksRec } from '@/model/local'
import { contentReply } from '@/model/operation'
import {
  ClaimedCouponRec,
  GET_COUPON_MAIN_IMG,
  GET_TARGETTED_COUPON_INFO,
  GetFlashDealRdmpCount,
  GetPerkSubStatus,
} from '@/model/operations/catalogue'
import { GetRedeemedCardsByCardnum } from '@/model/operations/member'
import { DoSocialLogin, ProcessLogin } from '@/model/operations/signin'
import { DeeplinkParamsRec, PushNotificationDeeplinkRec } from '@/model/state'

// ---- A table's rows with their number

const properties = <F extends Fields>(row: RecordType<F>) => ({ List: list(row), Length: longInteger(), IsEmpty: boolean() })

/**
 * The spread gives `List`, `Length` and `IsEmpty` for the current rows, and the three `Deleted`
 * fields repeat them for removed ones. Nothing here derives the length or the flag from the list,
 * so code that fills the structure has to set all three together: for three rows, `Length` is 3
 * and `IsEmpty` is false.
 */
export const PropertiesCouponRec = structure('PropertiesCoupon', {
  ...properties(LocalCouponsRec),
  DeletedList: list(LocalCouponsRec),
  DeletedIsEmpty: boolean(),
  DeletedLength: longInteger(),
})
/**
 * Needs no fields beyond the three from `properties`, so the helper's result is passed as it is.
 * The type parameter of the helper keeps the row's own fields known in `List`.
 */
export const PropertiesCouponCategoriesRec = structure('PropertiesCouponCategories', properties(LocalCouponCategoriesRec))
export const PropertiesPerksMerchantCodesRec = structure('PropertiesPerksMerchantCodes', properties(LocalPerksMerchantCodesRec))
export const PropertiesMallBranchesRec = structure('PropertiesMallBranches', properties(LocalMallBranchesRec))

/**
 * Written out in full because its field names carry `Perks`, whereas `properties` gives fixed
 * names.
 */
export const PerksPropertiesRec = structure('PerksProperties', {
  Perks: list(LocalPerksRec),
  PerksLength: longInteger(),
  PerksIsEmpty: boolean(),
  DeletedPerks: list(LocalPerksRec),
  DeletedPerkssIsEmpty: boolean(),
  DeletedPerksLength: longInteger(),
})

// ---- Coupons and perks

/** A targeted coupon. */
export const CouponsInfoRec = structure('CouponsInfo', {
  COUPON_ID: longInteger(),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  DATE_END: dateTime(),
  DATE_START_SHOWING: dateTime(),
  BARCODE: text(),
  DTI_PERMIT: text(),
  DESCRIPTION: text(),
  INSTRUCTIONS: text(),
  TERMS_CONDITION: text(),
  DATE_UPDATED: dateTime(),
  PUBLISHED_DATE: dateTime(),
  DATE_END_SHOWING: dateTime(),
  CATEGORY_ID: longInteger(),
  DISPLAY_BRANCH: text(),
  DISPLAY_ON_FEATURED: boolean(),
  DISPLAY_ON_PFY: boolean(),
  BRAND_ID: text(),
  BRAND_NAME: text(),
  IS_DELETED: boolean(),
  URL: text(),
  COUPON_MAINTYPE: text(),
  MECHANICS: text(),
  HAS_TARGETTED: boolean(),
  COUPON_SUBTYPE: text(),
})

export const GetCouponImageRequestRec = structure('GetCouponImageRequest', { CouponIds: text() })
/**
 * `contentReply` builds a whole reply form. Only its `fields` are taken, to declare them again
 * under this name.
 */
export const GetClaimedCouponResponseRec = structure('GetClaimedCouponResponse', contentReply(ClaimedCouponRec, text()).fields)

/** Rows of Home's short lists. */
export const TextTextTextDateDateRecord = record({
  COUPON_ID: text(),
  COUPON_MAINTYPE: text(),
  TITLE: text(),
  DATE_END: date(),
  DATE_START: date(),
})
/**
 * The row above without `COUPON_MAINTYPE`. In both, `COUPON_ID` is text and the dates have no
 * time, whereas `CouponsInfoRec` has a long integer and `dateTime` fields, so values need
 * converting between them.
 */
export const TextTextDateDateRecord = record({ COUPON_ID: text(), TITLE: text(), DATE_END: date(), DATE_START: date() })

export const TextInteger1Record = record({ PerksId: text(), RedemptionCount: integer() })
/**
 * Has the same field types as `TextBooleanIntegerRecord` below, a text, a boolean and an integer,
 * but other field names. The two cannot stand in for each other.
 */
export const TextBooleanInteger1Record = record({ Message: text(), Status: boolean(), SubStatus: integer() })
/**
 * The key is spelled `PERKS_ID` here and `PerksId` in `TextInteger1Record`, so a row of one does
 * not fit the other.
 */
export const Text3Record = record({ PERKS_ID: text() })

/**
 * Read from the operation's own input instead of being declared again, so a change to `InputParam`
 * there changes this record as well. Renaming or removing that input breaks this line.
 */
export const TextDateTimeIntegerRecord = GET_COUPON_MAIN_IMG.inputs.fields.InputParam
export const TextDateTimeInteger1Record = GET_TARGETTED_COUPON_INFO.inputs.fields.InputParam
/**
 * Taken from the outputs this time: it is the form of the operation's `Response`.
 */
export const BooleanIntegerRecord = GetPerkSubStatus.outputs.fields.Response
export const IntegerRORUZE_CMS_PERKSIdentifierRecord = record({ QTY_LEFT: integer(), PERKS_ID: text() })
/**
 * The whole `Response` of the flash deal count, not a single row of it.
 */
export const TextQTY_LEFTPERKS_IDRecordListDateTimeIntegerRecord = GetFlashDealRdmpCount.outputs.fields.Response

// ---- Member and phone

export const Text2Record = DoSocialLogin.outputs.fields.Response

/**
 * The name follows the order of the field types: five texts, then an email, then a long integer.
 * `Email` uses `email()`, not `text()`, and therefore stands apart from the five.
 */
export const TextTextTextTextTextEmailLongIntegerRecord = record({
  MobileNo: text(),
  Notification: text(),
  PrimaryCard: text(),
  PromoPreference: text(),
  SecuPreference: text(),
  Email: email(),
  Id: longInteger(),
})

export const CardnumberRec = structure('Cardnumber', { Cardnumber: text(), Token: text() })
/**
 * `named` gives the request of `GetRedeemedCardsByCardnum` a second name. The fields stay defined
 * by the operation, and the response below is handled the same way.
 */
export const GetRedmCardsByCardnumRequestRec = named('GetRedmCardsByCardnumRequest', GetRedeemedCardsByCardnum.inputs.fields.Request)
export const GetRedmCardsByCardnumResponseRec = named('GetRedmCardsByCardnumResponse', GetRedeemedCardsByCardnum.outputs.fields.Response)

/** The screen that a tapped reminder opens. */
export const PushDeepLinkRec = named('PushDeepLink', PushNotificationDeeplinkRec)
/**
 * Renames `DeeplinkParamsRec` by itself. `PushDeepLinkRec` above is made from
 * `PushNotificationDeeplinkRec` and does not refer to this name.
 */
export const PushDeepLinkParamRec = named('PushDeepLinkParam', DeeplinkParamsRec)

/**
 * `RestAPIKey` is declared with `secret()` and the other two with `text()`. Keep that difference
 * when fields are added or copied, since the type is the only mark here that the value is
 * confidential.
 */
export const PNotifSiteRec = structure('PNotifSite', { AppID: text(), RestAPIKey: secret(), PNotifDeeplinkScheme: text() })

/** The result of `CheckEmail`. */
export const TextBooleanIntegerRecord = record({ EmailPattern: text(), IsValidEmail: boolean(), FirstIndex: integer() })

/** A sync unit with the time of its last pull. */
export const TextDateTimeRecord = record({ Function: text(), MaxDateTime: dateTime() })

/** An error of a phone service. */
export const ErrorRec = structure('Error', { ErrorCode: text(), ErrorMessage: text() })

/** The reply of a sign-in. A name that is made from fields is cut at 120 characters. */
export const TextCardNumberMobileNumberNotificationPromoPreferenceSecuQuestionsDaysToExpireSecuPreferenceSocialMediaRecordAgreedWithTRecord =
  ProcessLogin.outputs.fields.Response
