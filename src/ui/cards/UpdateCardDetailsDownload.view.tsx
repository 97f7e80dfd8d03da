import { view } from '@/runtime/view'
import { CardChoice, CardChoices } from './CardRow'
import { UpdateCardDetailsDownload } from './UpdateCardDetailsDownload'

export default view(UpdateCardDetailsDownload, ({ GetUserCardsByCurrentUserId: { value: cards }, AllCardNo, OnClick, OnClickALL }) => (
  <CardChoices cards={cards} onPick={OnClick} all={cards.length !== 1 && <CardChoice title={AllCardNo} onPick={OnClickALL} />} />
))
