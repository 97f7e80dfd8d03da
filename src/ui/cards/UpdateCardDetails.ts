import { memberCards } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The card whose personal data is shown. */
export class UpdateCardDetails extends Block('Common', 'UpdateCardDetails', {}, { UpdateCardDetailsEvent: [text(), text(), boolean()] }) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })

  /** The event's last value tells the host whether to keep the list open. */
  OnClick({ NameOnCard, CardNumber }: LocalUserCardsRec) {
    return this.UpdateCardDetailsEvent(NameOnCard, CardNumber, false)
  }
}
