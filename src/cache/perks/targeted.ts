import { Func_GetLocConcatCardnums } from '../../core/cards'
import { GET_ALL_PERKS_INFO_TARGETTED } from '../../model/operations/catalogue'
import { pullRows } from '../../runtime/server'
import { sql } from '../../store/sql'
import { LocalPerks } from '../../store/tables'
import { Func_DeleteLocalPerksInfo, type PulledPerks } from './catalogue'

/** The perks meant for the member's cards. They are neither perks nor flash deals by type, so no expiry removes them. */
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

/** The next member on this phone must not see them; to be run by `inOneStep`. */
export const Delete_LocalPerksHasTargets = () => Func_DeleteLocalPerksInfo(sql`${LocalPerks.IS_TARGETTED} = 1`)
