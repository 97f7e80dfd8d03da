/** Structures of the content modules that no operation of the app sends or receives. */
import { text } from '@/model/fields'
import { named } from '@/model/forms'
import { contentReply } from '@/model/operation'
import { RORUZE_CMS_COUPON_MAIN_VRec, TAVO_API_CATEGORY_LISTRec } from './schema/coupons'
import { RORUZE_CMS_BRANCHESRec } from './schema/merchants'
import { RORUZE_CMS_PERKS_MERCHANTRec } from './schema/perks'

// ---- ZaREDA_VOZ_UZA

export const STRUCT_RORUZE_CMS_PERKS_MERCHANTRec = named('STRUCT_RORUZE_CMS_PERKS_MERCHANT', RORUZE_CMS_PERKS_MERCHANTRec)
export const GetAllCategoriesResponseRec = named('GetAllCategoriesResponse', contentReply(TAVO_API_CATEGORY_LISTRec, text()))

/** The app's own module has another structure of this name, in `content.ts`. */
export const GetAllBranchResponseRec = named('GetAllBranchResponse', contentReply(RORUZE_CMS_BRANCHESRec, text()))

// ---- RoRUZE_CMS

/** `ZaREDA_VOZ_UZA` has another structure of this name, which the coupon pull returns. */
export const GetAllCouponsInfoRec = named('GetAllCouponsInfo', contentReply(RORUZE_CMS_COUPON_MAIN_VRec))
