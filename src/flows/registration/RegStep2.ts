import { integer, phoneNumber, secret, text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { GetMonthsList, GetYearsList, RegExpDOB } from '@/model/operations/registration'
import { showDate } from '@/runtime/clock'
import { Screen } from '@/runtime/part'
import { birthDateOf } from './dates'

/** Proves the card by birth date and expiry, for a holder whom no code reaches. */
export class RegStep2 extends Screen(
  'Registration',
  'RegStep2',
  { CardNumber: secret(), NameOnCard: text(), TAVOType: integer(), MobileNumber: phoneNumber() },
  { guests: true },
) {
  TempBDAY = ''
  SelectedMonth = 0
  SelectedYear = 0
  /** The form was submitted, so faulty fields are marked. */
  isSubmitted = false

  GetMonthsList = this.data(GetMonthsList)
  GetYearsList = this.data(GetYearsList)

  override OnInitialize() {
    if (this.CardNumber === '') return this.open('RegStep1')
  }

  get BirthDate() {
    return birthDateOf(this.TempBDAY)
  }

  async SUBMITOnClick() {
    this.isSubmitted = true
    if (this.BirthDate === '' || this.SelectedMonth === 0 || this.SelectedYear === 0) return
    const { CardNumber, NameOnCard, TAVOType, MobileNumber } = this
    const expdate = `${String(this.SelectedMonth).padStart(2, '0')}-${this.SelectedYear}`
    await this.busy(async () => {
      const { Response } = await this.call(RegExpDOB, { cardnum: CardNumber, dob: showDate(this.BirthDate), expdate })
      if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText, () => this.startOver())
      // The number on record needs no code. Going back must not open the code screen, which would send another one.
      const inputs = { CardNumberStep1: CardNumber, NameOnCard, TAVOType, ReqMobile: MobileNumber }
      await this.open('RegStep3', inputs, { insteadOf: 'RegOTP' })
    })
  }

  private startOver() {
    const { CardNumber, NameOnCard, TAVOType, MobileNumber } = this
    return this.open('RegStep2', { CardNumber, NameOnCard, TAVOType, MobileNumber }, { insteadOf: 'RegStep2' })
  }

  OnClickBack() {
    return this.open('RegStep1', {}, { insteadOf: 'RegStep1' })
  }
}
