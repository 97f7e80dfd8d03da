/** Rows of the backend's tables that appear in replies. */
import { boolean, dateTime, integer, longInteger, type Rec, record, text } from './fields'

export const RORUZE_CMS_BRANCHESRec = record({
  BRANCH_ID: longInteger(),
  BRANCH_NAME: text(),
  LOCATION: text(),
  CITY: text(),
  PROVINCE: text(),
  LATITUDE: text(),
  LONGTITUDE: text(),
  DATE_ADDED: dateTime(),
  DATE_UPDATED: dateTime(),
  STATUS: boolean(),
})
export type RORUZE_CMS_BRANCHESRec = Rec<typeof RORUZE_CMS_BRANCHESRec>

export const TAVO_API_CATEGORY_LISTRec = record({ CATEGORY_ID: integer(), DESCRIPTION: text() })
export type TAVO_API_CATEGORY_LISTRec = Rec<typeof TAVO_API_CATEGORY_LISTRec>

export const RORUZE_CMS_COUPON_MAIN_VRec = record({ COUPON_ID: longInteger() })
export type RORUZE_CMS_COUPON_MAIN_VRec = Rec<typeof RORUZE_CMS_COUPON_MAIN_VRec>
