/** The settings and the published pages. */

import type { Rec } from '@/model/fields'
import { longInteger, record, text } from '@/model/fields'
import { dataAction } from '@/model/operation'

/** One published page. `CONTENT` is HTML. */
export const GeneralSettingsRec = record({ GEN_SET_ID: text(), TYPE: text(), CONTENT: text() })

export const GetSettingsResponseRec = record({ ResponseCode: longInteger(), ResponseMessage: text(), ResponseData: GeneralSettingsRec })
export type GetSettingsResponseRec = Rec<typeof GetSettingsResponseRec>

const page = { Response: GetSettingsResponseRec }

export const GetAbout = dataAction('Settings/About', 'GetAbout', page)
export const GetPrivacyPolicy = dataAction('Settings/PrivacyPolicy', 'GetPrivacyPolicy', page)
export const GetTerms = dataAction('Settings/TermsAndConditions', 'GetTerms', page, { AgreementType: text() })
