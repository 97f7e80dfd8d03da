/*
 * Draws a switch for each card below one for all of them. While "ALL" is on, the single switches
 * are disabled.
 */
import { view } from '@/runtime/view'
import { CardListUpdateInfoDownload } from './CardListUpdateInfoDownload'
import { CardSwitch } from './CardRow'
import styles from './cards.module.css'

export default view(CardListUpdateInfoDownload, block => {
  const cards = block.GetUserCardsByCurrentUserId.value
  // With exactly one card "ALL" would add nothing, so it is left out. With no cards it is still
  // drawn.
  return (
    <ul className={styles.cardRows}>
      {cards.length !== 1 && <CardSwitch title="ALL" on={block.ShowAll} onSwitch={block.Switch2OnChange} />}
      {cards.map(card => (
        <CardSwitch
          key={card.Id}
          card={card}
          on={block.Options.includes(card.CardNumber)}
          disabled={block.ShowAll}
          onSwitch={on => block.Switch1OnChange(on, card.CardNumber)}
        />
      ))}
    </ul>
  )
})
