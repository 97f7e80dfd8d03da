import { GetPerkSubStatus } from '../../model/operations/catalogue'
import { handled } from '../../runtime/errors'
import { callServer } from '../../runtime/server'
import { inOneStep, sql } from '../../store/sql'
import { LocalFlashDealFlag, LocalPerks } from '../../store/tables'
import { Func_DeleteLocalPerksInfo } from './catalogue'
import { today } from './member'

/** Lets the home screen show its flash deal once more. */
export async function Func_ResetFlashDealFlag(): Promise<void> {
  await LocalFlashDealFlag.Create({ Flag: true })
}

/** A deal that has ended stays in sight for the rest of its last day. */
export const Func_DeleteInactiveFlashDeals = async () =>
  inOneStep(...Func_DeleteLocalPerksInfo(sql`${LocalPerks.PERKS_TYPE} = 2 AND ${LocalPerks.DATE_END} < ${await today()}`))

const REFUSALS: { [SubStatus: number]: string } = { 2: 'Perks already sold!', 3: 'This perk is already expired.' }

/** Whether a flash deal can still be redeemed. Where the server cannot be asked, it counts as one that can: the server has the last word. */
export const Func_CheckingPerkSubStatus = (PerkID: number) =>
  handled(
    'Perks.Func_CheckingPerkSubStatus',
    async () => {
      const { Status, SubStatus } = (await callServer(GetPerkSubStatus, { PerksID: String(PerkID) })).Response
      const Message = Status ? undefined : REFUSALS[SubStatus]
      return Message ? { Message, Status, SubStatus } : { Message: '', Status: true, SubStatus: 0 }
    },
    () => ({ Message: '', Status: true, SubStatus: 0 }),
  )
