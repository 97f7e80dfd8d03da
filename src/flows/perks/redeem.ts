import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Insert_LocalPerksUserRedeemption, perksMember } from '@/cache/perks/member'
import { isOnline } from '@/device/network'
import type { Inputs } from '@/model/operation'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { InsertRedeemedPerks } from '@/model/operations/perks'
import { SyncFunctions } from '@/model/state'
import { now } from '@/runtime/clock'
import { handled, sendChange } from '@/runtime/errors'
import type { Call } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { queueRedemption } from '@/sync/redemptions'
import { TriggerOfflineDataSync } from '@/sync/runner'
import { FLASH_DEAL_OFFLINE } from './texts'

/** What the member has entered at the till. */
export type Purchase = Inputs<typeof InsertRedeemedPerks>

/** `accepted` is there if the server has said yes. `unconfirmed`: the server may or may not have recorded a flash deal. */
type Outcome =
  | { kind: 'redeemed'; accepted?: { DATE_REDEEMED: string; isQueued: false } }
  | { kind: 'unconfirmed' }
  | { kind: 'refused'; Message: string; SubStatus?: number }

const REFUSED = 'This perk could not be redeemed. It may have ended, or you may have used it today already.'

/** `undefined` if no answer comes soon. A phone with one bar of signal still says that it is online. */
const serverTime = async (call: Call) =>
  isOnline() ? (await sendChange(() => call(GetServerDateTime, {}, { timeout: settings.tillTimeout })))?.DateTime : undefined

/** Sends the redemption, and marks the perk on the phone once the server has accepted it. */
async function send(call: Call, purchase: Purchase, time: string): Promise<Outcome> {
  const answer = await sendChange(() => call(InsertRedeemedPerks, purchase, { timeout: settings.tillTimeout }))
  if (!answer) return { kind: 'unconfirmed' }
  if (!answer.Response) return { kind: 'refused', Message: REFUSED }
  // The server's yes holds, also when the phone is too full for the mark.
  await handled('PerksTransaction.MarkRedeemed', () => Insert_LocalPerksUserRedeemption(purchase.PERKS_ID, time))
  return { kind: 'redeemed', accepted: { DATE_REDEEMED: time, isQueued: false } }
}

/** Redeems a regular perk. Without the server's answer it is queued; the server counts it once even if it has it already. */
export async function redeemPerk(call: Call, purchase: Purchase): Promise<Outcome> {
  const USER_ID = await perksMember()
  const time = await serverTime(call)
  const outcome = time === undefined ? undefined : await send(call, purchase, time)
  if (outcome && outcome.kind !== 'unconfirmed') return outcome
  await queueRedemption({ ...purchase, USER_ID, DATE_REDEEMED: time ?? now() })
  if (isOnline()) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  return { kind: 'redeemed' }
}

/**
 * Redeems a flash deal. It is never queued, because only the server knows whether one is left. A repeat of an
 * unconfirmed try skips the check: that try may have taken the last one.
 */
export async function redeemFlashDeal(call: Call, purchase: Purchase, isRepeat: boolean): Promise<Outcome> {
  const time = await serverTime(call)
  if (time === undefined) return isRepeat ? { kind: 'unconfirmed' } : { kind: 'refused', Message: FLASH_DEAL_OFFLINE }
  if (!isRepeat) {
    const { Status, SubStatus, Message } = await Func_CheckingPerkSubStatus(purchase.PERKS_ID)
    if (!Status) return { kind: 'refused', Message, SubStatus }
  }
  return send(call, purchase, time)
}
