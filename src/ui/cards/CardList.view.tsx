/*
 * Draws a switch for each card, which is on while the block's `Options` holds its number. A
 * `pointerevents` of "none" disables them all.
 */
import { view } from '@/runtime/view'
import { CardList } from './CardList'
import { CardSwitch } from './CardRow'
import { programme } from './card'
import styles from './cards.module.css'

/**
 * Other types have no entry, so a card of type 1 shows its `NameOnCard` instead.
 */
const TIERS: Record<string, string> = { 2: 'Vadidevi Card', 3: 'Corvan Rewards' }

export default view(CardList, block => (
  <ul className={styles.cardRows}>
    {block.GetUserCardsByCurrentUserId.value.map(card => (
      <CardSwitch
        key={card.Id}
        card={card}
        title={programme(card)}
        subtitle={TIERS[card.CardType] ?? card.NameOnCard}
        on={block.Options.includes(card.CardNumber)}
        disabled={!block.canSwitch(card) || block.pointerevents === 'none'}
        onSwitch={on => block.Switch1OnChange(on, card.CardNumber)}
      />
    ))}
  </ul>
))
