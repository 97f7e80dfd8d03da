import { memberCards } from '@/core/cards'
import { boolean, email, list, text } from '@/model/fields'
import { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { cardValues } from './card'

/** Shows the first of the cards that its host gives, and lets the member choose another of them. */
export class CardTitlePlain extends Block(
  'Common',
  'CardTitlePlain',
  { DropDownVisibility: boolean(true), LocalUserCards: list(LocalUserCardsRec) },
  { OnChangeCardItemEvent: [text(), text(), text(), text(), text(), text(), email(), text()], OnToggleInfoEvent: [] },
) {
  ShowCardList = false
  private stored = this.query(memberCards, { limit: 0, follows: [LocalUserCards] })
  Card: LocalUserCardsRec | undefined = undefined

  /** Hosts load their cards after the block is drawn, and put the chosen card first. */
  override OnParametersChanged() {
    this.Card = this.LocalUserCards[0] ?? this.Card
  }

  /** The host's card as it is stored now. */
  current = (card: LocalUserCardsRec) => this.stored.value.find(({ Id }) => Id === card.Id) ?? card

  OnClickToggleInfoButton() {
    this.ShowCardList = !this.ShowCardList
    return this.OnToggleInfoEvent()
  }

  OnClickCardItem(card: LocalUserCardsRec) {
    this.Card = card
    this.ShowCardList = false
    return this.OnChangeCardItemEvent(...cardValues(card))
  }
}
