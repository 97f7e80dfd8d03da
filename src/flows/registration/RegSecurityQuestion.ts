/*
 * Collects three questions with answers and saves them for the account of the given address.
 * SetSecurityQuestion replaces Questions on each change, and NEXTOnClick checks the set before it
 * sends it. RegRequest then decides between the code screen and Home.
 */
import { boolean, email, secret, text } from '@/model/fields'
import { FetchSeqQueAPI, RegSecQuestion } from '@/model/operations/registration'
import { Screen } from '@/runtime/part'
import type { ChosenQuestion } from '@/ui/forms/questions'
import { hasDuplicates, isIncomplete, unanswered, withQuestion } from '@/ui/forms/questions'

/** Three security questions, on the way to adding a card to an account that exists. */
export class RegSecurityQuestion extends Screen(
  'Registration',
  'RegSecurityQuestion',
  { CardNumber: secret(), RegRequest: boolean(), MobileNumber: text(), Email: email(), Password: secret() },
  { guests: true },
) {
  Questions = unanswered()
  FetchSeqQueAPI = this.data(FetchSeqQueAPI)

  override OnInitialize() {
    // An empty address means that the inputs are missing, and the questions could not be saved for
    // an account.
    if (this.Email === '') return this.open('RegStep1')
  }

  SetSecurityQuestion(Position: number, QId: string, answer: string) {
    this.Questions = withQuestion(this.Questions, Position, QId, answer)
  }

  async NEXTOnClick() {
    const { Questions, CardNumber, MobileNumber, Email, Password } = this
    if (isIncomplete(Questions)) return this.popup.error('Please fill-up all the fields')
    if (hasDuplicates(Questions)) return this.popup.error('Duplicate question not allowed')
    // The cast relies on the check for incomplete entries above, so it must stay after it.
    const [first, second, third] = Questions as [ChosenQuestion, ChosenQuestion, ChosenQuestion]
    await this.busy(async () => {
      await this.call(RegSecQuestion, {
        SecQuestion: { SecQuestion1: first.QId, SecQuestion2: second.QId, SecQuestion3: third.QId },
        QueAnswer: { QueAnswer1: first.answer, QueAnswer2: second.answer, QueAnswer3: third.answer },
        Email,
      })
      if (!this.RegRequest) return this.open('Home')
      // Takes this screen's place in the history, so going back from the code does not return to
      // questions that were already sent.
      await this.open('RegOTP', { Step: 2, CardNumber, MobileNumber, Email, Password }, { insteadOf: 'RegSecurityQuestion' })
    })
  }
}
