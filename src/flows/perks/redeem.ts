import type { Perk } from '@/cache/perks/details'
import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Insert_LocalPerksUserRedeemption, perksMember } from '@/cache/perks/member'
import { OpenChange } from '@/core/openChanges'
import { isOnline } from '@/device/network'
import { date, dateTime, decimal, integer, type Rec, record, text } from '@/model/fields'
import type { Inputs } from '@/model/operation'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { InsertRedeemedPerks } from '@/model/operations/perks'
import { SyncFunctions } from '@/model/state'
import { addSeconds, dayOf, now, secondsBetween } from '@/runtime/clock'
import { handled } from '@/runtime/errors'
import { type Sent, sendChange } from '@/runtime/sendChange'
import type { Call } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { queueRedemption, sendNow } from '@/sync/redemptions'
import { TriggerOfflineDataSync } from '@/sync/runner'
import { ENDED, FLASH_DEAL_OFFLINE, NOT_STARTED } from './texts'

/** What the member has entered at the till. */
export type Purchase = Inputs<typeof InsertRedeemedPerks>

/**
 * A redemption whose receipt has not been shown. The perk's mark in `LocalPerksUserRedemptions` tells that it was made.
 * A flash deal without a mark has no answer yet: the member repeats it with the same values.
 */
export const OpenPurchaseRec = record({
  CARD_NUMBER: text(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  TRANSACTION_AMOUNT: decimal(),
  /** The merchant code's row, because the code itself is not kept. */
  codeId: text(),
  /** By the server's clock, if it has answered. */
  time: dateTime(),
  /** By the phone's clock. */
  keptAt: dateTime(),
})
export type OpenPurchaseRec = Rec<typeof OpenPurchaseRec>

const openPurchases = new OpenChange('perk', OpenPurchaseRec)

const HALF_A_DAY = 12 * 60 * 60

/** The last redemption of a perk, if its receipt has not been shown. Half a day later, nobody is at the till any more. */
export async function openPurchase(PerkID: number): Promise<OpenPurchaseRec | undefined> {
  const open = await openPurchases.get(PerkID)
  return open && secondsBetween(open.keptAt, now()) < HALF_A_DAY ? open : undefined
}

export const endPurchase = (PerkID: number) => openPurchases.end(PerkID)

/** `undefined` if no answer comes soon. A phone with one bar of signal still says that it is online. */
async function serverTime(call: Call): Promise<string | undefined> {
  const ask = async () => (isOnline() ? (await call(GetServerDateTime, {}, { timeout: settings.tillTimeout })).DateTime : undefined)
  return handled('Perks.GetServerDateTime', ask)
}

/** `SubStatus` tells why a flash deal is not available: 2 sold out, 3 ended. */
type Outcome = Sent<unknown> & { readonly SubStatus?: number }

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
  const answered = await serverTime(call)
  const time = answered ?? now()
  if (perk.DATE_END < time) return { outcome: 'refused', reason: ENDED }
  if (perk.DATE_START > time) return { outcome: 'refused', reason: NOT_STARTED }
  const redemption = { ...purchase, USER_ID: await perksMember(), DATE_REDEEMED: time }
  await queueRedemption(redemption, openPurchases.keeping({ ...purchase, codeId, time, keptAt: now() }, purchase.PERKS_ID))
  if (answered !== undefined && staysToday(answered)) {
    const sent = await sendNow(redemption, () => send(call, purchase))
    if (sent.outcome === 'refused') await endPurchase(purchase.PERKS_ID)
    if (sent.outcome !== 'unknown') return sent
  }
  if (isOnline()) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  return { outcome: 'made' }
}

/**
 * Redeems a flash deal. It is never queued, because only the server knows whether one is left. A repeat of a try without
 * an answer skips the check: that try may have taken the last one.
 */
export async function redeemFlashDeal(call: Call, purchase: Purchase, codeId: string): Promise<Outcome> {
  const { PERKS_ID } = purchase
  const open = await openPurchase(PERKS_ID)
  const time = await serverTime(call)
  if (time === undefined) return open ? { outcome: 'unknown' } : { outcome: 'refused', reason: FLASH_DEAL_OFFLINE }
  if (!open) {
    const { Status, SubStatus, Message } = await Func_CheckingPerkSubStatus(PERKS_ID)
    if (!Status) return { outcome: 'refused', reason: Message, SubStatus }
    await openPurchases.keep({ ...purchase, codeId, time, keptAt: now() }, PERKS_ID)
  } else if (dayOf(open.time) !== dayOf(time)) {
    // The server would count a repeat as a redemption of the new day.
    await endPurchase(PERKS_ID)
    return { outcome: 'refused', reason: 'It is past midnight, so we can no longer confirm this redemption. Please ask the staff.' }
  }
  const sent = await send(call, purchase)
  if (sent.outcome === 'made') await handled('Perks.MarkRedeemed', () => Insert_LocalPerksUserRedeemption(PERKS_ID, time))
  if (sent.outcome === 'refused') await endPurchase(PERKS_ID)
  return sent
}
