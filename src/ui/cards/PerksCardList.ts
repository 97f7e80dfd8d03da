import { cardDate } from '@/core/cardFormat'
import { boolean, date, integer, text } from '@/model/fields'
import type { LocalLastLoggedInCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalLastLoggedInCards } from '@/store/tables'

/** Neither expired nor blocked. */
export const isUsable = ({ CardStatus }: LocalLastLoggedInCardsRec) => Number(CardStatus) <= 1

/** Cards that can be used come first, of these the premium ones, of these the one that expires last. */
const inOrder = (a: LocalLastLoggedInCardsRec, b: LocalLastLoggedInCardsRec) =>
  Number(isUsable(b)) - Number(isUsable(a)) ||
  b.CardType.localeCompare(a.CardType) ||
  cardDate(b.CardExpiry).localeCompare(cardDate(a.CardExpiry))

/** The member's cards of the tiers that a perk is for. The first one is used until the member chooses. */
export async function cardsForPerk(IsPrestige: boolean): Promise<LocalLastLoggedInCardsRec[]> {
  const types = IsPrestige ? ['2'] : ['1', '2']
  const cards = await LocalLastLoggedInCards.rows()
  return cards.filter(({ CardType }) => types.includes(CardType)).sort(inOrder)
}

/** Chooses the card for a perk. It reads the last member's cards, so it also works after a sign-out. */
export class PerksCardList extends Block(
  'Common',
  'PerksCardList',
  { IsPrestige: boolean(), ActionBttnVisibility: boolean(true) },
  { OnChangeCardItemEvent: [text(), integer(), date(), integer()] },
) {
  ShowCardList = false
  Card: LocalLastLoggedInCardsRec | undefined = undefined
  GetUserCardsByCurrentUserId = this.query(() => cardsForPerk(this.IsPrestige), {
    after: () => this.AfterFetchUserCards(),
    follows: [LocalLastLoggedInCards],
  })

  override OnParametersChanged() {
    this.Card = undefined
    return this.GetUserCardsByCurrentUserId.refresh()
  }

  /** Keeps the chosen card when the list is read again, because the host redeems with that card. */
  AfterFetchUserCards(): void {
    const cards = this.GetUserCardsByCurrentUserId.value
    this.Card = cards.find(({ Id }) => Id === this.Card?.Id) ?? cards[0]
  }

  OnClickToggleInfoButton() {
    this.ShowCardList = !this.ShowCardList
    return this.GetUserCardsByCurrentUserId.refresh()
  }

  async OnClickCardItem(card: LocalLastLoggedInCardsRec) {
    if (!isUsable(card)) return
    this.Card = card
    this.ShowCardList = false
    await this.OnChangeCardItemEvent(card.CardNumber, Number(card.CardType), cardDate(card.CardExpiry), Number(card.CardStatus))
  }
}
