/** The content database: members, sessions, mailed links and security questions. */
import { dateTime, integer, mandatory, secret, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes the rows behind sign-in: device sessions, registered addresses, mailed links and
 * security questions. They are tied together by address or by the id of a mailed link, not by
 * nesting. Several flags and states are text or integers, so compare them with a value instead of
 * testing them as booleans.
 */
export const RORUZE_CMS_USER_SESSIONRec = structure('RORUZE_CMS_USER_SESSION', {
  DEVICE_ID: text(),
  EMAIL: text(),
  STATUS: text(),
  DATE_TIME: dateTime(),
  USER_SESS_ID: mandatory(text()),
})

export const VW_TAVO_API_LOGIN_SRCRec = structure('VW_TAVO_API_LOGIN_SRC', { EMAIL: mandatory(text()), STATUS: text() })

/** A mailed link, and how long it is valid. */
export const RORUZE_CMS_EMAIL_NOTIF_VALRec = structure('RORUZE_CMS_EMAIL_NOTIF_VAL', {
  EMAIL_NOTIF_ID: mandatory(integer()),
  TYPE: text(),
  EMAIL_ADD: text(),
  DATE_SENT: dateTime(),
  DATE_EXPIRY: dateTime(),
  IS_VALID: integer(),
  EXTERNAL_ID: text(),
})

/**
 * Carries no `DATE_EXPIRY`, so a validity check on this view has to go by `IS_VALID`; the dates
 * are in `RORUZE_CMS_EMAIL_NOTIF_VALRec`.
 */
export const RORUZE_CMS_LATEST_EMAIL_VRec = structure('RORUZE_CMS_LATEST_EMAIL_V', {
  EMAIL_NOTIF_ID: integer(),
  TYPE: text(),
  EMAIL_ADD: text(),
  IS_VALID: integer(),
})

export const RORUZE_CMS_SECURITY_QUESTIONSRec = structure('RORUZE_CMS_SECURITY_QUESTIONS', {
  SEQUE_ID: mandatory(text()),
  QUESTION: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: text(),
})

/**
 * `EMAIL_NOTIF_ID` has the same name and type as the key of the mailed link, but here it is not
 * mandatory. `ANSWER` is a secret, the other columns are not.
 */
export const RORUZE_CMS_SEC_QUESTION_TMPRec = structure('RORUZE_CMS_SEC_QUESTION_TMP', {
  EMAIL_NOTIF_ID: integer(),
  EMAIL_ADD: text(),
  QRANK: text(),
  QID: text(),
  ANSWER: secret(),
})

// ---- Only the server knows the columns of these

export const RORUZE_CMS_USERSRec = structure('RORUZE_CMS_USERS', {})
