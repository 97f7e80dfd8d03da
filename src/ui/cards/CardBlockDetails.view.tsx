/*
 * Lists the member's cards to pick one for `OnClick`. Blocked cards stay in the list, disabled and
 * without the hint.
 */
import { view } from '@/runtime/view'
import { CardBlockDetails } from './CardBlockDetails'
import { CardChoices, TapHint } from './CardRow'
import { isBlocked } from './card'

export default view(CardBlockDetails, block => (
  <CardChoices
    cards={block.GetUserCardsByCurrentUserId.value}
    onPick={block.OnClick}
    canPick={card => !isBlocked(card)}
    end={card => !isBlocked(card) && <TapHint />}
  />
))
