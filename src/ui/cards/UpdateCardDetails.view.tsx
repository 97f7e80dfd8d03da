import { view } from '@/runtime/view'
import { CardChoices } from './CardRow'
import { UpdateCardDetails } from './UpdateCardDetails'

export default view(UpdateCardDetails, block => <CardChoices cards={block.GetUserCardsByCurrentUserId.value} onPick={block.OnClick} />)
