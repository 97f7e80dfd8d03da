import { cardDate, groupedCardNumber } from '@/core/cardFormat'
import type { LocalUserCardsRec } from '@/model/local'
import { showMonthAndYear } from '@/runtime/clock'

const STATUS: Record<string, string> = { 1: 'Active', 2: 'Expired', 3: 'Blocked' }

/** A card's status in words; empty for one that the app does not know. */
export const cardRemarks = ({ CardStatus }: LocalUserCardsRec) => STATUS[CardStatus] ?? ''

export const isBlocked = ({ CardStatus }: Pick<LocalUserCardsRec, 'CardStatus'>) => CardStatus === '3'

const TIERS: Record<string, string> = { 2: 'Orla Vadidevi', 3: 'Corvan Rewards' }

/** The name of the card's tier; `undefined` for a regular card. */
export const tier = ({ CardType }: LocalUserCardsRec) => TIERS[CardType]

/** The partner bank's cards. */
export const isCoBranded = ({ CardNumber }: Pick<LocalUserCardsRec, 'CardNumber'>) => CardNumber.startsWith('8880512')

/** The programme that the card's number belongs to. */
export const programme = ({ CardNumber }: LocalUserCardsRec) => (/^8880512[05]/.test(CardNumber) ? 'Corvan Mastercard' : 'Orla Merit')

/** The sixteen digits that a card shows, in groups of four. */
export const shownNumber = ({ CardNumber }: Pick<LocalUserCardsRec, 'CardNumber'>) => groupedCardNumber(CardNumber.slice(0, 16))

/** The last month in which a card can be used: `May 2027`. */
export const lastMonth = ({ CardExpiry }: LocalUserCardsRec) => showMonthAndYear(cardDate(CardExpiry))

/** The numbers of the chosen cards after one was switched on or off, in the order in which they were switched on. */
export function withCardSwitched(chosen: readonly string[], number: string, isOn: boolean): string[] {
  const others = chosen.filter(other => other !== number)
  return isOn ? [...others, number] : others
}

/** The values of a card that the events pass to hosts. */
export const cardValues = (card: LocalUserCardsRec) =>
  [card.CardNumber, card.CardType, card.CardExpiry, card.Earned, card.Spending, card.Balance, card.Email, card.NameOnCard] as const
