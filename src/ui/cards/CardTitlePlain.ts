import { boolean, email, list, text } from '@/model/fields'
import { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { cardValues } from './card'

/** Shows the first of the cards that its host gives, and lets the member choose another of them. */
export class CardTitlePlain extends Block(
  'Common',
  'CardTitlePlain',
  { DropDownVisibility: boolean(true), LocalUserCards: list(LocalUserCardsRec) },
  { OnChangeCardItemEvent: [text(), text(), text(), text(), text(), text(), email(), text()], OnToggleInfoEvent: [] },
) {
  ShowCardList = false
  Card: LocalUserCardsRec | undefined = undefined

  /** Hosts load their cards after the block is drawn, and put the chosen card first. */
  override OnParametersChanged() {
    this.Card = this.LocalUserCards[0] ?? this.Card
  }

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
