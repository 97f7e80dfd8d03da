import { TrackLayoutScreen } from '@/core/analytics'
import { GetDevicePlatform } from '@/core/device'
import { loginEmail } from '@/core/loginEmail'
import { email, text } from '@/model/fields'
import { InitializeFields, ProcessSQEmailMember, ProcessSQStructureRec, QUESTIONS_MAIL } from '@/model/operations/credentials'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import type { ChosenQuestion } from '@/ui/forms/QuestionPickers'

/** Asks for three new questions with their answers. They count once the mailed link is opened. */
export class SecurityQuestions extends Screen('AccountPage', 'SecurityQuestions', { UserEmail: email(), Redirect: text() }) {
  Questions: readonly ChosenQuestion[] = []
  /** The member has tried to save with an empty field. */
  MarkEmpty = false

  InitializeFields = this.data(InitializeFields, { after: (): void => this.InitializeFieldsOnAfterFetch() })

  override async OnInitialize() {
    this.UserEmail ||= await loginEmail()
  }

  override OnReady() {
    TrackLayoutScreen('Security Question Page')
  }

  InitializeFieldsOnAfterFetch() {
    const { SecQueList, CurrentSecQ1, CurrentSecQ2, CurrentSecQ3 } = this.InitializeFields.value
    this.Questions = [CurrentSecQ1, CurrentSecQ2, CurrentSecQ3].map(QId => ({ questions: SecQueList.SecQuestionList, QId, answer: '' }))
  }

  SecQueOnChange(position: number, QId: string, answer: string) {
    this.Questions = this.Questions.map((question, at) => (at === position - 1 ? { ...question, QId, answer } : question))
  }

  async OnClickSave() {
    const ids = this.Questions.map(({ QId }) => QId)
    const answers = this.Questions.map(({ answer }) => answer.trim())
    this.MarkEmpty = ids.includes('') || answers.includes('')
    if (this.MarkEmpty) return this.popup.error('Please choose three questions and answer each of them.')
    if (new Set(ids).size < ids.length) return this.popup.error('Please choose three different questions.')
    const ProcessSQStructure = ProcessSQStructureRec({
      Type: QUESTIONS_MAIL,
      FirstName: this.InitializeFields.value.FirstNameIni,
      From: settings.MailSenderAddress,
      To: this.UserEmail,
      QRank: JSON.stringify(['1', '2', '3']),
      QID: JSON.stringify(ids),
      Answer: JSON.stringify(answers),
    })
    await this.busy(async () => {
      await this.call(ProcessSQEmailMember, { ProcessSQStructure, Platform: await GetDevicePlatform() })
      // That screen shows the same menu, so it takes the menu's place in the history.
      await this.open('UpdateOptionsSQ', { IsEmailSent: true }, { insteadOf: ['UpdateOptions', 'UpdateOptionsSQ'] })
    })
  }
}
