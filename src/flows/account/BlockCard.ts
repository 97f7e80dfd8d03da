import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { groupedCardNumber, withoutBlanks } from '@/core/cardFormat'
import { isPremiumNumber, memberCards } from '@/core/cards'
import { boolean, email, phoneNumber, secret, text } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { shownNumber } from '@/ui/cards/card'
import { startVerification } from '@/ui/verify/start'

/** Reports a card as lost. The verification blocks the card, and opens this screen again with the result. */
export class BlockCard extends Screen(
  'AccountPage',
  'BlockCard',
  {
    // The verification uses the member's stored address and number, whatever these two say.
    RegEmail: email(),
    MobileNo: phoneNumber(),
    IsSuccess: boolean(),
    IsFailed: boolean(),
    FailedMessage: text(),
    BlockedCardNo: secret(),
  },
  { resultInputs: ['IsSuccess', 'IsFailed', 'FailedMessage', 'BlockedCardNo'] },
) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards] })
  /** The chosen card's number, in groups. */
  TavoNo = ''
  tavocardtype = ''
  /** The list of cards is open again after a choice. */
  ShowCard = false

  override OnReady() {
    TrackLayoutScreen('Block Lost Card Page')
    if (this.IsSuccess) this.popup.success(`Your card ${groupedCardNumber(this.BlockedCardNo)} has been blocked.`)
    if (this.IsFailed) this.popup.error(this.FailedMessage)
  }

  CardDetails2Event(_name: string, CardNumber: string, ShowCard: boolean) {
    this.ShowCard = ShowCard
    this.TavoNo = shownNumber({ CardNumber })
    this.tavocardtype = isPremiumNumber(CardNumber) ? 'Vadidevi  ' : 'TAVO  '
  }

  OnClickToggleInfoButton() {
    this.ShowCard = !this.ShowCard
    return this.GetUserCardsByCurrentUserId.refresh()
  }

  BlockOnClick() {
    EventTrack('Block Lost Card', 'OnClick Block Card Button')
    if (this.TavoNo === '') return this.popup.error('Please select account')
    const question = `Are you sure you want to block ${this.tavocardtype}${this.TavoNo}? The card can no longer be used afterwards.`
    this.popup.confirm(question, () => this.verify())
  }

  get card() {
    return this.GetUserCardsByCurrentUserId.value.find(({ CardNumber }) => CardNumber === withoutBlanks(this.TavoNo))
  }

  private verify() {
    return startVerification(this, { ReqType: 'LC', CardNumber: withoutBlanks(this.TavoNo), Fname: this.card?.FirstName ?? '' })
  }

  OnAndroidBack() {
    return this.open('CardDetails', {}, { insteadOf: 'CardDetails' })
  }
}
