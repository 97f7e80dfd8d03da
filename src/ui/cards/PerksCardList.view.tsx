import { view } from '@/runtime/view'
import { CardPicker } from './CardPicker'
import { isUsable, PerksCardList } from './PerksCardList'

export default view(PerksCardList, block => (
  <CardPicker
    card={block.Card}
    cards={block.GetUserCardsByCurrentUserId.value}
    open={block.ShowCardList}
    canOpen={block.ActionBttnVisibility}
    canPick={isUsable}
    none={block.IsPrestige ? 'This perk is for Orla Vadidevi cards.' : undefined}
    onToggle={block.OnClickToggleInfoButton}
    onPick={block.OnClickCardItem}
  />
))
