/*
 * Shows a single card as one row with its kind, number and status, or a placeholder when there is
 * no card.
 */
import type { LocalUserCardsRec } from '@/model/local'
import { NoCard } from '@/ui/cards/CardRow'
import { cardRemarks, shownNumber } from '@/ui/cards/card'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import styles from './SingleCard.module.css'

/** The card of a member who has no other to choose. */
export function SingleCard({ card }: { card?: LocalUserCardsRec }) {
  if (!card) return <NoCard />
  // Empty remarks count as blocked. Only the exact word "active" gets the active style, so any
  // other status looks unusable.
  const status = cardRemarks(card).toLowerCase() || 'blocked'
  return (
    <Rows>
      <ValueRow label={`${card.CardType === '1' ? 'TAVO' : 'PRESTIGE'} ${shownNumber(card)}`}>
        <span className={status === 'active' ? styles.active : styles.unusable}>{status}</span>
      </ValueRow>
    </Rows>
  )
}
