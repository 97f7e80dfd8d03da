import { GetDevicePlatform } from '@/core/device'
import { DONE } from '@/model/memberService'
import { GetFirstName, GetSecurityQuestionsList, SecurityQuestionNew, SendEmailSQ } from '@/model/operations/signin'
import { handled, inBackground } from '@/runtime/errors'
import { settings } from '@/runtime/settings'
import { StageScreen } from './stages'

const NONE = { QId: '', answer: '' }

/** Asks for three security questions and their answers. */
export class LoginValidationStage5 extends StageScreen('LoginValidationStage5') {
  Questions: readonly { readonly QId: string; readonly answer: string }[] = [NONE, NONE, NONE]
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
    this.Questions = this.Questions.map((question, at) => (at === Position - 1 ? { QId, answer } : question))
  }

  async OnClickSave() {
    if (this.Questions.some(({ QId, answer }) => QId === '' || answer.trim() === '')) {
      return this.popup.error('Please choose three questions and answer each of them.')
    }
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
