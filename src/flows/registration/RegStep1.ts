/*
 * Verifies a card in two passes. A complete number goes through checkCard, whose result decides
 * whether the name field appears, the screen reloads or a temporary card may continue to RegStep3.
 * SubmitOnClick then sends number and name together, and opens RegOTP or shows the refusal.
 */
import { EventTrack } from '@/core/analytics'
import { CheckNetworkConnection } from '@/core/network'
import { GetPromptsMessage } from '@/core/prompts'
import { CARDVER_Validation, REG1_Validation } from '@/core/validations'
import { DONE } from '@/model/memberService'
import type { RegVerAPIRec } from '@/model/operations/registration'
import {
  ALREADY_REGISTERED,
  PERSONALISED_CARD,
  RegCardVerification,
  RegVerification,
  TEMPORARY_CARD,
} from '@/model/operations/registration'
import { oneLine } from '@/model/texts'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { endRegistration } from '@/ui/verify/registration'

export const CARD_DIGITS = 16

/** Checks the card as soon as its number is complete, then asks for the name on it. */
export class RegStep1 extends Screen('Registration', 'RegStep1', {}, { guests: true }) {
  TempCardNumber = ''
  CardName = ''
  ShowCardName = false
  /** The form was submitted, so empty fields are marked. */
  isSubmitted = false

  override OnInitialize() {
    const { PopupHidden: Hidden, ResponseMessage: Message } = CheckNetworkConnection()
    this.popup.show({ Hidden, Message })
  }

  get isNumberMissing() {
    return this.TempCardNumber.length < CARD_DIGITS
  }

  get isNameMissing() {
    return this.CardName.trim() === ''
  }

  async OnChangeCardNumber(text: string) {
    this.TempCardNumber = text
    // The text is stored first, so a partial number stays in the field: 15 digits stop here, and
    // the 16th starts the check.
    if (this.isNumberMissing) return
    // Fetching the prompt can fail as well, so it has a handler of its own that falls back to
    // errorMessage.
    const showFailure = async () => this.popup.notice(await handled('RegStep1.Prompt', () => GetPromptsMessage(0), errorMessage))
    await this.busy(() => handled('RegStep1.OnChangeCardNumber', () => this.checkCard(text), showFailure))
  }

  private async checkCard(CardNumber: string) {
    // The name field belongs to the number that was checked before.
    this.ShowCardName = false
    const { Response } = await this.call(RegCardVerification, { cardnum: CardNumber, dob: '-' })
    const { Popup, Result } = await CARDVER_Validation(Response.MessageCode)
    this.ShowCardName = Result.ShowCardName
    // Clears the marks of an earlier submit, so a name field that has just appeared is not marked
    // as empty at once.
    this.isSubmitted = false
    const inputs = { TAVOType: TEMPORARY_CARD, CardNumberStep1: CardNumber, NameOnCard: this.CardName }
    this.popup.show({
      ...Popup,
      onClose: () => Result.Reload && this.open('RegStep1', {}, { insteadOf: 'RegStep1' }),
      // Confirming moves on for a temporary card alone. With another ContinueType it opens
      // nothing.
      onConfirm: () => Result.ContinueType === TEMPORARY_CARD && this.open('RegStep3', inputs),
    })
  }

  async SubmitOnClick() {
    // The check has failed or refused the card. Submitting tries it again.
    if (!this.isNumberMissing && !this.ShowCardName) return this.OnChangeCardNumber(this.TempCardNumber)
    this.isSubmitted = true
    await this.busy(async () => {
      // A partial number counts as none: with 12 digits, REG1_Validation receives an empty string.
      const CardNumber = this.isNumberMissing ? '' : this.TempCardNumber
      const NameOnCard = oneLine(this.CardName)
      const { Popup, Result } = await REG1_Validation(CardNumber, !this.isNameMissing)
      if (!Result.IsValid) return this.popup.show(Popup)
      const { Response } = await this.call(RegVerification, { cardnum: CardNumber, cardname: NameOnCard })
      if (Response.MessageCode !== DONE) return this.showRefusal(Response)
      EventTrack('Registration', 'OnTap Submit Card')
      // Step 1 sends the code to the number that the server returned for this card, not to one the
      // member typed.
      await this.open('RegOTP', { Step: 1, CardNumber, NameOnCard, MobileNumber: Response.Mobile, TAVOType: PERSONALISED_CARD })
    })
  }

  private showRefusal({ MessageCode, MessageText }: RegVerAPIRec) {
    // A card that is already registered gets a popup with a way on, through endRegistration. Other
    // refusals show their text and leave the form open.
    if (MessageCode !== ALREADY_REGISTERED) return this.popup.error(MessageText)
    this.popup.confirm(MessageText, endRegistration, { MessageType: 2, ConfirmText: 'CONTINUE' })
  }

  OnClickApply() {
    return this.open('OSScreen')
  }
}
