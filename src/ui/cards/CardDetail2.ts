/*
 * Reads the member's cards, again when the stored ones change, and reports the picked card to the
 * host.
 */
import { memberCards } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The card from which points are transferred. */
export class CardDetail2 extends Block('Common', 'CardDetail2', {}, { CardDetails2Event: [text(), text(), text(), boolean(), text()] }) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })

  OnClick({ NameOnCard, CardNumber, Balance, CardType }: LocalUserCardsRec) {
    // The values are matched by position, so this order must stay that of the event's declared
    // types.
    return this.CardDetails2Event(NameOnCard, CardNumber, Balance, false, CardType)
  }
}
