import { memberCards } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The card to block. */
export class CardBlockDetails extends Block('Common', 'CardBlockDetails', {}, { CardDetails2Event: [text(), text(), boolean()] }) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })

  /** The event's last value tells the host whether to keep the list open. */
  OnClick({ NameOnCard, CardNumber }: LocalUserCardsRec) {
    return this.CardDetails2Event(NameOnCard, CardNumber, false)
  }
}
