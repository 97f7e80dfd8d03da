/** The content database: cards and accounts. */
import { dateTime, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes rows about expired and promoted cards, number ranges, card status and registered
 * addresses. The structures are independent of each other, and card numbers are text throughout,
 * which keeps leading zeros. In the expired-card row, `EXPIRY_DATE` is a mandatory date and time,
 * while `EXPIRY` is a separate text given '0'.
 */
export const RORUZE_CMS_EXPIRED_CARDSRec = structure('RORUZE_CMS_EXPIRED_CARDS', {
  REGISTERED_CARD: mandatory(text()),
  EMAIL_ID: mandatory(text()),
  ACCOUNT_STATUS: mandatory(text()),
  LAST_UPDATE_DATE: mandatory(dateTime()),
  FIRST_NAME: mandatory(text()),
  MI: text(),
  LAST_NAME: mandatory(text()),
  EXPIRY_DATE: mandatory(dateTime()),
  UPDATE_FLAG: mandatory(text()),
  NAME_ON_CARD: text(),
  EXPIRY: text('0'),
})

/**
 * No column is mandatory, so code that reads a row cannot rely on either account number being
 * filled.
 */
export const RORUZE_CMS_PROMOTED_CARDSRec = structure('RORUZE_CMS_PROMOTED_CARDS', {
  LOYALTY_ACCOUNT_NO: text(),
  PRESTIGE_ACCOUNT_NO: text(),
  CSN: text(),
  STATUS: text(),
  REGISTRATION_DATE: dateTime(),
})

/** Ranges of card numbers. */
export const VW_TAVO_API_BIN_RANGERec = structure('VW_TAVO_API_BIN_RANGE', {
  BIN_RANGE: mandatory(text()),
  DESCRIPTION: mandatory(text()),
  STATUS: text(),
})

export const VW_TAVO_API_GET_CARDSTATUSRec = structure('VW_TAVO_API_GET_CARDSTATUS', {
  CARD_NO: mandatory(text()),
  ACTIVITY_CODE: text(),
  NAME_ON_CARD_1: mandatory(text()),
})

/**
 * `EMAIL_ID` and `EMAIL` are two columns, and only `EMAIL` is mandatory.
 */
export const VW_TAVO_API_GET_EMAILREGCARDRec = structure('VW_TAVO_API_GET_EMAILREGCARD', {
  EMAIL_ID: text(),
  EMAIL: mandatory(text()),
  STATUS: text(),
  REGISTERED_CARD: mandatory(text()),
})
