import { IonIcon } from '@ionic/react'
import { add, trashOutline } from 'ionicons/icons'
import { view } from '../../runtime/view'
import { CardPicker } from './CardPicker'
import { CardTitle } from './CardTitle'
import { shownNumber } from './card'

export default view(CardTitle, block => (
  <CardPicker
    card={block.Card}
    cards={block.GetUserCardsByCurrentUserId.value}
    // Where cards are managed, the page is about the card itself.
    large={block.AddCardVisibility || block.RemoveBttnVisiblity}
    open={block.ShowCardList}
    canOpen={block.ActionBttnVisibility}
    onToggle={block.OnClickToggleInfoButton}
    onPick={block.OnClickCardItem}
    end={card =>
      block.RemoveBttnVisiblity && (
        <button
          type="button"
          className="icon"
          aria-label={`Remove card ${shownNumber(card)}`}
          onClick={() => block.OnClickRemoveButton(card)}
        >
          <IonIcon aria-hidden icon={trashOutline} />
        </button>
      )
    }
  >
    {block.AddCardVisibility && (
      <button type="button" className="card-row card-add" onClick={block.OnClickAddCardButtom}>
        <span className="card-picture">
          <IonIcon aria-hidden icon={add} />
        </span>
        <b>Add Another Card</b>
      </button>
    )}
  </CardPicker>
))
