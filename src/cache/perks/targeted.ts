import { Func_GetLocConcatCardnums } from '@/core/cards'
import { GET_ALL_PERKS_INFO_TARGETTED } from '@/model/operations/catalogue'
import { pullRows } from '@/runtime/server'
import { sql } from '@/store/sql'
import { LocalPerks } from '@/store/tables'
import { Func_DeleteLocalPerksInfo, type PulledPerks } from './catalogue'

/** Pulls the perks that are targeted at the member's cards. Their type is 0, so the expiry does not remove them. */
export async function Func_GetPerksTargetted(LastSyncDate: string): Promise<PulledPerks> {
  const CardNumbers = await Func_GetLocConcatCardnums()
  return pullRows(GET_ALL_PERKS_INFO_TARGETTED, { CardNumbers }, LocalPerks, {
    from: {
      PERKS_IMAGE_ID: 'PERK_IMAGE_ID',
      MERCHANT_ID: null,
      STATUS: null,
      DATE_ADDED: null,
      MAX_REDEEM_COUNT: null,
      FLASHDEAL_IMAGE_ID: null,
    },
    set: { DATE_REDEEMED: LastSyncDate },
  })
}

/** The steps that remove targeted perks. The next member on this phone must not see them. */
export const Delete_LocalPerksHasTargets = () => Func_DeleteLocalPerksInfo(sql`${LocalPerks.IS_TARGETTED} = 1`)
