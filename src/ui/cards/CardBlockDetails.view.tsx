import { view } from '@/runtime/view'
import { CardBlockDetails } from './CardBlockDetails'
import { CardChoices, TapHint } from './CardRow'

export default view(CardBlockDetails, block => (
  <CardChoices cards={block.GetUserCardsByCurrentUserId.value} onPick={block.OnClick} end={() => <TapHint />} />
))
