/*
 * Lists the member's cards with their points. A blocked card still shows its balance but cannot be
 * picked.
 */
import { view } from '@/runtime/view'
import { CardDetail2 } from './CardDetail2'
import { CardChoices, Points } from './CardRow'
import { isBlocked } from './card'

export default view(CardDetail2, block => (
  <CardChoices
    cards={block.GetUserCardsByCurrentUserId.value}
    onPick={block.OnClick}
    canPick={card => !isBlocked(card)}
    end={card => <Points>{card.Balance}</Points>}
  />
))
