import { boolean } from '@/model/fields'
import { CODE_DONE } from '@/model/memberService'
import { CurrentOS } from '@/model/operations/member'
import { BlockAccount, OTPGen, OTPVal, SendEmailBA } from '@/model/operations/verification'
import { maskedNumber } from '@/model/texts'
import { errorMessage, handled, inBackground } from '@/runtime/errors'
import { Block } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { every } from '@/runtime/timers'
import { PendingRec, signOut } from './pending'
import { finish } from './requests'

const TOO_MANY_WRONG = 'You have exceeded the number of allowed attempts to verify your mobile number.'

/**
 * Asks for the code from a text message, then finishes the pending operation. It does not send the first code:
 * its host does, or the screen before.
 */
export class OTPTemplate extends Block(
  'Common',
  'OTPTemplate',
  { ...PendingRec.fields, WithSecQuestions: boolean() },
  { VerificationAccepted: [] },
) {
  SMScode = ''
  /** The code was submitted with fewer than six digits. */
  Incomplete = false
  /** Refused codes since the last resend. */
  ErrorCount = 0
  /** The last code was refused, or could not be checked. */
  IsError = false
  /** A code whose check got no answer. It may have been right, and works only once. */
  private uncheckedCode = ''
  ResendAttempt = 0
  /** Seconds until the resend link works again. */
  CounterValue = 0
  /** "ios" or "android"; empty until the server has answered. */
  OStype = ''

  /** Who begins a registration has only shown a card's number and name so far. */
  get shownNumber() {
    return this.ReqType === 'REG1' ? maskedNumber(this.MobileNumber) : this.MobileNumber
  }

  /** The code can be entered without the answer, so nothing waits for it and a failure is only traced. */
  override OnInitialize() {
    inBackground('OTPTemplate.OnInitialize', async () => {
      this.OStype = (await this.call(CurrentOS, {})).OperatingSystem.toLowerCase()
    })
  }

  OnChangeCode(code: string) {
    this.SMScode = code
    this.Incomplete = false
  }

  async OnClickNext() {
    this.Incomplete = this.SMScode.length < 6
    if (this.Incomplete) return
    const showError = (error: Error) => {
      this.IsError = true
      this.reportOutcome('error', errorMessage(error))
    }
    await this.busy(() => handled('OTPTemplate.OnClickNext', () => this.checkCode(), showError))
  }

  private async checkCode() {
    const { CardNumber: cardnum, MobileNumber: mobile, SMScode: pincode } = this
    const isRepeat = pincode === this.uncheckedCode
    this.uncheckedCode = pincode
    const { Response } = await this.call(OTPVal, { cardnum, mobile, pincode })
    this.uncheckedCode = ''
    this.IsError = Response.MessageCode !== CODE_DONE
    // A code works once, even if the operation then fails.
    this.SMScode = ''
    if (this.IsError && isRepeat) {
      const Message = 'This code may have been used when the connection was lost. Please click here to resend a new OTP.'
      this.popup.show({ Message, links: { here: () => this.ResendCodePopup() } })
    } else if (this.IsError) this.SetupMessagePrompt(Response.MessageCode)
    else await finish(this)
  }

  SetupMessagePrompt(ResponseCode: string) {
    this.ErrorCount += 1
    if (ResponseCode === 'DOV-1012') return this.popup.error('Your OTP has already expired.')
    if (this.ErrorCount < settings.WrongAnswerMaxAllowable) return this.popup.error('The OTP you entered is incorrect. Please try again.')
    const resend = () => this.ResendCodePopup()
    if (this.ReqType !== 'REG1') {
      return this.popup.show({
        Message: `${TOO_MANY_WRONG} Please click here to resend a new OTP.`,
        MessageType: 0,
        links: { here: resend },
      })
    }
    this.popup.show({
      Message: `${TOO_MANY_WRONG} You may choose to request for new OTP or proceed with an alternative security method.`,
      MessageType: 0,
      links: { 'new OTP': resend, 'alternative security method.': () => this.RedirectAlternativeSecurity() },
    })
  }

  /** The resend link of the popup. It works during the countdown too, and the popup closes afterwards. */
  ResendCodePopup() {
    return this.ResendCode()
  }

  async OnClickResend() {
    if (this.CounterValue === 0) await this.busy(() => this.ResendCode())
  }

  private async ResendCode() {
    if (this.ResendAttempt >= settings.ResendMaxAttempt) return this.refuseResend()
    const { Response } = await this.call(OTPGen, { cardnum: this.CardNumber, mobile: this.MobileNumber })
    if (Response.MessageCode !== CODE_DONE) return this.feedback('error', Response.MessageText)
    // Only a code that was sent counts towards blocking the account.
    this.ResendAttempt += 1
    this.ErrorCount = 0
    this.StartTimer()
    this.feedback('success', 'A new code is on its way.')
  }

  private async refuseResend() {
    // During registration there is no account to block.
    if (!this.ReqType.startsWith('REG')) await this.BlockAccount()
    this.popup.error('You have exceeded the number of allowable OTP code requests.', () => this.leave())
  }

  private async BlockAccount() {
    const { Email } = this
    await handled('OTPTemplate.SendEmailBA', () =>
      this.call(SendEmailBA, { To: Email, From: settings.MailSenderAddress, RecipientFirstname: this.Fname }),
    )
    await this.call(BlockAccount, { email: Email })
  }

  private leave() {
    return !this.IsError && this.ReqType === 'REG1' ? this.RedirectAlternativeSecurity() : signOut()
  }

  RedirectAlternativeSecurity() {
    const { CardNumber, MobileNumber, CardName, TAVOType } = this
    return this.open('RegStep2', { CardNumber, MobileNumber, NameOnCard: CardName, TAVOType })
  }

  private StartTimer() {
    this.CounterValue = 11
    const tick = () => {
      this.CounterValue -= 1
      if (this.CounterValue === 0) stop()
    }
    const stop = every(1000, tick, 'resend')
    this.onLeave(stop)
  }
}
