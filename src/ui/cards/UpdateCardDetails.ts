import { memberCards } from '../../core/cards'
import { boolean, text } from '../../model/fields'
import type { LocalUserCardsRec } from '../../model/local'
import { Block } from '../../runtime/part'

/** The card whose personal data is shown. */
export class UpdateCardDetails extends Block('Common', 'UpdateCardDetails', {}, { UpdateCardDetailsEvent: [text(), text(), boolean()] }) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { limit: 50 })

  /** The last value says whether the host should go on showing the cards. */
  OnClick({ NameOnCard, CardNumber }: LocalUserCardsRec) {
    return this.UpdateCardDetailsEvent(NameOnCard, CardNumber, false)
  }
}
