/** The one row of the content database that the app receives. The others are in `backend/schema/`. */
import { boolean, dateTime, longInteger, text } from './fields'
import { structure } from './forms'

export const RORUZE_CMS_COUPON_DELETED_VRec = structure('RORUZE_CMS_COUPON_DELETED_V', {
  COUPON_ID: longInteger(),
  TITLE: text(),
  COUPON_TYPE: text(),
  DATE_START: dateTime(),
  BARCODE: text(),
  DTI_PERMIT: text(),
  DESCRIPTION: text(),
  INSTRUCTIONS: text(),
  TERMS_CONDITION: text(),
  MECHANICS: text(),
  DATE_END: dateTime(),
  DISPLAY_BRANCH: text(),
  COUPON_MAINTYPE: text(),
  IS_DELETED: boolean(),
  BRAND_ID: longInteger(),
  HAS_TARGETTED: boolean(),
  BRAND_NAME: text(),
  DATE_START_SHOWING: dateTime(),
  DATE_END_SHOWING: dateTime(),
  PUBLISHED_DATE: dateTime(),
  DATE_UPDATED: dateTime(),
  DISPLAY_ON_PFY: boolean(),
  DISPLAY_ON_FEATURED: boolean(),
  URL: text(),
})
