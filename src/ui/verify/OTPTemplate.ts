import { CODE_DONE } from '../../model/memberService'
import { BlockAccount, OTPGen, OTPVal, SendEmailBA } from '../../model/operations/verification'
import { PopupRec } from '../../model/state'
import { handled, sentence } from '../../runtime/errors'
import { Block } from '../../runtime/part'
import { settings } from '../../runtime/settings'
import { every } from '../../runtime/timers'
import { tellOutcome } from '../shell/outcome'
import { closePopup, failure, PendingRec, signOut, type Told } from './pending'
import { finish } from './requests'

/**
 * Asks for the code that a text message has brought, and finishes the operation that waits for it. Whoever
 * opens the host screen, or the host itself, has the first code sent.
 */
export class OTPTemplate extends Block('Common', 'OTPTemplate', PendingRec.fields, { VerificationAccepted: [] }) {
  SMScode = ''
  /** The code was submitted before it had all its digits. */
  Incomplete = false
  Popup: Told = PopupRec()
  /** Refused codes since the last new one. */
  ErrorCount = 0
  /** The last code was refused, or could not be checked. */
  IsError = false
  ResendAttempt = 0
  /** Seconds until the next code can be asked for. */
  CounterValue = 0

  OnChangeCode(code: string) {
    this.SMScode = code
    this.Incomplete = false
  }

  async OnClickNext() {
    this.Incomplete = this.SMScode.length < 6
    if (this.Incomplete) return
    await this.busy(() =>
      handled(
        'OTPTemplate.OnClickNext',
        () => this.checkCode(),
        error => {
          this.IsError = true
          tellOutcome(this, failure(sentence(error)))
        },
      ),
    )
  }

  private async checkCode() {
    const { CardNumber: cardnum, MobileNumber: mobile, SMScode: pincode } = this
    const { Response } = await this.call(OTPVal, { cardnum, mobile, pincode })
    this.IsError = Response.MessageCode !== CODE_DONE
    // It counts once, whatever comes of the operation.
    this.SMScode = ''
    if (this.IsError) this.SetupMessagePrompt(Response.MessageCode)
    else await finish(this)
  }

  SetupMessagePrompt(ResponseCode: string) {
    this.ErrorCount += 1
    if (ResponseCode === 'DOV-1012') this.Popup = failure('Your OTP has already expired.')
    else if (this.ErrorCount < settings.WrongAnswerMaxAllowable) {
      this.Popup = failure('The OTP you entered is incorrect. Please try again.')
    } else {
      const text = 'You have exceeded the number of allowed attempts to verify your mobile number.'
      this.Popup = { ...failure(text), offersCode: true }
    }
  }

  async OnClickResend() {
    if (this.CounterValue === 0) await this.busy(() => this.ResendCode())
  }

  /** From the popup, which closes unless it has something new to tell. */
  async OnClickHere() {
    const before = this.Popup
    await this.OnClickResend()
    if (this.Popup === before) this.Popup = PopupRec()
  }

  private async ResendCode() {
    if (this.ResendAttempt >= settings.ResendMaxAttempt) return this.refuseResend()
    this.ResendAttempt += 1
    this.StartTimer()
    const { Response } = await this.call(OTPGen, { cardnum: this.CardNumber, mobile: this.MobileNumber })
    if (Response.MessageCode !== CODE_DONE) return this.feedback('error', Response.MessageText)
    this.ErrorCount = 0
    this.feedback('success', 'A new code is on its way.')
  }

  private async refuseResend() {
    // Who registers has no account yet.
    if (!this.ReqType.startsWith('REG')) await this.BlockAccount()
    this.Popup = failure('You have exceeded the number of allowable OTP code requests.', () => this.leave())
  }

  private async BlockAccount() {
    const { Email } = this
    await this.call(SendEmailBA, { To: Email, From: settings.MailSenderAddress, RecipientFirstname: this.Fname })
    await this.call(BlockAccount, { email: Email })
  }

  private leave() {
    if (!this.IsError && this.ReqType === 'UM') return this.open('Login', {}, { insteadOf: 'Login' })
    if (!this.IsError && this.ReqType === 'REG1') return this.RedirectAlternativeSecurity()
    return signOut()
  }

  RedirectAlternativeSecurity() {
    const { CardNumber, MobileNumber, CardName, TAVOType } = this
    return this.open('RegStep2', { CardNumber, MobileNumber, NameOnCard: CardName, TAVOType })
  }

  ClosePopup() {
    return closePopup(this)
  }

  private StartTimer() {
    this.CounterValue = 11
    const stop = every(1000, () => {
      this.CounterValue -= 1
      if (this.CounterValue === 0) stop()
    })
    this.whileHere(stop)
  }
}
