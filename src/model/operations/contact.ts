import { ContactMailOptionsRec, ContactUsRec } from '@/model/content'
import { record } from '@/model/fields'
import { dataAction, dataSet } from '@/model/operation'

/** The contact data and the inquiry, for the contact page and for the inquiry about a journey's reward. */

export const ContactMailOptionsRecord = record({ ContactMailOptions: ContactMailOptionsRec })

const contactData = (place: string) => ({
  /** The topics of an inquiry, each with its mailbox. */
  GetContactMailOptions: dataSet(place, 'GetContactMailOptions', ContactMailOptionsRecord),
  GetContactUs: dataAction(place, 'GetContactUs', { Response: ContactUsRec }),
})

export const contactPageData = contactData('Settings/ContactUs')
export const rewardInquiryData = contactData('Journey/ContactUsJourney')

/** The template of `SendEmailCU_FG` for an inquiry. */
export const INQUIRY_TEMPLATE = 'CU'

export const MAX_ATTACHMENT_BYTES = 2_090_000

export const ATTACHMENT_TYPES = [
  'image/png',
  'image/jpg',
  'image/jpeg',
  'image/gif',
  'text/plain',
  'application/xls',
  'xlsx',
  'docx',
  'doc',
  // The media types that web views report for those four kinds of file.
  'application/vnd.ms-excel',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/msword',
]

/** Why a file cannot be attached, or the empty text. The app and the server apply the same rule. */
export function Checkfiletype({ type, size }: { readonly type: string; readonly size: number }): string {
  if (!ATTACHMENT_TYPES.includes(type)) return 'Please attach a picture (PNG, JPG or GIF), or a text, Word or Excel file.'
  return size > MAX_ATTACHMENT_BYTES ? 'This file is too large. Please attach a file of up to 2 MB.' : ''
}
