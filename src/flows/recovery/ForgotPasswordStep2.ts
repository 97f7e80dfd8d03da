/*
 * Leads to a new password by a code, a question or a mailed link. `OnInitialize` opens the code
 * step directly if that is preferred and possible; otherwise it fetches a question, and a
 * preference for questions then opens that step. `showsChoice` mirrors these decisions for the
 * view, so they have to change together. Automatic openings replace this screen in the history,
 * while those from a click keep it.
 */
import { BY_CODE, BY_QUESTION } from '@/core/member'
import { boolean, email, phoneNumber, secret, text } from '@/model/fields'
import type { TextTextRecord } from '@/model/operations/recovery'
import { ForgotPasswordQuestion } from '@/model/operations/recovery'
import { errorMessage, handled } from '@/runtime/errors'
import type { OpenOptions } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { sendResetLink } from '@/ui/verify/resetLink'
import { fetchedQuestion } from './steps'

/** Going back to this screen would open the next one again at once, and send another code. */
const REPLACE = { insteadOf: 'ForgotPasswordStep2' }

/** Offers a code, a question or the reset link at once, unless the member has a preferred method. */
export class ForgotPasswordStep2 extends Screen(
  'ForgotCredentials',
  'ForgotPasswordStep2',
  {
    EmailAddress: email(),
    MobileNumber: phoneNumber(),
    CardNumber: secret(),
    FirstName: text(),
    SecPref: text(),
    DisableSecQues: boolean(),
  },
  { guests: true },
) {
  GetSecQuestion = this.data(ForgotPasswordQuestion, { onDemand: true, after: (): unknown => this.OnAfterFetch() })

  override OnInitialize() {
    if (this.EmailAddress === '') return this.open('ForgotPasswordStep1')
    return this.prefersCode ? this.openCode(REPLACE) : this.GetSecQuestion.refresh()
  }

  /**
   * A preference for codes counts only with a mobile number. Without one, the question is fetched
   * and the choice appears.
   */
  private get prefersCode() {
    return this.SecPref === BY_CODE && this.MobileNumber !== ''
  }

  /** False while the screen is about to open the member's preferred method. */
  get showsChoice() {
    // With a preference for questions, a successful fetch leaves this screen, so the choice is
    // needed only after a failure. In the other case, `BY_CODE` with an empty number gives true,
    // as `prefersCode` is then false.
    return this.SecPref === BY_QUESTION ? this.GetSecQuestion.status === 'failed' : !this.prefersCode
  }

  OnAfterFetch() {
    // Without this preference the fetched question simply stays in `GetSecQuestion`, for a later
    // click.
    if (this.SecPref === BY_QUESTION) return this.openQuestion(this.GetSecQuestion.value.Response, REPLACE)
  }

  OnClickCode() {
    return this.openCode()
  }

  OnClickQuestion() {
    return this.busy(async () => this.openQuestion(await fetchedQuestion(this.GetSecQuestion)))
  }

  SendEmail() {
    // The sending is wrapped in `handled`, so a failure ends in a popup and the member can still
    // pick another way.
    const send = () => sendResetLink(this, this.EmailAddress, this.FirstName)
    return this.busy(() => handled('ForgotPasswordStep2.SendEmail', send, error => this.popup.error(errorMessage(error))))
  }

  private openCode(options?: OpenOptions): Promise<void> {
    const { EmailAddress, CardNumber, MobileNumber, FirstName } = this
    return this.open('FCOTP', { Type: 'FGPW', EmailAddress, CardNumber, MobileNumber, FirstName }, options)
  }

  private openQuestion({ SecQId, SecQuestion }: TextTextRecord, options?: OpenOptions): Promise<void> {
    const account = { RegEmail: this.EmailAddress, CardNoToBlock: 'False', Fname: this.FirstName }
    return this.open(
      'FCSecurityQuestion',
      { ReqType: 'FGPW', WithOTP: 'False', SecQId, RandomSecQuestion: SecQuestion, ...account },
      options,
    )
  }
}
