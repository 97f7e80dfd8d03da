/** Lists and wrappers whose names do not follow the rule in `model/forms.ts`. */
import { TabFiltersRec } from '@/model/content'
import { list } from '@/model/fields'
import { named, wrapper } from '@/model/forms'
import { PushButtonRec, PushContentRec, TextTextText2Record } from '@/model/operations/home'
import { MilestoneRec } from '@/model/operations/journey'
import { BooleanRecord, BrowserOptionsRec, Text1Record, TextRec } from '@/model/state'
import { GetAllCouponsInfoRec, GetTargettedCouponInfoResponseRec } from '@/model/ZaREDA_VOZ_UZA'
import * as results from './results'

export const ErrorList = list(results.ErrorRec)
export const TextList = list(TextRec)

// ---- Lists that do not have the name or number of their element

export const TextRecordList = list(Text1Record)
export const Text1RecordList = list(results.Text2Record)
export const Boolean4RecordList = list(BooleanRecord)
export const BooleanInteger1RecordList = list(results.BooleanIntegerRecord)
export const TextIntegerRecordList = list(results.TextInteger1Record)
export const TextBooleanIntegerRecordList = list(results.TextBooleanInteger1Record)
export const TextBooleanInteger1RecordList = list(results.TextBooleanIntegerRecord)
export const TextTextText1RecordList = list(TextTextText2Record)
export const TextTextTextLongIntegerLongIntegerLongIntegerIntegerIntegerIntegerIntegerIntegerIntegerRecordList = list(TabFiltersRec)

/** Lists of the `JourneyDetails` of `ClaimedJourney` and of `TavoCircle`. Both screens hold the server's record as it comes. */
export const TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecordList = list(MilestoneRec)
export const TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecordList =
  list(MilestoneRec)

// ---- Structures of other modules, whose forms have another name in the app's module

export const GetAllCouponsInfo2List = list(GetAllCouponsInfoRec)
export const GetAllCouponsInfo2Record = wrapper(named('GetAllCouponsInfo2', GetAllCouponsInfoRec))
export const GetAllCouponsInfo2RecordList = list(GetAllCouponsInfo2Record)

export const GetTargettedCouponInfoResponse2List = list(GetTargettedCouponInfoResponseRec)
export const GetTargettedCouponInfoResponse2Record = wrapper(named('GetTargettedCouponInfoResponse2', GetTargettedCouponInfoResponseRec))
export const GetTargettedCouponInfoResponse2RecordList = list(GetTargettedCouponInfoResponse2Record)

export const Options2List = list(BrowserOptionsRec)
export const Options2Record = wrapper(named('Options2', BrowserOptionsRec))
export const Options2RecordList = list(Options2Record)

export const IOSOptions2List = list(BrowserOptionsRec.fields.ios)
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

export const Error2Record = wrapper(named('Error2', results.ErrorRec))
