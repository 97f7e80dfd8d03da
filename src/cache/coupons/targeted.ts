import { Func_GetLocConcatCardnums } from '@/core/cards'
import { GET_TARGETTED_COUPON_INFO } from '@/model/operations/catalogue'
import { pullRows } from '@/runtime/server'
import { sql } from '@/store/sql'
import { LocalCoupons } from '@/store/tables'
import { Func_DeleteLocalCouponInfo, type PulledCoupons } from './catalogue'

/**
 * Pulls the changed coupons that are targeted at the member's cards. They are stored without brand and Home flags, so
 * they appear in no brand filter and no pick.
 */
export async function Func_GetTargettedCoupons(LastSyncDate: string): Promise<PulledCoupons> {
  const InputParam = { Cardnumbers: await Func_GetLocConcatCardnums(), LastSyncDate, MaxRecords: 0 }
  const from = { CATEGORY: 'CATEGORY_ID', BRAND_ID: null, DISPLAY_ON_PFY: null, DISPLAY_ON_FEATURED: null } as const
  return pullRows(GET_TARGETTED_COUPON_INFO, { InputParam }, LocalCoupons, { from })
}

/** The steps that remove targeted coupons. The next member on this phone must not see them. */
export const Func_Delete_LocalHasTargets = () => Func_DeleteLocalCouponInfo(sql`${LocalCoupons.HAS_TARGETTED} = 1`)
