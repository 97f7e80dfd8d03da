import type { Perk } from '@/cache/perks/details'
import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Insert_LocalPerksUserRedeemption, perksMember } from '@/cache/perks/member'
import { OpenPurchaseRec, openPurchase, openPurchases } from '@/cache/perks/openPurchases'
import { Func_GetServerDateTime, trueNow } from '@/core/time'
import { isOnline } from '@/device/network'
import type { Inputs } from '@/model/operation'
import { InsertRedeemedPerks } from '@/model/operations/perks'
import { SyncFunctions } from '@/model/state'
import { addSeconds, dayOf } from '@/runtime/clock'
import { handled, OFFLINE } from '@/runtime/errors'
import { type NotMade, sendChange } from '@/runtime/sendChange'
import type { Call } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { queueRedemption, sendNow } from '@/sync/redemptions'
import { TriggerOfflineDataSync } from '@/sync/runner'
import { ENDED, FLASH_DEAL_OFFLINE, NOT_STARTED } from './texts'

/** What the member has entered at the till. */
export type Purchase = Inputs<typeof InsertRedeemedPerks>

/** `undefined` if no answer comes soon. A phone with one bar of signal still says that it is online. */
async function serverTime(): Promise<string | undefined> {
  if (!isOnline()) return undefined
  const { Success, ServerDateTime } = await Func_GetServerDateTime(settings.tillTimeout)
  return Success ? ServerDateTime : undefined
}

/**
 * `open` is what the receipt shows or, for a flash deal that is not made, the try that still waits for the server's
 * answer. `SubStatus` tells why a deal is not available: 2 sold out, 3 ended.
 */
type Outcome =
  | { readonly outcome: 'made'; readonly open: OpenPurchaseRec }
  | (NotMade & { readonly SubStatus?: number; readonly open?: OpenPurchaseRec })

const REFUSED = 'This perk could not be redeemed. It may have ended, or you may have used it today already.'

/** A repeat of a redemption that was made is accepted and counts once, so a refusal is certain. */
const send = (call: Call, purchase: Purchase) =>
  sendChange(() => call(InsertRedeemedPerks, purchase, { timeout: settings.tillTimeout }), {
    refusal: ({ Response }) => (Response ? undefined : REFUSED),
  })

/** The server names a redemption by its own day. A request that may reach it after midnight would count a second time from the queue. */
const staysToday = (time: string) => dayOf(addSeconds(time, 60)) === dayOf(time)

/** Redeems a regular perk. It is queued first, so neither a lost answer nor a kill loses it or makes it count twice. */
export async function redeemPerk(call: Call, perk: Perk, purchase: Purchase, codeId: string): Promise<Outcome> {
  const answered = await serverTime()
  const time = answered ?? trueNow()
  if (perk.DATE_END < time) return { outcome: 'refused', reason: ENDED }
  if (perk.DATE_START > time) return { outcome: 'refused', reason: NOT_STARTED }
  const { PERKS_ID } = purchase
  const USER_ID = await perksMember()
  const redemption = { ...purchase, USER_ID, DATE_REDEEMED: time }
  const open = OpenPurchaseRec({ ...purchase, codeId, isMade: true, time })
  await queueRedemption(redemption, openPurchases.keeping(open, PERKS_ID, USER_ID))
  if (answered !== undefined && staysToday(answered)) {
    const sent = await sendNow(redemption, () => send(call, purchase))
    if (sent.outcome === 'refused') return sent
    if (sent.outcome === 'made') return { outcome: 'made', open }
  }
  if (isOnline()) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  return { outcome: 'made', open }
}

const isSame = (one: OpenPurchaseRec, purchase: Purchase, codeId: string) =>
  one.CARD_NUMBER === purchase.CARD_NUMBER && one.codeId === codeId && one.TRANSACTION_AMOUNT === purchase.TRANSACTION_AMOUNT

/**
 * Redeems a flash deal. It is never queued, because only the server knows whether one is left. After a try without an
 * answer that check is skipped, because that try may have taken the last one. Then the server accepts the same entries
 * again, and others only if it does not have that try.
 */
export async function redeemFlashDeal(call: Call, purchase: Purchase, codeId: string): Promise<Outcome> {
  const { PERKS_ID } = purchase
  const member = await perksMember()
  const earlier = await openPurchase(PERKS_ID)
  const time = await serverTime()
  const repeated = earlier && isSame(earlier, purchase, codeId) ? earlier : undefined
  if (time === undefined) {
    return repeated ? { outcome: 'unknown', reason: OFFLINE, open: repeated } : { outcome: 'refused', reason: FLASH_DEAL_OFFLINE }
  }
  if (repeated && dayOf(repeated.time) !== dayOf(time)) {
    // The server would count a repeat as a redemption of the new day.
    await openPurchases.end(PERKS_ID, member)
    return { outcome: 'refused', reason: 'It is past midnight, so we can no longer confirm this redemption. Please ask the staff.' }
  }
  if (!earlier) {
    const { Status, SubStatus, Message } = await Func_CheckingPerkSubStatus(PERKS_ID)
    if (!Status) return { outcome: 'refused', reason: Message, SubStatus }
  }
  const open = repeated ?? OpenPurchaseRec({ ...purchase, codeId, time, before: earlier ? [earlier] : [] })
  await openPurchases.keep(open, PERKS_ID, member)
  const sent = await send(call, purchase)
  if (sent.outcome === 'unknown') return { ...sent, open }
  if (sent.outcome === 'made') {
    // That holds also if the phone has no room to note it.
    await handled('Perks.NoteRedeemed', () => openPurchases.keep({ ...open, isMade: true }, PERKS_ID, member))
    await handled('Perks.MarkRedeemed', () => Insert_LocalPerksUserRedeemption(PERKS_ID, time))
    return { outcome: 'made', open }
  }
  // The server may have the earlier try, so that is what the member confirms next.
  const [before] = open.before.map(OpenPurchaseRec)
  await (before ? openPurchases.keep(before, PERKS_ID, member) : openPurchases.end(PERKS_ID, member))
  return { ...sent, open: before }
}
