/** The content database: who gets which push notification. */
import { date, dateTime, integer, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes the rows that decide who is notified about expiry, promotion, renewal, demotion and
 * stamps, along with timer runs and the notifications themselves. Most of the member rows are tied
 * together by a mandatory `USERID`, while others go by card number alone. Some dates are real date
 * fields and others are text, so check the type before comparing two of them.
 */
export const RORUZE_CMS_PNOTIF_USERSRec = structure('RORUZE_CMS_PNOTIF_USERS', {
  CARD_NUMBER: text(),
  USERID: mandatory(integer()),
  CSN: text('0'),
  CARD_EXPIRY: date(),
})

/** A member's notification choices. */
export const RORUZE_CMS_PNOTIF_UNOTIFRec = structure('RORUZE_CMS_PNOTIF_UNOTIF', { USERID: mandatory(integer()), NOTIFICATIONS: text() })

/**
 * `CARD_NUMBER` is not mandatory, so a row may name a member and a date without saying which card
 * expires.
 */
export const RORUZE_CMS_PNOTIF_EXPIRYRec = structure('RORUZE_CMS_PNOTIF_EXPIRY', {
  USERID: mandatory(integer()),
  EXPIRY_DATE: date(),
  CARD_NUMBER: text(),
})

/** Members who moved up to the premium tier. */
export const RORUZE_CMS_PNOTIF_PROMOTEDRec = structure('RORUZE_CMS_PNOTIF_PROMOTED', { CSN: text('0'), USERID: mandatory(integer()) })

/**
 * `CLAIM_DATE` is text while `CONVERTED_DATE` is a date; the two cannot be compared until the
 * first is parsed.
 */
export const RORUZE_CMS_PNOTIF_RENEWALRec = structure('RORUZE_CMS_PNOTIF_RENEWAL', {
  CARD_NUMBER: text(),
  PRESTIGE_CARD_NUMBER: text(),
  USERID: mandatory(integer()),
  FLAG: text(),
  CLAIM_DATE: text(),
  CONVERTED_DATE: date(),
})

/**
 * Has the same six columns as the renewal row. Only the structure's name tells them apart, so code
 * that handles both must keep track of where a row came from.
 */
export const RORUZE_CMS_PNOTIF_DEMOTEDRec = structure('RORUZE_CMS_PNOTIF_DEMOTED', {
  CARD_NUMBER: text(),
  PRESTIGE_CARD_NUMBER: text(),
  USERID: mandatory(integer()),
  FLAG: text(),
  CLAIM_DATE: text(),
  CONVERTED_DATE: date(),
})

/** Renewals and demotions by card number, not by member. */
export const RORUZE_CMS_PNOTIF_RNW_DEMOTEDRec = structure('RORUZE_CMS_PNOTIF_RNW_DEMOTED', {
  TAVO_NO: text(),
  PRESTIGE_NO: text(),
  FLAG: text(),
  CREATE_DATE: text(),
  CLAIM_DATE: text(),
  CONVERTED_DATE: date(),
})

/**
 * `PROMO_ID` is text here but an integer in `RORUZE_CMS_STAMPS_PROMORec`, so promotion 7 is '7' on
 * this side. `NO_OF_STAMP` is an integer in both and can be compared directly.
 */
export const RORUZE_CMS_PNOTIF_PROMOSRec = structure('RORUZE_CMS_PNOTIF_PROMOS', {
  PNOTIF_PROMO_ID: mandatory(integer()),
  CARD_NUMBER: text(),
  NO_OF_STAMP: integer(),
  PARTIAL: text(),
  DATE_UPDATED: date(),
  DATE_ADDED: date(),
  STATUS: integer(),
  PROMO_ID: text(),
})

/** The runs of the server's timers. */
export const RORUZE_CMS_PNOTIF_TIMERec = structure('RORUZE_CMS_PNOTIF_TIME', {
  NUMBEROFRUNS: mandatory(integer()),
  STARTTIME: dateTime(),
  ENDTIME: dateTime(),
  TIMERNAME: text(),
  DESCRIPTION: text(),
})

/**
 * `DATE_ADDED` and `DATE_SENT` are separate and neither is mandatory, so a row can exist without a
 * sending time.
 */
export const RORUZE_CMS_NOTIFICATIONSRec = structure('RORUZE_CMS_NOTIFICATIONS', {
  NOTIFICATION_ID: mandatory(text()),
  TARGET_ID: text(),
  MESSAGE: text(),
  DATE_ADDED: dateTime(),
  DATE_SENT: dateTime(),
  STATUS: text(),
})

// ---- Only the server knows the columns of these

export const RORUZE_CMS_PNOTIF_CHECKPROMO_VRec = structure('RORUZE_CMS_PNOTIF_CHECKPROMO_V', {})
