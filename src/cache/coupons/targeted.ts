import { Func_GetLocConcatCardnums } from '../../core/cards'
import { GET_TARGETTED_COUPON_INFO } from '../../model/operations/catalogue'
import { pullRows } from '../../runtime/server'
import { sql } from '../../store/sql'
import { LocalCoupons } from '../../store/tables'
import { Func_DeleteLocalCouponInfo, type PulledCoupons } from './catalogue'

/**
 * What has changed since a time among the coupons meant for the member's cards. Without brand and flags, they are
 * in no brand's list and in no pick of the home screen.
 */
export async function Func_GetTargettedCoupons(LastSyncDate: string): Promise<PulledCoupons> {
  const InputParam = { Cardnumbers: await Func_GetLocConcatCardnums(), LastSyncDate, MaxRecords: 0 }
  const from = { CATEGORY: 'CATEGORY_ID', BRAND_ID: null, DISPLAY_ON_PFY: null, DISPLAY_ON_FEATURED: null } as const
  return pullRows(GET_TARGETTED_COUPON_INFO, { InputParam }, LocalCoupons, { from })
}

/** The next member on this phone must not see them; to be run by `inOneStep`. */
export const Func_Delete_LocalHasTargets = () => Func_DeleteLocalCouponInfo(sql`${LocalCoupons.HAS_TARGETTED} = 1`)
