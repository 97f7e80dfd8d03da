/** Requests and replies of the content service: categories, stores, branches, and the SMS flag of a promotion. */
import { integer, list, longInteger, text } from '@/model/fields'
import { structure } from '@/model/forms'

/** A request, despite its name. */
export const GetAllCouponCategoriesRec = structure('GetAllCouponCategories', { Token: text() })

export const CouponCategoryRec = structure('CouponCategory', { CATEGORY_ID: integer(), DESCRIPTION: text() })

export const GetAllCouponCategoriesResponseRec = structure('GetAllCouponCategoriesResponse', {
  ResponseCode: text(),
  ResponseMessage: text(),
  ResponseData: list(CouponCategoryRec),
})

export const GetStoresByBranchIDsRequestRec = structure('GetStoresByBranchIDsRequest', { BranchIDs: text() })

export const StoreRec = structure('Store', {
  STORE_ID: text(),
  STORE_NAME: text(),
  BRANCH_ID: text(),
  COMPANY_ID: text(),
  LATITUDE: text(),
  LONGTITUDE: text(),
  STATUS: text(),
})

export const GetStoresByBranchIDsResponseRec = structure('GetStoresByBranchIDsResponse', {
  ResponseCode: longInteger(),
  ResponseMessage: text(),
  ResponseData: list(StoreRec),
})

/** A request, despite its name. */
export const AllBranchRec = structure('AllBranch', { Token: text(), TargetId: longInteger() })

export const GetPromoCategoryListRequestRec = structure('GetPromoCategoryListRequest', { Token: text() })

export const GetPromoSMSFlagRequestRec = structure('GetPromoSMSFlagRequest', {
  CardNumber: text(),
  PromoId: text(),
  Token: text(),
  Email: text(),
  Mobile: text(),
})

/** It carries no value for the flag. */
export const UpdatePromoSMSFlagRequestRec = structure('UpdatePromoSMSFlagRequest', {
  CardNumber: text(),
  PromoId: text(),
  Token: text(),
  Email: text(),
  Mobile: text(),
})

export const PromoSMSFlagRec = structure('PromoSMSFlag', { Flag: longInteger() })

export const GetPromoSMSFlagResponseRec = structure('GetPromoSMSFlagResponse', {
  ResponseCode: text(),
  ResponseMessage: text(),
  ResponseData: PromoSMSFlagRec,
})

export const UpdatePromoSMSFlagResponseRec = structure('UpdatePromoSMSFlagResponse', {
  ResponseCode: text(),
  ResponseMessage: text(),
  ResponseData: PromoSMSFlagRec,
})
