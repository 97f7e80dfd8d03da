import { text } from '../../model/fields'
import { DONE } from '../../model/memberService'
import { BlockAccount, Decryption, SecurityQuestionAnswers } from '../../model/operations/verification'
import { PopupRec } from '../../model/state'
import { handled, sentence } from '../../runtime/errors'
import { Block } from '../../runtime/part'
import { settings } from '../../runtime/settings'
import { tellOutcome } from '../shell/outcome'
import { sendNotice } from './notices'
import { closePopup, failure, PendingRec, signOut, type Told } from './pending'
import { finish } from './requests'
import { drawQuestion, verifyByCode } from './start'

const BLOCKED =
  'Your account has been blocked as you have reached the maximum number of attempts. For questions and concerns, please call the Orla Merit hotline at: 555-0142/555-0187 (for Metro Manila), 1-800-10-555-0142/1-800-8-555-0187 (for areas outside Metro Manila), 0900-555-0111 (Globe), 0900-555-0122 (Smart), or 0900-555-0133 (Sun). Thank you.'

/** Asks one of the member's security questions, and finishes the operation that waits for the answer. */
export class SecurityQuestionsBlock extends Block('Common', 'SecurityQuestionsBlock', {
  ...PendingRec.fields,
  // As the server gives them, enciphered.
  SecurityRandomQuestion: text(),
  SecQuestId: text(),
  /** "True": after the answer the member also confirms a code. */
  NoOTPMessage: text(),
}) {
  Question = ''
  QuestionId = ''
  SQText = ''
  /** Submitted without an answer. */
  Missing = false
  Popup: Told = PopupRec()
  ErrorCount = 0

  override OnInitialize() {
    return this.show(this.SecurityRandomQuestion, this.SecQuestId)
  }

  private async show(question: string, id: string) {
    const plain = async (EncryptData: string) => (await this.call(Decryption, { EncryptData })).DecryptData || EncryptData
    const [Question, QuestionId] = await Promise.all([plain(question), plain(id)])
    Object.assign(this, { Question, QuestionId, SQText: '' })
  }

  /** Another question, for who does not remember this answer. */
  async CallSecQuestionRandom() {
    await this.busy(async () => {
      const { RandomQuestion, SQId, MessageText } = await drawQuestion(this.call, this)
      if (SQId === '') this.feedback('error', MessageText)
      else await this.show(RandomQuestion, SQId)
    })
  }

  OnChangeAnswer(answer: string) {
    this.SQText = answer
    this.Missing = false
  }

  async OnClickSubmit() {
    this.Missing = this.SQText.trim() === ''
    if (this.Missing) return
    await this.busy(() =>
      handled(
        'SecurityQuestionsBlock.OnClickSubmit',
        () => this.checkAnswer(),
        error => tellOutcome(this, failure(sentence(error))),
      ),
    )
  }

  private async checkAnswer() {
    const { Response } = await this.call(SecurityQuestionAnswers, { email: this.Email, secans: this.SQText, sqid: this.QuestionId })
    const { MessageCode, MessageText } = Response
    if (MessageCode === DONE) return this.NoOTPMessage === 'True' ? verifyByCode(this, this) : finish(this)
    this.ErrorCount += 1
    if (this.ErrorCount >= settings.MaxErrorCount) return this.BlockAccount()
    this.Popup = failure(MessageCode === 'TAVOAPI-2005' ? 'The answer you entered is incorrect. Please try again.' : MessageText)
  }

  /** The member hears of it at once, and has to leave even if the server does not. */
  private BlockAccount() {
    const tell = async () => {
      await this.call(BlockAccount, { email: this.Email })
      if (this.ReqType === 'MPD') await sendNotice(this, 'accountBlocked')
    }
    const told = handled('SecurityQuestionsBlock.BlockAccount', tell, () => {})
    this.Popup = failure(BLOCKED, async () => {
      await told
      await signOut()
    })
  }

  ClosePopup() {
    return closePopup(this)
  }
}
