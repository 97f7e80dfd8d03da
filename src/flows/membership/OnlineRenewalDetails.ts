import { cardDate } from '@/core/cardFormat'
import { memberCards, UpdateLocalUserCardStorage } from '@/core/cards'
import { loginEmail } from '@/core/loginEmail'
import { GetExpiredForThreeYrs, GetNearlyExpiring } from '@/core/renewal'
import { boolean, NULL_DATE, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { dayOf, showMonthAndYear } from '@/runtime/clock'
import { Block } from '@/runtime/part'
import { isBlocked, lastMonth } from '@/ui/cards/card'

const monthNumber = (date: string) => Number(date.slice(0, 4)) * 12 + Number(date.slice(5, 7))

/** Calendar months until the card expires. Negative for a card that expired in an earlier month. */
const monthsLeft = ({ CardExpiry }: LocalUserCardsRec) => monthNumber(cardDate(CardExpiry)) - monthNumber(dayOf())

/**
 * Lists the cards that have expired or will soon. Blocked ones cannot be renewed. The event gives name, number, false,
 * expiry and points balance.
 */
export class OnlineRenewalDetails extends Block(
  'Common',
  'OnlineRenewalDetails',
  {},
  { CardDetails2Event: [text(), text(), boolean(), text(), text()] },
) {
  /** How many months before its expiry a card can be renewed. */
  NearlyExpiry = 0
  /** How many years after its expiry a card can still be renewed. */
  ExpiredForThreeYrs = 0

  GetUserCardsByCurrentUserId = this.query(async limit => {
    const months = await GetNearlyExpiring()
    const years = await GetExpiredForThreeYrs()
    // Otherwise a card that was paid a moment ago would be offered again.
    await UpdateLocalUserCardStorage(await loginEmail())
    this.NearlyExpiry = months
    this.ExpiredForThreeYrs = years
    return (await memberCards()).filter(card => monthsLeft(card) <= months && !isBlocked(card)).slice(0, limit)
  })

  isTooOld(card: LocalUserCardsRec) {
    return cardDate(card.CardExpiry) !== NULL_DATE && -monthsLeft(card) > this.ExpiredForThreeYrs * 12
  }

  /** An expired card shows "Expired" in place of its date, so the date or the reason against a renewal stands below. */
  noteOf(card: LocalUserCardsRec): string | undefined {
    if (this.isTooOld(card)) return `This card expired more than ${this.ExpiredForThreeYrs} years ago and cannot be renewed.`
    return card.CardStatus === '2' ? `Valid thru ${lastMonth(card)}` : undefined
  }

  OnClick({ NameOnCard, CardNumber, CardExpiry, Balance }: LocalUserCardsRec) {
    return this.CardDetails2Event(NameOnCard, CardNumber, false, showMonthAndYear(cardDate(CardExpiry)), Balance)
  }
}
