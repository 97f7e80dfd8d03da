import { memberCards } from '@/core/cards'
import { boolean, text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { withCardSwitched } from './card'

/** Chooses the cards whose personal data is downloaded. `Event1` is raised for each card that is switched. */
export class CardListUpdateInfoDownload extends Block('Common', 'CardListUpdateInfoDownload', {}, { Event1: [text(), boolean()] }) {
  /** All cards are on, and their own switches are disabled. */
  ShowAll = false
  Options: readonly string[] = []
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })

  Switch1OnChange(IsChecked: boolean, Cardnumber: string) {
    this.Options = withCardSwitched(this.Options, Cardnumber, IsChecked)
    return this.Event1(Cardnumber, IsChecked)
  }

  async Switch2OnChange(on: boolean) {
    this.ShowAll = on
    const numbers = this.GetUserCardsByCurrentUserId.value.map(({ CardNumber }) => CardNumber)
    const changing = numbers.filter(number => this.Options.includes(number) !== on)
    await Promise.all(changing.map(number => this.Switch1OnChange(on, number)))
  }
}
