/** The settings and the published pages. */

import type { Rec } from '@/model/fields'
import { dateTime, email, integer, list, longInteger, record, text } from '@/model/fields'
import type { Distinct } from '@/model/forms'
import { contentReply, dataAction, memberService, operation } from '@/model/operation'

const pageFields = { GEN_SET_ID: text(), TYPE: text(), CONTENT: text() }

/** One published page. `CONTENT` is HTML. */
export const GeneralSettingsRec: Distinct<'GeneralSettings', typeof pageFields> = record(pageFields)

export const GetSettingsResponseRec = record({ ResponseCode: longInteger(), ResponseMessage: text(), ResponseData: GeneralSettingsRec })
export type GetSettingsResponseRec = Rec<typeof GetSettingsResponseRec>

const page = { Response: GetSettingsResponseRec }

export const GetAbout = dataAction('Settings/About', 'GetAbout', page)
export const GetPrivacyPolicy = dataAction('Settings/PrivacyPolicy', 'GetPrivacyPolicy', page)
export const GetTerms = dataAction('Settings/TermsAndConditions', 'GetTerms', page, { AgreementType: text() })

/** All published pages at once. No screen asks for this today. */
export const GetAllSettingsResponseRec = contentReply(GeneralSettingsRec, longInteger())

// ---- Frequently asked questions

/** `FAQ_CONTENT` is HTML. */
export const FAQsRec = record({ FAQ_ID: text(), FAQ_TITLE: text(), FAQ_CONTENT: text(), FAQ_ORDER: longInteger(), STATUS: text() })

export const AllFaqs2Rec = record({ ...contentReply(FAQsRec, longInteger()).fields, DateTime: dateTime() })

export const GetFaqs = dataAction('Settings/FAQs', 'GetFaqs', { Response: AllFaqs2Rec })

// ---- Security preference: "1" security questions, "2" one-time password

export const SecurityPreferenceInfoRec = record({ Email: email(), SecPreference: text(), MessageCode: text(), MessageText: text() })

export const SecurityPreferenceUpdate = memberService(
  'SecurityPreferenceUpdate',
  'SecPrefRequest.dtd',
  'SECPREF',
  { email: text(), secpref: text() },
  { Response: SecurityPreferenceInfoRec },
)

// ---- Notifications: the codes of the wanted kinds in ascending order, as in "01;03"

export const NOTIFICATION_CODES = ['01', '02', '03', '04'] as const

export const NotificationCreateRec = record({ Email: email(), NotifDetails: text(), MessageCode: text(), MessageText: text() })
export const Text5Record = record({ Notifications: text() })
export const TextIntegerRecord = record({ Notifications: text(), UserID: integer() })

export const Func_UserNotifications = operation('Func_UserNotifications', { UserID: integer() }, Text5Record.fields)

export const NotificationCreateorUpdate = memberService(
  'NotificationCreateorUpdate',
  'NotifRequest.dtd',
  'NOTIF',
  { email: text(), notifdetails: text() },
  { Response: NotificationCreateRec },
)

/** Gives the list to the service that sends the notifications. */
export const Func_PnotifUser = operation('Func_PnotifUser', { Records: list(TextIntegerRecord) }, {})
