/*
 * Offers a code or a security question as proof for recovering an email address, and opens the
 * matching screen with the data passed in. The question is fetched on opening; when it arrives, a
 * preferred method skips the choice and takes this screen's place in the history. The click
 * handlers use the same two private openers without replacing, so going back returns to the
 * choice.
 */
import { HOTLINE_TEXT } from '@/core/hotline'
import { BY_CODE, BY_QUESTION } from '@/core/member'
import { email, secret, text } from '@/model/fields'
import type { TextTextRecord } from '@/model/operations/recovery'
import { ForgotEmailQuestion } from '@/model/operations/recovery'
import type { OpenOptions } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { fetchedQuestion } from './steps'

/** Lets the member choose how to prove that the account is theirs, unless they have a preferred method. */
export class ForgotEmailStep2 extends Screen(
  'ForgotCredentials',
  'ForgotEmailStep2',
  { CardNumber: secret(), MobileNumber: text(), Email: email(), SecPref: text(), Fname: text() },
  { guests: true },
) {
  /**
   * `onDemand` leaves the start of the fetch to `OnInitialize`, which first makes sure that there
   * is a card number.
   */
  GetSecQuestion = this.data(ForgotEmailQuestion, { onDemand: true, after: (): unknown => this.RedirectAfterFetch() })

  override OnInitialize() {
    return this.CardNumber === '' ? this.open('ForgotEmailStep1') : this.GetSecQuestion.refresh()
  }

  RedirectAfterFetch() {
    // Without a mobile number no preference is followed, not even one for questions: the member
    // stays on the choice.
    if (this.MobileNumber === '') return
    // Going back to this screen would open the next one again at once.
    const replace = { insteadOf: 'ForgotEmailStep2' }
    if (this.SecPref === BY_QUESTION) return this.openQuestion(this.GetSecQuestion.value.Response, replace)
    if (this.SecPref === BY_CODE) return this.openCode(replace)
  }

  OnClickCode() {
    if (this.MobileNumber !== '') return this.openCode()
    this.popup.notice(`Your account has no registered mobile number for OTP verification. ${HOTLINE_TEXT}`)
  }

  OnClickQuestion() {
    return this.busy(async () => {
      const question = await fetchedQuestion(this.GetSecQuestion)
      // An empty id means that the account has no question, and a notice takes the place of a
      // screen with nothing to ask.
      if (question.SecQId !== '') return this.openQuestion(question)
      this.popup.notice(`Your account has no registered security questions. ${HOTLINE_TEXT}`)
    })
  }

  private openCode(options?: OpenOptions): Promise<void> {
    const { CardNumber, MobileNumber, Email, Fname } = this
    return this.open('FCOTP', { Type: 'FGEMAIL', CardNumber, MobileNumber, EmailAddress: Email, FirstName: Fname }, options)
  }

  private openQuestion({ SecQId, SecQuestion }: TextTextRecord, options?: OpenOptions): Promise<void> {
    const account = { RegEmail: this.Email, CardNoToBlock: this.CardNumber, Fname: this.Fname }
    return this.open(
      'FCSecurityQuestion',
      { ReqType: 'FGEMAIL', WithOTP: 'False', SecQId, RandomSecQuestion: SecQuestion, ...account },
      options,
    )
  }
}
