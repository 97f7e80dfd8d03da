/** Reads that return a table's rows with their number. */

import type { LocalCouponsRec, LocalPerksRec } from '@/model/local'
import {
  PerksPropertiesRec,
  PropertiesCouponCategoriesRec,
  PropertiesCouponRec,
  PropertiesMallBranchesRec,
  PropertiesPerksMerchantCodesRec,
} from '@/spare/records/results'
import { LocalCouponCategories, LocalCoupons, LocalMallBranches, LocalPerks, LocalPerksMerchantCodes } from '@/store/tables'

const counted = <T>(List: readonly T[]) => ({ List, Length: List.length, IsEmpty: List.length === 0 })

const coupons = async (where: Partial<LocalCouponsRec>) => PropertiesCouponRec(counted(await LocalCoupons.rows({ where })))

export const Func_GetLocalCouponsProperties = async () => PropertiesCouponRec(counted(await LocalCoupons.rows({ order: 'COUPON_TYPE' })))
export const Func_GetHasTargetsLocalCoupons = () => coupons({ HAS_TARGETTED: true })
export const Func_GetDeletedCouponsProperties = () => coupons({ IS_DELETED: true })

export const Func_GetLocalCouponCategoriesProperties = async () =>
  PropertiesCouponCategoriesRec(counted(await LocalCouponCategories.rows({ order: 'DESCRIPTION' })))

export const Func_GetLocalMallBranchesProperties = async () =>
  PropertiesMallBranchesRec(counted(await LocalMallBranches.rows({ order: 'NAME' })))

export const Func_GetLocalPerksMerchantCodeProperties = async () =>
  PropertiesPerksMerchantCodesRec(counted(await LocalPerksMerchantCodes.rows({ order: 'PERKS_ID' })))

async function perks(where: Partial<LocalPerksRec>) {
  const { List, Length, IsEmpty } = counted(await LocalPerks.rows({ where, order: 'HEADLINE' }))
  return PerksPropertiesRec({ Perks: List, PerksLength: Length, PerksIsEmpty: IsEmpty })
}

export const Func_GetLocalPerksProperties = () => perks({})
export const Func_GetTargettedPerksProperties = () => perks({ IS_TARGETTED: true })

export async function Func_GetDeletedPerksProperties() {
  const { Perks, PerksLength, PerksIsEmpty } = await perks({ IS_DELETED: true })
  return PerksPropertiesRec({ DeletedPerks: Perks, DeletedPerksLength: PerksLength, DeletedPerkssIsEmpty: PerksIsEmpty })
}
