import { view } from '@/runtime/view'
import { IconButton } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { add, trashOutline } from '@/ui/kit/icons'
import { CardPicker } from './CardPicker'
import { CardTitle } from './CardTitle'
import { shownNumber } from './card'
import styles from './cards.module.css'

export default view(CardTitle, block => (
  <CardPicker
    card={block.Card}
    cards={block.GetUserCardsByCurrentUserId.value}
    // Where cards can be added or removed, the header shows the whole card.
    large={block.AddCardVisibility || block.RemoveBttnVisiblity}
    open={block.ShowCardList}
    canOpen={block.ActionBttnVisibility}
    onToggle={block.OnClickToggleInfoButton}
    onPick={block.OnClickCardItem}
    end={card =>
      block.RemoveBttnVisiblity && (
        <IconButton icon={trashOutline} label={`Remove card ${shownNumber(card)}`} onClick={() => block.OnClickRemoveButton(card)} />
      )
    }
  >
    {block.AddCardVisibility && (
      <button type="button" className={classes(styles.cardRow, styles.cardAdd)} onClick={block.OnClickAddCardButtom}>
        <span className={styles.cardPicture}>
          <Icon icon={add} />
        </span>
        <b>Add Another Card</b>
      </button>
    )}
  </CardPicker>
))
