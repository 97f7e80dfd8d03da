import { IonIcon } from '@ionic/react'
import { lockClosed, time } from 'ionicons/icons'
import type { LocalUserCardsRec } from '../../model/local'
import { cardRemarks, lastMonth, shownNumber, tier } from './card'
import './cards.css'

/** Only regular cards are berry: every other tier wears night and gold. */
const dress = (type: string, remarks = '') => `card-art ${type === '1' ? 'regular' : 'premium'} ${remarks}`

const Rings = () => (
  <svg viewBox="0 0 86 54" preserveAspectRatio="xMaxYMax slice" aria-hidden="true">
    {[14, 24, 35, 47, 60].map(radius => (
      <circle key={radius} cx="80" cy="58" r={radius} />
    ))}
  </svg>
)

/** A card in small. Where all of them are meant, it is a regular one. */
export const CardPicture = ({ card, type = card?.CardType ?? '1' }: { card?: LocalUserCardsRec; type?: string }) => (
  <span className="card-picture">
    <span className={dress(type, card && cardRemarks(card))}>
      <Rings />
    </span>
  </span>
)

/** How long a card can be used, or why it can not. */
export function CardState({ card }: { card: LocalUserCardsRec }) {
  const remarks = cardRemarks(card)
  const month = lastMonth(card)
  if (remarks === 'Expired' || remarks === 'Blocked') {
    return (
      <span className={`card-state ${remarks}`}>
        <IonIcon aria-hidden icon={remarks === 'Expired' ? time : lockClosed} />
        {remarks}
      </span>
    )
  }
  return <span className="card-state">{month && `Valid thru ${month}`}</span>
}

/** A card as it lies in the hand. */
export const CardFace = ({ card }: { card: LocalUserCardsRec }) => (
  <span className={`card-face ${dress(card.CardType, cardRemarks(card))}`}>
    <Rings />
    <span className="card-face-line">
      <b>TAVO</b>
      <span>{tier(card)}</span>
    </span>
    <span className="card-face-number">{shownNumber(card)}</span>
    <span className="card-face-line">
      <span>{card.NameOnCard}</span>
      <CardState card={card} />
    </span>
  </span>
)
