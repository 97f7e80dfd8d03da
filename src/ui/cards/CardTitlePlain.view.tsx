import { view } from '@/runtime/view'
import { CardPicker } from './CardPicker'
import { CardTitlePlain } from './CardTitlePlain'

export default view(CardTitlePlain, block => (
  <CardPicker
    card={block.Card && block.current(block.Card)}
    cards={block.LocalUserCards.map(block.current)}
    open={block.ShowCardList}
    canOpen={block.DropDownVisibility}
    onToggle={block.OnClickToggleInfoButton}
    onPick={block.OnClickCardItem}
  />
))
