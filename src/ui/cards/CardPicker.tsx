import { IonIcon } from '@ionic/react'
import { chevronDown } from 'ionicons/icons'
import { type ReactNode, useId, useRef } from 'react'
import type { LocalUserCardsRec } from '../../model/local'
import { CardFace, CardPicture } from './CardFace'
import { CardChoice, Facts, NoCard } from './CardRow'

interface Props {
  /** The card that the screen is about. */
  card?: LocalUserCardsRec
  cards: readonly LocalUserCardsRec[]
  open: boolean
  onToggle: () => unknown
  onPick: (card: LocalUserCardsRec) => unknown
  /** Whether the list can be opened at all. */
  canOpen: boolean
  canPick?: (card: LocalUserCardsRec) => boolean
  /** Shows the whole card instead of a line about it. */
  large?: boolean
  /** Stands where there is no card. */
  none?: string
  /** Stands at the end of each card's line. */
  end?: (card: LocalUserCardsRec) => ReactNode
  /** Stands below the cards. */
  children?: ReactNode
}

/** Shows one card, and opens a list under it to choose another. */
export function CardPicker({ card, cards, open, onToggle, onPick, canOpen, canPick = () => true, large, none, end, children }: Props) {
  const list = useId()
  const toggle = useRef<HTMLButtonElement>(null)
  const pick = (chosen: LocalUserCardsRec) => {
    toggle.current?.focus() // the line that has the focus goes
    return onPick(chosen)
  }
  const line = (
    <>
      {card ? <CardPicture card={card} /> : <span className="card-picture" />}
      <span className="card-facts">{card ? <Facts card={card} /> : <NoCard>{none}</NoCard>}</span>
    </>
  )
  return (
    <section className="card-picker" aria-label="Card">
      {large && (card ? <CardFace card={card} /> : <NoCard>{none}</NoCard>)}
      <div className="card-rows">
        {canOpen && (large || cards.length > 1) ? (
          <button ref={toggle} type="button" className="card-row" aria-expanded={open} aria-controls={list} onClick={onToggle}>
            {large ? <b className="card-facts">My cards</b> : line}
            <IonIcon aria-hidden icon={chevronDown} />
          </button>
        ) : (
          !large && <div className="card-row">{line}</div>
        )}
        {open && (
          <div id={list}>
            <ul>
              {cards.map(other => (
                <CardChoice
                  key={other.Id}
                  card={other}
                  current={other.Id === card?.Id}
                  disabled={!canPick(other)}
                  onPick={() => pick(other)}
                >
                  {end?.(other)}
                </CardChoice>
              ))}
            </ul>
            {children}
          </div>
        )}
      </div>
    </section>
  )
}
