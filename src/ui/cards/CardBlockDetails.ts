import { memberCards } from '../../core/cards'
import { boolean, text } from '../../model/fields'
import type { LocalUserCardsRec } from '../../model/local'
import { Block } from '../../runtime/part'

/** The card to block. */
export class CardBlockDetails extends Block('Common', 'CardBlockDetails', {}, { CardDetails2Event: [text(), text(), boolean()] }) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { limit: 50 })

  /** The last value says whether the host should go on showing the cards. */
  OnClick({ NameOnCard, CardNumber }: LocalUserCardsRec) {
    return this.CardDetails2Event(NameOnCard, CardNumber, false)
  }
}
