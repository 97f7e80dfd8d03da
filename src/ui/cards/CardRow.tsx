import type { ReactNode } from 'react'
import type { LocalUserCardsRec } from '../../model/local'
import { CardPicture, CardState } from './CardFace'
import { shownNumber, tier } from './card'

interface Props {
  /** Without a card, the line stands for all of them. */
  card?: LocalUserCardsRec
  title?: string
  subtitle?: string
}

/** What a line says of its card. */
export const Facts = ({ card, title = card?.NameOnCard, subtitle }: Props) => (
  <>
    <b>{title}</b>
    {subtitle ? <span>{subtitle}</span> : card && <span className="for-readers">{tier(card)}</span>}
    {card && (
      <>
        <span className="card-number">{shownNumber(card)}</span>
        <CardState card={card} />
      </>
    )}
  </>
)

export const Points = ({ children }: { children: string }) => (
  <span className="card-points">
    {children && 'POINTS BALANCE'}
    <b>{children}</b>
  </span>
)

interface Choice extends Props {
  onPick: () => unknown
  current?: boolean
  disabled?: boolean
  /** Stands at the end of the line. */
  children?: ReactNode
}

/** A card to choose; what is tapped is its text. */
export const CardChoice = ({ onPick, current, disabled, children, ...shown }: Choice) => (
  <li className={`card-row ${current ? 'current' : ''}`}>
    <CardPicture card={shown.card} />
    <button type="button" className="card-facts" aria-current={current} disabled={disabled} onClick={onPick}>
      <Facts {...shown} />
    </button>
    {children}
  </li>
)

interface Switch extends Props {
  on: boolean
  onSwitch: (on: boolean) => unknown
  disabled?: boolean
}

/** A card to switch on or off. */
export const CardSwitch = ({ on, onSwitch, disabled, ...shown }: Switch) => (
  <li>
    <label className="card-row">
      <CardPicture card={shown.card} />
      <span className="card-facts">
        <Facts {...shown} />
      </span>
      {/* biome-ignore lint/a11y/useAriaPropsForRole: a checkbox says by itself whether it is on */}
      <input type="checkbox" role="switch" checked={on} disabled={disabled} onChange={event => onSwitch(event.target.checked)} />
    </label>
  </li>
)

/** Stands in place of a card. One that comes at once leaves no time to see it. */
export const NoCard = ({ children = 'There is no card on this phone yet.' }: { children?: string }) => (
  <span className="no-card">{children}</span>
)

interface Choices {
  cards: readonly LocalUserCardsRec[]
  onPick: (card: LocalUserCardsRec) => unknown
  /** Offers all cards at once, above them. */
  all?: ReactNode
  /** Stands at the end of each card's line. */
  end?: (card: LocalUserCardsRec) => ReactNode
}

/** The member's cards, to choose one. */
export const CardChoices = ({ cards, onPick, all, end }: Choices) => (
  <ul className="card-rows">
    {all}
    {cards.map(card => (
      <CardChoice key={card.Id} card={card} onPick={() => onPick(card)}>
        {end?.(card)}
      </CardChoice>
    ))}
    {cards.length === 0 && !all && (
      <li className="card-row">
        <NoCard />
      </li>
    )}
  </ul>
)
