import { boolean, email, secret, text } from '@/model/fields'
import { FetchSeqQueAPI, RegSecQuestion } from '@/model/operations/registration'
import { Screen } from '@/runtime/part'

const NONE = { QId: '', answer: '' }

/** Three security questions, on the way to adding a card to an account that exists. */
export class RegSecurityQuestion extends Screen(
  'Registration',
  'RegSecurityQuestion',
  { CardNumber: secret(), RegRequest: boolean(), MobileNumber: text(), Email: email(), Password: secret() },
  { guests: true },
) {
  Questions: readonly (typeof NONE)[] = [NONE, NONE, NONE]
  FetchSeqQueAPI = this.data(FetchSeqQueAPI)

  override OnInitialize() {
    if (this.Email === '') return this.open('RegStep1')
  }

  SetSecurityQuestion(Position: number, QId: string, answer: string) {
    this.Questions = this.Questions.with(Position - 1, { QId, answer })
  }

  async NEXTOnClick() {
    const { Questions, CardNumber, MobileNumber, Email, Password } = this
    if (Questions.some(({ QId, answer }) => QId === '' || answer.trim() === '')) return this.popup.error('Please fill-up all the fields')
    if (new Set(Questions.map(({ QId }) => QId)).size < Questions.length) return this.popup.error('Duplicate question not allowed')
    const [first = NONE, second = NONE, third = NONE] = Questions
    await this.busy(async () => {
      await this.call(RegSecQuestion, {
        SecQuestion: { SecQuestion1: first.QId, SecQuestion2: second.QId, SecQuestion3: third.QId },
        QueAnswer: { QueAnswer1: first.answer, QueAnswer2: second.answer, QueAnswer3: third.answer },
        Email,
      })
      if (!this.RegRequest) return this.open('Home')
      await this.open('RegOTP', { Step: 2, CardNumber, MobileNumber, Email, Password }, { insteadOf: 'RegSecurityQuestion' })
    })
  }
}
