/** Lists and wrappers whose names do not follow the rule in `model/forms.ts`. */

import { Boolean2Record } from '@/model/account'
import { list } from '@/model/fields'
import { named, wrapper } from '@/model/forms'
import { Boolean4Record, BooleanInteger1Record, Text6Record, TextBoolean2Record } from '@/model/journey'
import { TextBoolean3Record } from '@/model/operations/credentials'
import { PushButtonRec, PushContentRec, TextTextText2Record } from '@/model/operations/home'
import { TextBooleanRecord, TextRecord } from '@/model/operations/recovery'
import { TextBoolean1Record, TextTextText1Record, TextTextTextRecord } from '@/model/operations/registration'
import { Text5Record, TextIntegerRecord } from '@/model/operations/settings'
import { BooleanRecord, BrowserOptionsRec, Text1Record, TextRec } from '@/model/state'
import { GetAllCouponsInfoRec, GetTargettedCouponInfoResponseRec } from '@/model/ZaREDA_VOZ_UZA'
import * as results from './results'
import * as screens from './screens'

/**
 * The calls here run while the module loads and read `results` and `screens` at once. Neither of
 * those may import this module, because the cycle could reach `results.ErrorRec` before it is
 * initialised.
 */
export const ErrorList = list(results.ErrorRec)
export const TextList = list(TextRec)

// ---- Lists that do not have the name or number of their element

export const TextRecordList = list(Text1Record)
/**
 * The number in a list's name says nothing about its element. This one holds `Text2Record`, while
 * `Text1Record` is the element of `TextRecordList`. Pairing them by number would give the rows
 * other fields.
 */
export const Text1RecordList = list(results.Text2Record)
export const Text4RecordList = list(TextRecord)
export const Text6RecordList = list(Text5Record)
export const Text7RecordList = list(Text6Record)
export const BooleanRecordList = list(Boolean2Record)
export const Boolean1RecordList = list(screens.Boolean5Record)
/**
 * Holds rows with `InvalidAccount`. The `Boolean2Record` that its name suggests is the element of
 * `BooleanRecordList`.
 */
export const Boolean2RecordList = list(screens.Boolean1Record)
export const Boolean3RecordList = list(Boolean4Record)
export const Boolean4RecordList = list(BooleanRecord)
export const Boolean5RecordList = list(screens.Boolean3Record)
export const BooleanBooleanBoolean1RecordList = list(screens.BooleanBooleanBoolean4Record)
export const BooleanBooleanBoolean3RecordList = list(screens.BooleanBooleanBoolean2Record)
export const BooleanBooleanBoolean5RecordList = list(screens.BooleanBooleanBoolean3Record)
export const BooleanIntegerRecordList = list(BooleanInteger1Record)
/**
 * This list and the one before it are crossed: the unnumbered list takes the record numbered 1,
 * and the list numbered 1 takes the unnumbered record. The two `TextInteger` lists below are
 * crossed in the same way.
 */
export const BooleanInteger1RecordList = list(results.BooleanIntegerRecord)
export const TextIntegerRecordList = list(results.TextInteger1Record)
export const TextInteger1RecordList = list(TextIntegerRecord)
export const TextBooleanRecordList = list(TextBoolean2Record)
export const TextBoolean1RecordList = list(TextBoolean3Record)
export const TextBoolean2RecordList = list(TextBooleanRecord)
/**
 * The four `TextBoolean` lists form two crossed pairs: the unnumbered one with 2, and 1 with 3.
 * Changing one element alone would leave two lists with the same record.
 */
export const TextBoolean3RecordList = list(TextBoolean1Record)
/**
 * Its rows have `Message`, `Status` and `SubStatus`. The next list has the result of the email
 * check.
 */
export const TextBooleanIntegerRecordList = list(results.TextBooleanInteger1Record)
export const TextBooleanInteger1RecordList = list(results.TextBooleanIntegerRecord)
export const TextTextText1RecordList = list(TextTextText2Record)
export const TextTextText2RecordList = list(TextTextTextRecord)
export const TextTextText4RecordList = list(TextTextText1Record)

// ---- Structures of other modules, whose forms have another name in the app's module

export const GetAllCouponsInfo2List = list(GetAllCouponsInfoRec)
/**
 * Each structure in this part is used three ways: a list of the structure itself, a wrapper around
 * it under its second name, and a list of those wrappers. The plain list takes the structure
 * without the second name.
 */
export const GetAllCouponsInfo2Record = wrapper(named('GetAllCouponsInfo2', GetAllCouponsInfoRec))
export const GetAllCouponsInfo2RecordList = list(GetAllCouponsInfo2Record)

export const GetTargettedCouponInfoResponse2List = list(GetTargettedCouponInfoResponseRec)
export const GetTargettedCouponInfoResponse2Record = wrapper(named('GetTargettedCouponInfoResponse2', GetTargettedCouponInfoResponseRec))
export const GetTargettedCouponInfoResponse2RecordList = list(GetTargettedCouponInfoResponse2Record)

export const Options2List = list(BrowserOptionsRec)
export const Options2Record = wrapper(named('Options2', BrowserOptionsRec))
export const Options2RecordList = list(Options2Record)

export const IOSOptions2List = list(BrowserOptionsRec.fields.ios)
/**
 * The form is taken from the `ios` field of `BrowserOptionsRec`, so a change to that field's
 * definition reaches these three declarations too. The `android` ones below work alike.
 */
export const IOSOptions2Record = wrapper(named('IOSOptions2', BrowserOptionsRec.fields.ios))
export const IOSOptions2RecordList = list(IOSOptions2Record)

export const AndroidOptions2List = list(BrowserOptionsRec.fields.android)
export const AndroidOptions2Record = wrapper(named('AndroidOptions2', BrowserOptionsRec.fields.android))
export const AndroidOptions2RecordList = list(AndroidOptions2Record)

export const ContentList = list(PushContentRec)
export const ContentRecord = wrapper(named('Content', PushContentRec))
export const ContentRecordList = list(ContentRecord)

export const ButtonItemList = list(PushButtonRec)
export const ButtonItemRecord = wrapper(named('ButtonItem', PushButtonRec))
export const ButtonItemRecordList = list(ButtonItemRecord)

/**
 * Only the wrapper is declared here. The plain list of the same structure is `ErrorList`, at the
 * top.
 */
export const Error2Record = wrapper(named('Error2', results.ErrorRec))
