import { memberCards, primaryCard } from '@/core/cards'
import { secret, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { VirtualTimeout } from '@/model/operations/account'
import { errorMessage, handled, inBackground } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { after } from '@/runtime/timers'
import { LocalUserCards } from '@/store/tables'
import { cardRemarks } from '@/ui/cards/card'
import { expiryInput, showCard } from '@/ui/shell/menus/virtualCard'
import { askForCode } from './cardCode'
import { loadRenderer } from './GenerateQRCode'

const MONTHS = ['JAN', 'FEB', 'MAR', 'APR', 'MAY', 'JUN', 'JUL', 'AUG', 'SEPT', 'OCT', 'NOV', 'DEC']

/** How long the card takes to turn, as in its styles. */
const TURN_MS = 1000

/** The card that a member shows at the till. It is drawn from the inputs at once; the code of its QR side follows. */
export class VCscreen extends Screen(
  'VirtualCard',
  'VCscreen',
  {
    Link: secret(), // the text of the QR side
    tavocardno: secret(),
    tavocardtype: text(), // 001 regular, any other premium
    tavoname: text(),
    tavocarddob: secret(),
    tavocardgender: text(),
    tavocardsequence: text(),
    tavocardexpirydate: text(), // month and year: 052027
  },
  { guests: true },
) {
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards], after: (): unknown => this.OnAfterFetchCards() })
  /** The card chooser is open. */
  ShowCard = false
  /** The card side is in view. */
  Front = true
  /** How far the card has turned. It always turns the same way round. */
  Degree = 0
  /** 1 after the first tap of a pair. */
  Summation = 0
  /** Why the code has not come. */
  CodeProblem = ''

  private stopTimer = () => {}
  private isAskingForCode = false

  get IsPremium() {
    return this.tavocardno !== '' && this.tavocardtype !== '001'
  }

  /** The card as it is stored on the phone. */
  get Card() {
    return this.GetUserCardsByCurrentUserId.value.find(({ CardNumber }) => CardNumber === this.tavocardno)
  }

  /** The server gives no code for a blocked card. */
  get IsBlocked() {
    return this.Card !== undefined && cardRemarks(this.Card) === 'Blocked'
  }

  get HasNoCard() {
    const { fetched, value } = this.GetUserCardsByCurrentUserId
    return this.tavocardno === '' && fetched && value.length === 0
  }

  /** `SEPT 2027` */
  get Expiry() {
    const date = this.Card ? expiryInput(this.Card) : this.tavocardexpirydate
    return `${MONTHS[Number(date.slice(0, 2)) - 1] ?? ''} ${date.slice(2, 6)}`
  }

  async OnAfterFetchCards() {
    if (this.Card) return this.GetCode(this.Card)
    // The inputs are gone after a reload, and going back may bring a card that has left the account.
    const card = await primaryCard()
    if (card) await showCard(this, card)
  }

  private GetCode(card: LocalUserCardsRec) {
    if (this.Link !== '' || this.isAskingForCode || this.IsBlocked) return
    this.isAskingForCode = true
    inBackground('VirtualCard', loadRenderer)
    const stop = askForCode(this.call, card, {
      onCode: code => {
        this.Link = code
        if (!this.Front) inBackground('VirtualCard', () => this.CallSetTimeoutNew())
      },
      onError: error => {
        this.CodeProblem = errorMessage(error)
      },
    })
    this.onLeave(stop)
  }

  // ---- Turning the card

  /** Every second tap turns the card, however much time lies between the two. */
  async DoubleClick() {
    this.Summation = 1 - this.Summation
    if (this.Summation === 1) return
    this.Front = !this.Front
    this.Degree += 180
    this.stopTimer()
    // The QR side's timer starts only when its code is there.
    if (this.Link !== '') await this.CallSetTimeoutNew()
  }

  /** Without the server's answer the card stays as it is. A member at the till needs no message about that. */
  async CallSetTimeoutNew() {
    const answer = await handled('VirtualCard', () => this.call(VirtualTimeout, {}))
    if (!answer) return
    this.stopTimer()
    // Opening the screen again must not interrupt the turn, nor lose the first tap of a double tap.
    const afterTurn = () => this.Summation === 0 && !this.ShowCard && this.timevalidation()
    this.stopTimer = this.Front ? after(TURN_MS, afterTurn) : after(answer.SetTimeout, () => this.timevalidation())
    this.onLeave(this.stopTimer)
  }

  /** Opens the screen afresh, on the card side. */
  timevalidation() {
    const { Link, tavocardno, tavocardtype, tavoname, tavocarddob, tavocardgender, tavocardsequence, tavocardexpirydate } = this
    const inputs = { Link, tavocardno, tavocardtype, tavoname, tavocarddob, tavocardgender, tavocardsequence, tavocardexpirydate }
    return this.open('VCscreen', inputs, { insteadOf: 'VCscreen' })
  }

  // ---- Choosing another card

  ToggleCards() {
    this.ShowCard = !this.ShowCard
  }

  VirtualCardDetailsEvent(
    NameOnCard: string,
    CardNumber: string,
    CardExpiry: string,
    CardType: string,
    Sequence: string,
    DOB: string,
    Gender: string,
  ) {
    return showCard(this, { NameOnCard, CardNumber, CardExpiry, CardType, Sequence, DOB, Gender })
  }
}
