import type { ReactNode } from 'react'
import type { LocalUserCardsRec } from '@/model/local'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { lockClosed, time } from '@/ui/kit/icons'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import { cardRemarks, lastMonth, shownNumber, tier } from './card'
import styles from './cards.module.css'

const STATES: Record<string, string | undefined> = { Expired: styles.Expired, Blocked: styles.Blocked }

/** Regular cards have the theme's berry colour. Every other tier is black and gold. */
const artClasses = (type: string, remarks = '') => classes(styles.cardArt, type !== '1' && styles.premium, STATES[remarks])

const Rings = () => (
  <svg className={styles.rings} viewBox="0 0 86 54" preserveAspectRatio="xMaxYMax slice" aria-hidden="true">
    {[14, 24, 35, 47, 60].map(radius => (
      <circle key={radius} cx="80" cy="58" r={radius} />
    ))}
  </svg>
)

interface ArtProps {
  /** Without a card, `type` chooses the tier. */
  card?: LocalUserCardsRec
  type?: string
  className?: string
  children?: ReactNode
}

/** The card's background, in any size. */
export const CardArt = ({ card, type = card?.CardType ?? '1', className, children }: ArtProps) => (
  <span className={classes(artClasses(type, card && cardRemarks(card)), className)}>
    <Rings />
    {children}
  </span>
)

/** A small picture of a card. Without a card it shows a regular one. */
export const CardPicture = (art: Pick<ArtProps, 'card' | 'type'>) => (
  <span className={styles.cardPicture}>
    <CardArt {...art} />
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
  <CardArt card={card} className={styles.cardFace}>
    <span className={styles.cardFaceLine}>
      <Wordmark className={styles.cardFaceLogo} />
      <span>{tier(card)}</span>
    </span>
    <span className={styles.cardFaceNumber}>{shownNumber(card)}</span>
    <span className={styles.cardFaceLine}>
      <span>{card.NameOnCard}</span>
      <CardState card={card} />
    </span>
  </CardArt>
)
