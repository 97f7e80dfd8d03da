import { TrackLayoutScreen } from '@/core/analytics'
import { GetDevicePlatform } from '@/core/device'
import { loginEmail } from '@/core/loginEmail'
import { email, text } from '@/model/fields'
import { InitializeFields, ProcessSQEmailMember, ProcessSQStructureRec, QUESTIONS_MAIL } from '@/model/operations/credentials'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { hasDuplicates, isIncomplete, unanswered, withQuestion } from '@/ui/forms/questions'

/** Asks for three new questions with their answers. They count once the mailed link is opened. */
export class SecurityQuestions extends Screen('AccountPage', 'SecurityQuestions', { UserEmail: email(), Redirect: text() }) {
  Questions = unanswered()
  /** The member has tried to save with an empty field. */
  MarkEmpty = false

  InitializeFields = this.data(InitializeFields, { onDemand: true, after: (): void => this.InitializeFieldsOnAfterFetch() })

  override async OnInitialize() {
    this.UserEmail ||= await loginEmail()
    await this.InitializeFields.refresh()
  }

  override OnReady() {
    TrackLayoutScreen('Security Question Page')
  }

  InitializeFieldsOnAfterFetch() {
    const { SecQueList, CurrentSecQ1, CurrentSecQ2, CurrentSecQ3 } = this.InitializeFields.value
    // The list cannot show a question that is no longer offered, so the member must choose another.
    const isOffered = (id: string) => SecQueList.SecQuestionList.some(({ QId }) => QId === id)
    this.Questions = unanswered([CurrentSecQ1, CurrentSecQ2, CurrentSecQ3].map(id => (isOffered(id) ? id : '')))
  }

  SecQueOnChange(position: number, QId: string, answer: string) {
    this.Questions = withQuestion(this.Questions, position, QId, answer)
  }

  async OnClickSave() {
    this.MarkEmpty = isIncomplete(this.Questions)
    if (this.MarkEmpty) return this.popup.error('Please choose three questions and answer each of them.')
    if (hasDuplicates(this.Questions)) return this.popup.error('Please choose three different questions.')
    const ProcessSQStructure = ProcessSQStructureRec({
      Type: QUESTIONS_MAIL,
      FirstName: this.InitializeFields.value.FirstNameIni,
      From: settings.MailSenderAddress,
      To: this.UserEmail,
      QRank: JSON.stringify(['1', '2', '3']),
      QID: JSON.stringify(this.Questions.map(({ QId }) => QId)),
      Answer: JSON.stringify(this.Questions.map(({ answer }) => answer.trim())),
    })
    await this.busy(async () => {
      await this.call(ProcessSQEmailMember, { ProcessSQStructure, Platform: await GetDevicePlatform() })
      // That screen shows the same menu, so it takes the menu's place in the history.
      await this.open('UpdateOptionsSQ', { IsEmailSent: true }, { insteadOf: ['UpdateOptions', 'UpdateOptionsSQ'] })
    })
  }
}
