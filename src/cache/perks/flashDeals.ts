import { Func_GetServerDateTime } from '@/core/time'
import { GetPerkSubStatus } from '@/model/operations/catalogue'
import { dayOf } from '@/runtime/clock'
import { handled } from '@/runtime/errors'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { sql, transaction } from '@/store/sql'
import { LocalFlashDealFlag, LocalPerks } from '@/store/tables'
import { Func_DeleteLocalPerksInfo } from './catalogue'

/** Lets the home screen show its flash deal once more. */
export async function Func_ResetFlashDealFlag(): Promise<void> {
  // A write is slow at the start, and would delay the first screen's reads.
  if ((await LocalFlashDealFlag.count({ Flag: true })) === 0) await LocalFlashDealFlag.Create({ Flag: true })
}

/** Removes flash deals after their last day. The phone's clock may be wrong, so nothing is removed without the server's. */
export async function Func_DeleteInactiveFlashDeals(): Promise<void> {
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  if (!Success) return
  await transaction(...Func_DeleteLocalPerksInfo(sql`${LocalPerks.PERKS_TYPE} = 2 AND ${LocalPerks.DATE_END} < ${dayOf(ServerDateTime)}`))
}

const REFUSALS: { [SubStatus: number]: string } = { 2: 'Perks already sold!', 3: 'This perk is already expired.' }

/** Whether a flash deal can still be redeemed. If the server cannot be reached, the answer is yes; it checks again at redemption. */
export const Func_CheckingPerkSubStatus = (PerkID: number) =>
  handled(
    'Perks.Func_CheckingPerkSubStatus',
    async () => {
      const { Status, SubStatus } = (await callServer(GetPerkSubStatus, { PerksID: String(PerkID) }, { timeout: settings.tillTimeout }))
        .Response
      const Message = Status ? undefined : REFUSALS[SubStatus]
      return Message ? { Message, Status, SubStatus } : { Message: '', Status: true, SubStatus: 0 }
    },
    () => ({ Message: '', Status: true, SubStatus: 0 }),
  )
