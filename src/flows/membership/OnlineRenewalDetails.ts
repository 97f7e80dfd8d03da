import { cardDate } from '@/core/cardFormat'
import { memberCards, refreshOutdatedCards } from '@/core/cards'
import { GetExpiredForThreeYrs, GetNearlyExpiring } from '@/core/renewal'
import { boolean, NULL_DATE, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { dayOf, showMonthAndYear } from '@/runtime/clock'
import { Block } from '@/runtime/part'
import { cardRemarks, lastMonth } from '@/ui/cards/card'

const monthNumber = (date: string) => Number(date.slice(0, 4)) * 12 + Number(date.slice(5, 7))

/** Calendar months until the card expires. Negative for a card that expired in an earlier month. */
const monthsLeft = ({ CardExpiry }: LocalUserCardsRec) => monthNumber(cardDate(CardExpiry)) - monthNumber(dayOf())

/** Lists the cards that have expired or will soon. The event gives name, number, false, expiry, points balance and status. */
export class OnlineRenewalDetails extends Block(
  'Common',
  'OnlineRenewalDetails',
  {},
  { CardDetails2Event: [text(), text(), boolean(), text(), text(), text()] },
) {
  /** How many months before its expiry a card can be renewed. */
  NearlyExpiry = 0
  /** How many years after its expiry a card can still be renewed. */
  ExpiredForThreeYrs = 0

  GetUserCardsByCurrentUserId = this.query(async limit => {
    const months = await GetNearlyExpiring()
    const years = await GetExpiredForThreeYrs()
    // If the cards were not fetched after the last payment, a paid card would be offered again.
    await refreshOutdatedCards()
    this.NearlyExpiry = months
    this.ExpiredForThreeYrs = years
    return (await memberCards()).filter(card => monthsLeft(card) <= months).slice(0, limit)
  })

  isTooOld(card: LocalUserCardsRec) {
    return cardDate(card.CardExpiry) !== NULL_DATE && -monthsLeft(card) > this.ExpiredForThreeYrs * 12
  }

  /** An expired card shows "Expired" in place of its date, so the date or the reason against a renewal stands below. */
  noteOf(card: LocalUserCardsRec): string | undefined {
    if (this.isTooOld(card)) return `This card expired more than ${this.ExpiredForThreeYrs} years ago and cannot be renewed.`
    return card.CardStatus === '2' ? `Valid thru ${lastMonth(card)}` : undefined
  }

  OnClick(card: LocalUserCardsRec) {
    const { NameOnCard, CardNumber, CardExpiry, Balance } = card
    return this.CardDetails2Event(NameOnCard, CardNumber, false, showMonthAndYear(cardDate(CardExpiry)), Balance, cardRemarks(card))
  }
}
