import { groupedCardNumber, withoutBlanks } from '@/core/cardFormat'
import { memberCards, primaryCard } from '@/core/cards'
import { integer, text } from '@/model/fields'
import { inBackground } from '@/runtime/errors'
import { Block } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalUserCards } from '@/store/tables'

/**
 * One line about the card that the host has chosen. At the start it sends the member's primary card to the host, and
 * later the chosen card whenever the stored cards change.
 */
export class CardInfo extends Block(
  'Common',
  'CardInfo',
  { InCardInfoName: text(), InCardInfoCardNo: text(), InCardInfoPoints: text(), InCardInfoCardType: text(), InCardInfoCount: integer() },
  { Event1: [text(), text(), text(), text(), integer()] },
) {
  override OnInitialize() {
    this.onLeave(onStored(LocalUserCards, () => inBackground('CardInfo', () => this.sendCard())))
    return this.sendCard()
  }

  private async sendCard() {
    const [primary, cards] = await Promise.all([primaryCard(), memberCards()])
    const card = cards.find(({ CardNumber }) => CardNumber === withoutBlanks(this.InCardInfoCardNo)) ?? primary
    if (card) await this.Event1(groupedCardNumber(card.CardNumber), card.NameOnCard, card.Balance, card.CardType, cards.length)
  }
}
