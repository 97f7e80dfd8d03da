import { boolean, date, decimal, integer, list, secret, text } from '@/model/fields'
import { operation } from '@/model/operation'
import { ConsolidatePerksRec } from '@/model/perks'

/** The mall branch nearest to a position, and its perks. The code is empty if the position cannot be read. */
export const GET_ALL_PERKS_NEAR_MALL_BRANCH_ID = operation(
  'GET_ALL_PERKS_NEAR_MALL_BRANCH_ID',
  { TextLatitude: text(), TextLongtitude: text(), IsPrestige: boolean() },
  { NearBranchCode: text(), NearPerksIds: list(ConsolidatePerksRec) },
)

/** Redeems a perk now. False is a refusal. Sent again on the same day, it is answered True and counted once. */
export const InsertRedeemedPerks = operation(
  'InsertRedeemedPerks',
  {
    PERKS_ID: integer(),
    MERCHANT_CODE: secret(),
    TRANSACTION_AMOUNT: decimal(),
    CARD_NUMBER: secret(),
    CARD_STATUS: integer(),
    CARD_EXPIRATION: date(),
  },
  { Response: boolean() },
)

interface Purchase {
  readonly PERKS_ID: number
  readonly MERCHANT_CODE: string
  readonly TRANSACTION_AMOUNT: number
  readonly CARD_NUMBER: string
}

/**
 * Identifies a redemption, and starts with its day. Phone and server form the same id, so a redemption counts once
 * even if it is sent directly and then again from the queue.
 */
export const redemptionId = (day: string, { CARD_NUMBER, PERKS_ID, MERCHANT_CODE, TRANSACTION_AMOUNT }: Purchase) =>
  [day, CARD_NUMBER, PERKS_ID, MERCHANT_CODE, TRANSACTION_AMOUNT].join('|')

/** The errors with which the server refuses a redemption for good. After any other error, a later try may work. */
export const FINAL_REFUSALS = ['UnknownPerk', 'UnknownCard', 'InactiveCard', 'PremiumOnly', 'WrongCode', 'WrongAmount', 'DealOver']
