import { withoutBlanks } from '@/core/cardFormat'
import { isPremiumNumber, markCardsOutdated, memberCards } from '@/core/cards'
import { memberRow } from '@/core/member'
import { boolean } from '@/model/fields'
import { GenerateRefIdLib, OnlinePayment } from '@/model/operations/membership'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { cardRemarks, lastMonth, shownNumber } from '@/ui/cards/card'

/** The member picks a card that is due, and pays for its renewal. */
export class OnlineRenewal extends Screen(
  'AccountPage',
  'OnlineRenewal',
  { isPaymentMissing: boolean() }, // cancelled, not yet booked, or not known
  { resultInputs: ['isPaymentMissing'] },
) {
  /** The list is shown in place of the picked card. */
  ShowCard = true
  /** The picked card's number in groups of four; empty until one is picked. */
  TavoNo = ''
  tavocardtype = ''
  tavocardname = ''
  private cards = this.query(memberCards, { limit: 0, follows: [LocalUserCards] })

  private get card() {
    return this.cards.value.find(card => shownNumber(card) === this.TavoNo)
  }

  get cardexpiry() {
    return this.card && lastMonth(this.card)
  }

  get pointbalance() {
    return this.card?.Balance
  }

  get cardstatus() {
    return this.card && cardRemarks(this.card)
  }

  override OnInitialize() {
    // A popup, because the list's own connection error would replace a short message.
    if (this.isPaymentMissing) this.popup.notice('We have not seen a payment yet. If you have paid, please do not pay again.')
  }

  CardDetails2Event(name: string, number: string, ShowCard: boolean) {
    this.ShowCard = ShowCard
    if (ShowCard) return
    this.TavoNo = shownNumber({ CardNumber: number })
    this.tavocardtype = isPremiumNumber(number) ? 'Vadidevi' : 'TAVO'
    this.tavocardname = name
  }

  /** Back to the list. The pick is dropped, so that the button never pays for a card that is not shown. */
  OnClickToggleInfoButton() {
    this.ShowCard = true
    this.TavoNo = ''
  }

  async RenewCardOnClick() {
    if (this.TavoNo === '') return this.feedback('info', 'No Card number')
    await this.busy(async () => {
      const member = await memberRow()
      const { ReferenceId } = await this.call(GenerateRefIdLib, {})
      const { IPayURL } = await this.call(OnlinePayment, {
        ...OnlinePayment.inputs(),
        InEmail: member?.Email ?? '',
        InContact: member?.MobileNo ?? '',
        InName: this.tavocardname,
        InRefNo: ReferenceId,
        InCardNo: withoutBlanks(this.TavoNo),
        ProcessType: 'RENEWAL',
      })
      // The app may be closed while the member pays.
      await markCardsOutdated()
      await this.open('IPAY88', { Request: 'RENEWAL', URL: IPayURL })
    })
  }
}
