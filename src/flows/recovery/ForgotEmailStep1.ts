/*
 * Looks up the account behind a typed card number and leads on to the ways of recovering its email
 * address. The button handler refuses empty input, then runs the lookup as busy and turns a thrown
 * error into a popup. The lookup rules out a refusal, a card without an account and an inactive
 * account, in this order; what is left ends in a popup whose closing opens the next screen.
 */
import type { FCMemberDetailRec } from '@/model/memberService'
import { DONE } from '@/model/memberService'
import { GetFirstName } from '@/model/operations/signin'
import { ForgotEmail } from '@/model/operations/verification'
import { errorMessage, handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { backToLogin } from './steps'

/** Finds the account of a card. */
export class ForgotEmailStep1 extends Screen('ForgotCredentials', 'ForgotEmailStep1', {}, { guests: true }) {
  CardCodeInput = ''

  async ButtonOnClick() {
    if (this.CardCodeInput === '') return this.popup.error('Please enter your card number.')
    const showError = (error: Error) => this.popup.error(errorMessage(error))
    await this.busy(() => handled('ForgotEmailStep1.ButtonOnClick', () => this.findAccount(this.CardCodeInput), showError))
  }

  private async findAccount(cardnum: string) {
    const { Response } = await this.call(ForgotEmail, { cardnum })
    const { MessageCode, MessageText, AccountDetails, MemberDetails } = Response
    if (MessageCode !== DONE) return this.popup.error(MessageText)
    if (MemberDetails.Email === '') {
      return this.popup.notice('This card belongs to no account yet. Please register it first.', () => this.open('RegStep1'))
    }
    // The status is a text, so it is compared with "true": as a plain condition, "false" would
    // pass too.
    if (AccountDetails.AccountStatus !== 'true') return this.popup.error(MessageText, () => backToLogin(this))
    this.popup.success('We have found your account. Please confirm that it is you.', () => this.openChoice(cardnum, MemberDetails))
  }

  /**
   * The first name is not part of the lookup's data used here, so it takes a call of its own
   * before the next screen can open.
   */
  private async openChoice(CardNumber: string, { Email, MobileNo }: FCMemberDetailRec) {
    const { Response } = await this.call(GetFirstName, { cardnum: CardNumber })
    await this.open('ForgotEmailStep2', { CardNumber, MobileNumber: MobileNo, Email, Fname: Response.FirstName, SecPref: '0' })
  }
}
