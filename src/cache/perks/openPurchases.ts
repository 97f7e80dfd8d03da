import { OpenChange, SHOWN_FOR } from '@/core/openChanges'
import { hasPassed, trueNow } from '@/core/time'
import { boolean, date, dateTime, decimal, integer, list, type Rec, record, text } from '@/model/fields'
import { dayOf } from '@/runtime/clock'
import { perksMember } from './member'

const purchase = {
  CARD_NUMBER: text(),
  CARD_STATUS: integer(),
  CARD_EXPIRATION: date(),
  TRANSACTION_AMOUNT: decimal(),
  /** The merchant code's row, because the code itself is not kept. */
  codeId: text(),
  /** Only a flash deal is not made at once: it waits for the server's answer. */
  isMade: boolean(),
  time: dateTime(),
}

/**
 * What was entered at the till for a redemption whose receipt has not been shown, or not long enough. `before` holds an
 * earlier try with other entries that has had no answer either. The server has at most one of the two.
 */
export const OpenPurchaseRec = record({ ...purchase, before: list(record(purchase)) })
export type OpenPurchaseRec = Rec<typeof OpenPurchaseRec>

export const openPurchases = new OpenChange('perk', OpenPurchaseRec)

const HALF_A_DAY = 12 * 60 * 60

/**
 * The last redemption of a perk, if the member may still need its receipt. Half a day later, nobody is at the till any
 * more. On a new day the perk can be redeemed again, so yesterday's redemption is only of use for a moment.
 */
export async function openPurchase(PerkID: number) {
  const open = await openPurchases.get(PerkID, await perksMember())
  const isToday = open && dayOf(open.time) === dayOf(trueNow())
  return open && hasPassed(open.time, isToday ? HALF_A_DAY : SHOWN_FOR) ? undefined : open
}
