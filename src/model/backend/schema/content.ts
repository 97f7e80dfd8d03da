/** The content database: settings and FAQs. */
import { dateTime, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes the rows of general settings and FAQs, two structures that do not refer to each other.
 */
export const RORUZE_CMS_GENERAL_SETTINGSRec = structure('RORUZE_CMS_GENERAL_SETTINGS', {
  GEN_SET_ID: mandatory(text()),
  TYPE: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: text(),
  CONTENT: text(),
})

/**
 * `FAQ_ORDER` is text, so sorting it as it stands puts '10' before '9'.
 */
export const RORUZE_CMS_FAQSRec = structure('RORUZE_CMS_FAQS', {
  FAQ_ID: mandatory(longInteger()),
  FAQ_TITLE: text(),
  FAQ_CONTENT: text(),
  FAQ_ORDER: mandatory(text()),
  STATUS: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
})
