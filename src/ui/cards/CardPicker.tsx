import { type ReactNode, useId, useRef } from 'react'
import type { LocalUserCardsRec } from '@/model/local'
import { Icon } from '@/ui/kit/Icon'
import { chevronDown } from '@/ui/kit/icons'
import { CardFace, CardPicture } from './CardFace'
import { CardChoice, CardTexts, NoCard } from './CardRow'
import styles from './cards.module.css'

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
  /** The text to show when there is no card. */
  none?: string
  /** Drawn at the end of each card's line. */
  end?: (card: LocalUserCardsRec) => ReactNode
  /** Drawn below the list. */
  children?: ReactNode
}

/** Shows one card, and opens a list under it to choose another. */
export function CardPicker({ card, cards, open, onToggle, onPick, canOpen, canPick = () => true, large, none, end, children }: Props) {
  const list = useId()
  const toggle = useRef<HTMLButtonElement>(null)
  const pick = (chosen: LocalUserCardsRec) => {
    toggle.current?.focus() // the focused line is about to be removed
    return onPick(chosen)
  }
  const line = (
    <>
      {card ? <CardPicture card={card} /> : <span className={styles.cardPicture} />}
      <span className={styles.cardTexts}>{card ? <CardTexts card={card} /> : <NoCard>{none}</NoCard>}</span>
    </>
  )
  return (
    <section className={styles.cardPicker} aria-label="Card">
      {large && (card ? <CardFace card={card} /> : <NoCard>{none}</NoCard>)}
      <div className={styles.cardRows}>
        {canOpen && (large || cards.length > 1) ? (
          <button ref={toggle} type="button" className={styles.cardRow} aria-expanded={open} aria-controls={list} onClick={onToggle}>
            {large ? <b className={styles.cardTexts}>My cards</b> : line}
            <Icon icon={chevronDown} />
          </button>
        ) : (
          !large && <div className={styles.cardRow}>{line}</div>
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
