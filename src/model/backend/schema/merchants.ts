/** The content database: merchants, branches, companies, code tables, pictures and logs. */
import { binaryData, boolean, dateTime, integer, longInteger, mandatory, text } from '@/model/fields'
import { structure } from '@/model/forms'

/**
 * Describes the master data of the content database: merchants, branches, brands, companies, code
 * tables, pictures and logs. Every structure begins with its mandatory key, but the keys are text
 * in some and numbers in others. Relations between rows are plain id or code columns; no structure
 * contains another. Where `IS_DELETED` and `STATUS` both occur they are separate booleans, so a
 * row can be undeleted and still have a false status.
 */
export const RORUZE_CMS_MERCHANTRec = structure('RORUZE_CMS_MERCHANT', {
  ID: mandatory(text()),
  MERCHANT_ID: text(),
  NAME: text(),
  DESCRIPTION: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/** A merchant's code at one branch. */
export const RORUZE_CMS_MERCHANT_CODESRec = structure('RORUZE_CMS_MERCHANT_CODES', {
  ID: mandatory(text()),
  MERCHANT_ID: text(),
  BRANCH_CODE: text(),
  MERCHANT_CODE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/**
 * The coordinates are text and must be parsed before a distance is worked out. `LONGTITUDE` is the
 * spelling of the field name, so a lookup under the usual spelling finds nothing.
 */
export const RORUZE_CMS_MALL_BRANCHESRec = structure('RORUZE_CMS_MALL_BRANCHES', {
  ID: mandatory(text()),
  BRANCH_CODE: text(),
  NAME: text(),
  LOCATION: text(),
  CITY: text(),
  PROVINCE: text(),
  LATITUDE: text(),
  LONGTITUDE: text(),
  IS_DELETED: boolean(),
  STATUS: boolean(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/**
 * Also the row type of `GetAllBranchResponseRec`, so a changed column changes that reply. Unlike a
 * mall branch, it has a numeric key and no `IS_DELETED` column.
 */
export const RORUZE_CMS_BRANCHESRec = structure('RORUZE_CMS_BRANCHES', {
  BRANCH_ID: mandatory(longInteger()),
  BRANCH_NAME: mandatory(text()),
  LOCATION: text(),
  CITY: text(),
  PROVINCE: text(),
  LATITUDE: text(),
  LONGTITUDE: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: boolean(),
})

/**
 * The creation date is `DATE_CREATED` here, not `DATE_ADDED`, and there is no `STATUS`, so code
 * shared with the merchant rows has to allow for both.
 */
export const RORUZE_CMS_BRANDSRec = structure('RORUZE_CMS_BRANDS', {
  BRAND_ID: mandatory(text()),
  NAME: text(),
  DESCRIPTION: text(),
  IS_DELETED: boolean(),
  DATE_CREATED: dateTime(),
  DATE_UPDATED: dateTime(),
  EXTERNAL_ID: text(),
})

/**
 * `STATUS` is an integer here, a boolean in the corporate row below and a text in `CompanyRec`, so
 * a status test cannot be copied between them.
 */
export const RORUZE_CMS_COMPANIESRec = structure('RORUZE_CMS_COMPANIES', {
  COMPANY_ID: mandatory(longInteger()),
  COMPANY_NAME: mandatory(text()),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: integer(),
})

/**
 * The ids are integers, while `CorporateRec` has long integers. A value from here fits there, but
 * one taken the other way may be too large.
 */
export const RORUZE_CMS_DOV_CORPORATERec = structure('RORUZE_CMS_DOV_CORPORATE', {
  DOV_CORPORATE_ID: mandatory(integer()),
  CORPORATE_NAME: mandatory(text()),
  COMPANY_TYPE_ID: mandatory(integer()),
  DATE_ADDED: dateTime(),
  STATUS: boolean(),
})

/** Types of payment. */
export const RORUZE_CMS_PAYM_TENDER_TYPESRec = structure('RORUZE_CMS_PAYM_TENDER_TYPES', { PTT_ID: mandatory(text()), DESCRIPTION: text() })

export const RORUZE_CMS_EARN_LIMIT_TYPESRec = structure('RORUZE_CMS_EARN_LIMIT_TYPES', { ELT_ID: mandatory(text()), DESCRIPTION: text() })

/**
 * The key is plainly `ID`, where the two code tables above put a prefix before it.
 */
export const RORUZE_CMS_INCENTIVE_TYPERec = structure('RORUZE_CMS_INCENTIVE_TYPE', { ID: mandatory(text()), DESCRIPTION: text() })

/**
 * The picture itself is a column of the row, so a query for titles or labels alone does better to
 * leave `IMAGE_BINARY` out.
 */
export const RORUZE_CMS_IMAGESRec = structure('RORUZE_CMS_IMAGES', {
  IMAGE_ID: mandatory(text()),
  IMAGE_BINARY: binaryData(),
  CATEGORY: text(),
  DATE_ADDED: dateTime(),
  STATUS: text(),
  IMAGE_FILENAME: text(),
  IMAGE_TYPE: text(),
  TITLE: text(),
  LABEL: text(),
})

export const RORUZE_CMS_LOGSRec = structure('RORUZE_CMS_LOGS', {
  LOG_ID: mandatory(text()),
  MSG_CODE: text(),
  MSG_DESCRIPTION: text(),
  REQUEST: text(),
  RESPONSE: text(),
  LOG_DATE: dateTime(),
  FUNCTION_USED: text(),
})
