import { GetDevicePlatform } from '@/core/device'
import { DONE } from '@/model/memberService'
import { GetFirstName, GetSecurityQuestionsList, SecurityQuestionNew, SendEmailSQ } from '@/model/operations/signin'
import { handled, inBackground } from '@/runtime/errors'
import { settings } from '@/runtime/settings'
import { isIncomplete, unanswered, withQuestion } from '@/ui/forms/questions'
import { StageScreen } from './stages'

/** Asks for three security questions and their answers. */
export class LoginValidationStage5 extends StageScreen('LoginValidationStage5') {
  Questions = unanswered()
  GetSecurityQuestionsList = this.data(GetSecurityQuestionsList)
  private FirstName = ''

  /** Only the mail needs the name, so the form does not wait for it. */
  override OnReady() {
    if (this.Email === '') return
    inBackground('LoginValidationStage5.GetFirstName', async () => {
      this.FirstName = (await this.call(GetFirstName, { cardnum: this.CardNumber })).Response.FirstName
    })
  }

  SetSecurityQuestion(Position: number, QId: string, answer: string) {
    this.Questions = withQuestion(this.Questions, Position, QId, answer)
  }

  async OnClickSave() {
    if (isIncomplete(this.Questions)) return this.popup.error('Please choose three questions and answer each of them.')
    await this.busy(() => this.Save())
  }

  private async Save() {
    for (const [at, { QId, answer }] of this.Questions.entries()) {
      const { Response } = await this.call(SecurityQuestionNew, { email: this.Email, qrank: String(at + 1), qid: QId, answer })
      if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText)
    }
    void this.SendNotice()
    this.popup.success('Your security questions are saved.', () => this.openNextStage({ WithSecQuestions: true }))
  }

  /** The questions are saved already, so a failed mail is only traced. */
  private SendNotice() {
    const send = async () => {
      const Platform = await GetDevicePlatform()
      await this.call(SendEmailSQ, {
        To: this.Email,
        From: settings.MailSenderAddress,
        FirstName: this.FirstName,
        EmailNotifID: 0,
        Type: 0,
        Platform,
      })
    }
    return handled('LoginValidationStage5.SendNotice', send)
  }
}
