import { cardDate } from '@/core/cardFormat'
import { readFigure, showFigure } from '@/core/figures'
import type { TextTextTextTextTextTextTextTextDateDateEmailRecord } from '@/model/account'
import { NULL_DATE, type Rec } from '@/model/fields'
import { dayOf, showLongDate, showMonthAndYear } from '@/runtime/clock'

/** What the account page says about a card. */

export type CardDetail = Rec<typeof TextTextTextTextTextTextTextTextDateDateEmailRecord>

export const figuresOf = (card: CardDetail) => [
  { caption: 'VALID THRU', value: showMonthAndYear(cardDate(card.CardExpiry)) },
  { caption: 'MEMBER SINCE', value: showMonthAndYear(card.MemberSince) },
  { caption: 'POINTS BALANCE', value: showFigure(readFigure(card.Balance)) },
  { caption: 'TOTAL SPENDING', value: card.TotalSpending },
]

export interface TierStatus {
  readonly title: string
  readonly text: string
  readonly amount: number
  /** The spending that renews the premium tier, or leads to it. */
  readonly threshold: number
}

const RENEWAL = { threshold: 150_000, title: 'Orla Vadidevi Renewal', reached: 'Your Orla Vadidevi membership has been renewed.' }
const ROAD = { threshold: 300_000, title: 'Road to Orla Vadidevi', reached: 'You have been promoted to Orla Vadidevi membership.' }

/** Where a card stands with the premium tier. `undefined` without the spending, or if the card has reached the threshold but is expired. */
export function tierStatus(card: CardDetail, serverDate: string): TierStatus | undefined {
  if (card.PointsSpending === '') return undefined
  const isPremium = card.CardType === '2'
  const { threshold, title, reached } = isPremium ? RENEWAL : ROAD
  const amount = readFigure(card.PointsSpending)
  const today = dayOf(serverDate)
  // The expiry day itself counts as expired.
  const isExpired = today !== NULL_DATE && today >= cardDate(card.CardExpiry)
  const asOf = showLongDate(card.SpendingRefreshDate)
  const text = `Total spending at Orla Retail stores is ${showFigure(amount)} as of ${asOf}`
  const status = { title, text, amount, threshold }
  if (amount >= threshold) return isExpired ? undefined : { ...status, text: `${reached} ${text}` }
  return isPremium && isExpired
    ? { ...status, title: '', text: `Your Orla Vadidevi membership has been converted to TAVO. ${text}` }
    : status
}
