import { memberCards } from '@/core/cards'
import { Screen } from '@/runtime/part'
import { withCardSwitched } from '@/ui/cards/card'
import { Downloads } from './Downloads'

/** The two screens that download the personal-data document of the member's cards. */

const NO_CARD = 'Please select a card.'

/** The member switches on any number of cards. */
export class DownloadPersonalDetails extends Screen('AccountPage', 'DownloadPersonalDetails') {
  /** Numbers of the chosen cards, in the order chosen. */
  Options: readonly string[] = []
  downloads: Downloads | undefined = undefined
  cards = this.query(memberCards, { limit: 0 })

  CardListUpdateInfoDownloadEvent1(InputCardnumber: string, InChecked: boolean) {
    this.Options = withCardSwitched(this.Options, InputCardnumber, InChecked)
  }

  DownloadOnClick() {
    const chosen = this.Options.flatMap(number => this.cards.value.filter(({ CardNumber }) => CardNumber === number))
    if (chosen.length === 0) return this.popup.notice(NO_CARD)
    this.downloads ??= new Downloads(chosen)
  }

  /** After a failure the choice stays, for another try. */
  OKOnClickShowDownloadCompleted() {
    const isDone = this.downloads?.has('saved') && !this.downloads.has('failed')
    this.downloads = undefined
    if (isDone) return this.open('DownloadPersonalDetails', {}, { insteadOf: 'DownloadPersonalDetails' })
  }
}

/** The member picks one card, or all. The link on the personal details form opens this one. */
export class DownloadPersonalDetailsOLD extends Screen('AccountPage', 'DownloadPersonalDetailsOLD') {
  /** A card number, "ALL", or empty. */
  Cardno = ''
  ShowCardDetails = true
  downloads: Downloads | undefined = undefined
  cards = this.query(memberCards, { limit: 0 })

  get card() {
    return this.cards.value.find(({ CardNumber }) => CardNumber === this.Cardno)
  }

  OnClickToggleInfoButton() {
    this.ShowCardDetails = !this.ShowCardDetails
  }

  UpdateCardDetailsUpdateCardDetailsEvent(_name: string, EventCardDetailsCardNo: string) {
    this.OnClickToggleInfoButton()
    this.Cardno = EventCardDetailsCardNo
  }

  DownloadOnClick() {
    const chosen = this.cards.value.filter(({ CardNumber }) => [CardNumber, 'ALL'].includes(this.Cardno))
    if (chosen.length === 0) return this.popup.notice(NO_CARD)
    this.downloads ??= new Downloads(chosen)
  }

  OKOnClickShowDownloadCompleted() {
    if (!this.downloads?.has('failed')) this.Cardno = ''
    this.downloads = undefined
  }
}
