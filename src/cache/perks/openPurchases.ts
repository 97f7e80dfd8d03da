import { OpenChange, SHOWN_FOR } from '@/core/openChanges'
import { boolean, date, dateTime, decimal, integer, type Rec, record, text } from '@/model/fields'
import { dayOf, now, secondsBetween } from '@/runtime/clock'
import { perksMember } from './member'

/** What was entered at the till for a redemption whose receipt has not been shown, or not long enough. */
export const OpenPurchaseRec = record({
  CARD_NUMBER: text(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  TRANSACTION_AMOUNT: decimal(),
  /** The merchant code's row, because the code itself is not kept. */
  codeId: text(),
  /** Only a flash deal is not made at once: it waits for the server's answer. */
  isMade: boolean(),
  /** By the server's clock, if it has answered. */
  time: dateTime(),
  /** By the phone's clock. */
  keptAt: dateTime(),
})
export type OpenPurchaseRec = Rec<typeof OpenPurchaseRec>

export const openPurchases = new OpenChange('perk', OpenPurchaseRec)

const HALF_A_DAY = 12 * 60 * 60

/**
 * The last redemption of a perk, if the member may still need its receipt. Half a day later, nobody is at the till any
 * more. On a new day the perk can be redeemed again, so yesterday's redemption is only of use for a moment.
 */
export async function openPurchase(PerkID: number) {
  const open = await openPurchases.get(PerkID, await perksMember())
  if (!open) return undefined
  return secondsBetween(open.keptAt, now()) < (dayOf(open.keptAt) === dayOf() ? HALF_A_DAY : SHOWN_FOR) ? open : undefined
}
