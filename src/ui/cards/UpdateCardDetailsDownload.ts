import { memberCards } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The card whose personal data is downloaded, or all of them. */
export class UpdateCardDetailsDownload extends Block(
  'Common',
  'UpdateCardDetailsDownload',
  {},
  { UpdateCardDetailsEvent: [text(), text(), boolean()] },
) {
  readonly AllCardNo = 'ALL'
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })

  OnClick({ NameOnCard, CardNumber }: LocalUserCardsRec) {
    return this.UpdateCardDetailsEvent(NameOnCard, CardNumber, false)
  }

  OnClickALL() {
    return this.UpdateCardDetailsEvent('', this.AllCardNo, false)
  }
}
