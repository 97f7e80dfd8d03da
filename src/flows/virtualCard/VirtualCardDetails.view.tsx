import { view } from '@/runtime/view'
import { CardChoices } from '@/ui/cards/CardRow'
import { VirtualCardDetails } from './VirtualCardDetails'

export default view(VirtualCardDetails, block => <CardChoices cards={block.GetUserCardsByCurrentUserId.value} onPick={block.OnClick} />)
