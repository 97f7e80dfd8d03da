import type { LocalUserCardsRec } from '@/model/local'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { lockClosed, time } from '@/ui/kit/icons'
import { cardRemarks, lastMonth, shownNumber, tier } from './card'
import styles from './cards.module.css'

const STATES: Record<string, string | undefined> = { Expired: styles.Expired, Blocked: styles.Blocked }

/** Regular cards are berry. Every other tier is black and gold. */
const artClasses = (type: string, remarks = '') => classes(styles.cardArt, type !== '1' && styles.premium, STATES[remarks])

const Rings = () => (
  <svg viewBox="0 0 86 54" preserveAspectRatio="xMaxYMax slice" aria-hidden="true">
    {[14, 24, 35, 47, 60].map(radius => (
      <circle key={radius} cx="80" cy="58" r={radius} />
    ))}
  </svg>
)

/** A small picture of a card. Without a card it shows a regular one. */
export const CardPicture = ({ card, type = card?.CardType ?? '1' }: { card?: LocalUserCardsRec; type?: string }) => (
  <span className={styles.cardPicture}>
    <span className={artClasses(type, card && cardRemarks(card))}>
      <Rings />
    </span>
  </span>
)

/** The expiry month, or "Expired" or "Blocked". */
export function CardState({ card }: { card: LocalUserCardsRec }) {
  const remarks = cardRemarks(card)
  const month = lastMonth(card)
  if (remarks === 'Expired' || remarks === 'Blocked') {
    return (
      <span className={classes(styles.cardState, STATES[remarks])}>
        <Icon icon={remarks === 'Expired' ? time : lockClosed} />
        {remarks}
      </span>
    )
  }
  return <span className={styles.cardState}>{month && `Valid thru ${month}`}</span>
}

/** The front of a card at full size. */
export const CardFace = ({ card }: { card: LocalUserCardsRec }) => (
  <span className={classes(styles.cardFace, artClasses(card.CardType, cardRemarks(card)))}>
    <Rings />
    <span className={styles.cardFaceLine}>
      <b>TAVO</b>
      <span>{tier(card)}</span>
    </span>
    <span className={styles.cardFaceNumber}>{shownNumber(card)}</span>
    <span className={styles.cardFaceLine}>
      <span>{card.NameOnCard}</span>
      <CardState card={card} />
    </span>
  </span>
)
