import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { groupedCardNumber, withoutBlanks } from '@/core/cardFormat'
import { cardIn, memberCards, primaryCard, UpdateLocalUserCardStorage } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { loginEmail } from '@/core/loginEmail'
import { memberRow } from '@/core/member'
import { boolean, secret, text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { PointsTransferChecker } from '@/model/operations/account'
import { GetFirstName } from '@/model/operations/signin'
import { EmailSend } from '@/model/operations/verification'
import { hasNameWords } from '@/model/texts'
import { handled, inBackground } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { isBlocked } from '@/ui/cards/card'
import { transferProblem } from '@/ui/verify/openTransfer'
import { startVerification } from '@/ui/verify/start'
import { transferMail } from './transferMail'

type Field = 'CardNumber' | 'NameOnCard' | 'Amount'
type Errors = Partial<Record<Field | 'Source', string>>

/** The form that moves points to another card. The verification moves them, and opens this screen again with the result. */
export class PTScreen extends Screen(
  'PointsTransfer',
  'PTScreen',
  {
    isTransferSuccess: boolean(),
    isSrcCardNoSuccess: secret(),
    isDescCardNoSuccess: secret(),
    isAmountSuccess: text(),
    PopUpBoolean: boolean(), // the transfer has failed
    FailedMessage: text(),
    // The entries are inputs, so they are still there when the member comes back from the code.
    ChangeCardNo: secret(), // the card that the points leave
    CardNumber: secret(), // the card that gets them
    NameOnCard: text(),
    Amount: text(),
  },
  { resultInputs: ['isTransferSuccess', 'isSrcCardNoSuccess', 'isDescCardNoSuccess', 'isAmountSuccess', 'PopUpBoolean', 'FailedMessage'] },
) {
  ChangeName = ''
  ChangePoints = ''
  ChangeCardType = ''
  ChangeCount = 0
  showSources = false
  Errors: Errors = {}
  private cards = this.query(memberCards, { follows: [LocalUserCards] })

  override OnReady() {
    TrackLayoutScreen('Points Transfer Page')
    if (this.isTransferSuccess) this.popup.success(this.successText, () => this.ActionButtonSuccess())
    if (this.PopUpBoolean) this.popup.error(this.FailedMessage)
  }

  // ---- Filling in

  CardInfoEvent1(CardNumber: string, name: string, points: string, type: string, count: number) {
    // The list of cards may be open when the stored cards change.
    this.UpdateName(name, CardNumber, points, this.showSources, type)
    this.ChangeCount = count
  }

  ChangeSourceCardOnClick() {
    this.showSources = !this.showSources
  }

  UpdateName(name: string, CardNumber: string, points: string, showSources: boolean, type: string) {
    this.showSources = showSources
    this.ChangeName = name
    this.ChangeCardNo = groupedCardNumber(CardNumber)
    this.ChangePoints = points
    this.ChangeCardType = type
    // The amount may have been too high only for the card before.
    this.Errors = { ...this.Errors, Source: undefined, Amount: undefined }
  }

  OnEdit(field: Field, value: string) {
    this[field] = value
    this.Errors = { ...this.Errors, [field]: undefined }
  }

  // ---- Submitting

  private get destination() {
    return this.CardNumber.replace(/\s/g, '')
  }

  private get source() {
    return cardIn(this.cards.value, withoutBlanks(this.ChangeCardNo))
  }

  private get isTooMuch() {
    return this.source !== undefined && readFigure(this.Amount) > readFigure(this.source.Balance)
  }

  private check(): Errors {
    const errors: Errors = {}
    const { source } = this
    if (this.ChangeCardNo === '') errors.Source = 'Please choose the card to transfer from.'
    else if (source && isBlocked(source)) errors.Source = 'This card is blocked. Please choose another one to transfer from.'
    if (this.destination.length !== 16) errors.CardNumber = 'Please enter all 16 digits of the card number.'
    else if (this.destination === withoutBlanks(this.ChangeCardNo))
      errors.CardNumber = 'Please enter another card than the one to transfer from.'
    if (this.NameOnCard.trim() === '') errors.NameOnCard = 'Please enter the name on the card.'
    if (readFigure(this.Amount) <= 0) errors.Amount = 'Please enter the number of points to transfer.'
    else if (source && !errors.Source && this.isTooMuch)
      errors.Amount = `Your card has only ${showFigure(readFigure(source.Balance))} points.`
    return errors
  }

  async ActionButtonSubmit() {
    EventTrack('Points Transfer', 'OnClick Submit Button')
    await this.busy(async () => {
      // While a catalogue is being stored, the form can be filled in before its card has been read.
      this.ChangeCardNo ||= groupedCardNumber((await primaryCard())?.CardNumber ?? '')
      // The card may have got points since its balance was stored.
      if (this.isTooMuch) await handled('PTScreen.RefreshCards', () => this.fetchCards())
      this.Errors = this.check()
      if (Object.keys(this.Errors).length === 0) await this.checkCardsAndVerify()
    })
  }

  private async fetchCards() {
    const cards = await UpdateLocalUserCardStorage(await loginEmail())
    await this.cards.refresh()
    return cards
  }

  private async checkCardsAndVerify() {
    const problem = await transferProblem(() => this.fetchCards())
    if (problem) return this.popup.notice(problem.text, problem.onClose)
    const { ResponseCode, ResponseText, ResponseDestName } = await this.call(PointsTransferChecker, {
      emailaddress: await loginEmail(),
      sourceCardNo: withoutBlanks(this.ChangeCardNo),
      DestCardNo: this.destination,
    })
    if (ResponseCode !== DONE) return this.popup.error(ResponseText || 'Points cannot be transferred between these cards.')
    // The server may leave out the middle name, or the whole name.
    if (!hasNameWords(this.NameOnCard, ResponseDestName)) {
      this.Errors = {
        NameOnCard: 'This is not the name on that card. Please check the number, and enter the whole name as it is printed on the card.',
      }
      return
    }
    // The field also accepts "5." and ".5", which the server does not.
    const PtAmount = this.Amount.replaceAll(',', '').replace(/\.$/, '').replace(/^\./, '0.')
    await startVerification(this, { ReqType: 'PT', CardNumber: this.ChangeCardNo, PtDestCardNo: this.destination, PtAmount })
  }

  // ---- After a transfer

  private get successText() {
    const points = showFigure(readFigure(this.isAmountSuccess))
    return `You have successfully transferred ${points} points to card\n${groupedCardNumber(this.isDescCardNoSuccess)}`
  }

  /** Closes the notice and sends the confirmation mail. A failure here must not read as if the transfer had failed. */
  async ActionButtonSuccess(): Promise<void> {
    const mail = await handled('PTScreen.ActionButtonSuccess', () => this.composeMail())
    if (!mail) {
      const text = `${this.successText}\n\nThe confirmation mail could not be sent.`
      return this.popup.confirm(text, () => this.ActionButtonSuccess(), { MessageType: 1, ConfirmText: 'Try again', CancelText: 'Close' })
    }
    this.isTransferSuccess = false
    const warn = () => this.feedback('warning', 'Your points are transferred, but the confirmation mail may not reach you.')
    inBackground('PTScreen.ActionButtonSuccess', () => handled<unknown>('PTScreen.EmailSend', () => this.call(EmailSend, mail), warn))
  }

  private async composeMail() {
    const [member, cards] = await Promise.all([memberRow(), memberCards()])
    return transferMail({
      email: member?.Email ?? '',
      amount: this.isAmountSuccess,
      source: this.isSrcCardNoSuccess,
      sourceFirstName: cards.find(({ CardNumber }) => CardNumber === this.isSrcCardNoSuccess)?.FirstName ?? '',
      destination: this.isDescCardNoSuccess,
      destinationFirstName: await this.GetDestFistName(this.isDescCardNoSuccess),
    })
  }

  private async GetDestFistName(cardnum: string) {
    const { Response } = await this.call(GetFirstName, { cardnum })
    return Response.MessageCode === DONE ? Response.FirstName.replaceAll('!', '') : ''
  }
}
