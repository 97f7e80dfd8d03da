import { memberCards, primaryNumber } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { cardRemarks, isCoBranded, withCardSwitched } from './card'

/** Chooses the cards that a change of personal data applies to. `Event1` gives the numbers of all cards that are switched on. */
export class CardList extends Block('Common', 'CardList', { InCardNo: text(), pointerevents: text() }, { Event1: [text(), boolean()] }) {
  /** Numbers of the cards that are on, in the order in which they were switched on. */
  Options: readonly string[] = []
  GetUserCardsByCurrentUserId = this.query(byStatus, { follows: [LocalUserCards], after: (): Promise<void> => this.Action1() })
  private isPrepared = false

  /** Switches on the cards that the host names (joined by ";"), or else the primary card. Partner bank cards are left off. */
  async Action1() {
    // A later reading must not undo what the member has switched.
    if (this.isPrepared) return
    this.isPrepared = true
    const wanted = this.InCardNo || (await primaryNumber())
    for (const number of wanted.split(';')) {
      const card = this.GetUserCardsByCurrentUserId.value.find(({ CardNumber }) => CardNumber === number)
      if (card && this.canSwitch(card) && !isCoBranded(card)) await this.Switch1OnChange(true, number)
    }
  }

  /** Only an active card can be changed. Who has lost all their cards may still need to enter a new number, so then each can. */
  canSwitch(card: LocalUserCardsRec): boolean {
    return isActive(card) || !this.GetUserCardsByCurrentUserId.value.some(isActive)
  }

  Switch1OnChange(IsChecked: boolean, Cardnumber: string) {
    this.Options = withCardSwitched(this.Options, Cardnumber, IsChecked)
    return this.Event1(this.Options.join(';'), false)
  }
}

const isActive = ({ CardStatus }: LocalUserCardsRec) => CardStatus === '1'

async function byStatus(limit: number): Promise<LocalUserCardsRec[]> {
  const cards = await memberCards()
  return cards.sort((one, other) => cardRemarks(one).localeCompare(cardRemarks(other))).slice(0, limit)
}
