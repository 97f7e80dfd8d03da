import type { ReactNode } from 'react'
import { NO_CARD_YET } from '@/core/cards'
import type { LocalUserCardsRec } from '@/model/local'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { chevronForward } from '@/ui/kit/icons'
import { Switch } from '@/ui/kit/Switch'
import { CardPicture, CardState } from './CardFace'
import { shownNumber, tier } from './card'
import styles from './cards.module.css'

interface Props {
  /** Without a card, the line means all cards. */
  card?: LocalUserCardsRec
  title?: string
  subtitle?: string
  /** A remark below the card's state. */
  note?: string
}

/** The texts of a card's line. */
export const CardTexts = ({ card, title = card?.NameOnCard, subtitle, note }: Props) => (
  <>
    <b>{title}</b>
    {subtitle ? <span>{subtitle}</span> : card && <span className="for-readers">{tier(card)}</span>}
    {card && (
      <>
        <span className={styles.cardNumber}>{shownNumber(card)}</span>
        <CardState card={card} />
      </>
    )}
    {note && <span className={styles.cardState}>{note}</span>}
  </>
)

export const Points = ({ children }: { children: string }) => (
  <span className={styles.cardPoints}>
    {children && 'POINTS BALANCE'}
    <b>{children}</b>
  </span>
)

interface Choice extends Props {
  onPick: () => unknown
  current?: boolean
  disabled?: boolean
  /** Drawn at the end of the line. */
  children?: ReactNode
}

/** A card to choose. The whole text can be tapped. */
export const CardChoice = ({ onPick, current, disabled, children, ...shown }: Choice) => (
  <li className={classes(styles.cardRow, current && styles.current)}>
    <CardPicture card={shown.card} />
    <button type="button" className={styles.cardTexts} aria-current={current} disabled={disabled} onClick={onPick}>
      <CardTexts {...shown} />
    </button>
    {children}
  </li>
)

/** Shows that a line can be tapped, in a list that is open from the start. */
export const TapHint = () => <Icon icon={chevronForward} />

interface SwitchProps extends Props {
  on: boolean
  onSwitch: (on: boolean) => unknown
  disabled?: boolean
}

/** A card to switch on or off. */
export const CardSwitch = ({ on, onSwitch, disabled, ...shown }: SwitchProps) => (
  <li>
    <Switch className={styles.cardSwitch} value={on} disabled={disabled} onChange={onSwitch}>
      <span className={styles.cardRow}>
        <CardPicture card={shown.card} />
        <span className={styles.cardTexts}>
          <CardTexts {...shown} />
        </span>
      </span>
    </Switch>
  </li>
)

/** Shown when there is no card. It appears after a delay, so it does not flash while the cards are being read. */
export const NoCard = ({ children = NO_CARD_YET }: { children?: string }) => <span className={styles.noCard}>{children}</span>

/** A white card around `CardChoice` lines. */
export const CardLines = ({ children }: { children: ReactNode }) => <ul className={styles.cardRows}>{children}</ul>

interface Choices {
  cards: readonly LocalUserCardsRec[]
  onPick: (card: LocalUserCardsRec) => unknown
  canPick?: (card: LocalUserCardsRec) => boolean
  /** A first line that chooses all cards. */
  all?: ReactNode
  /** Drawn at the end of each card's line. */
  end?: (card: LocalUserCardsRec) => ReactNode
}

/** The member's cards, to choose one. */
export const CardChoices = ({ cards, onPick, canPick = () => true, all, end }: Choices) => (
  <ul className={styles.cardRows}>
    {all}
    {cards.map(card => (
      <CardChoice key={card.Id} card={card} disabled={!canPick(card)} onPick={() => onPick(card)}>
        {end?.(card)}
      </CardChoice>
    ))}
    {cards.length === 0 && !all && (
      <li className={styles.cardRow}>
        <NoCard />
      </li>
    )}
  </ul>
)
