import { groupedCardNumber } from '@/core/cardFormat'
import { memberCards, primaryCard } from '@/core/cards'
import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** One line about the card that the host has chosen. At the start it sends the member's primary card to the host. */
export class CardInfo extends Block(
  'Common',
  'CardInfo',
  { InCardInfoName: text(), InCardInfoCardNo: text(), InCardInfoPoints: text(), InCardInfoCardType: text(), InCardInfoCount: integer() },
  { Event1: [text(), text(), text(), text(), integer()] },
) {
  override async OnInitialize() {
    const [card, cards] = await Promise.all([primaryCard(), memberCards()])
    if (card) await this.Event1(groupedCardNumber(card.CardNumber), card.NameOnCard, card.Balance, card.CardType, cards.length)
  }
}
