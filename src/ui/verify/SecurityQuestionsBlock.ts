import { HOTLINE_TEXT } from '@/core/hotline'
import { text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { BlockAccount, Decryption, SecurityQuestionAnswers } from '@/model/operations/verification'
import { errorMessage, handled, ServerError } from '@/runtime/errors'
import { Block } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { sendNotice } from './notices'
import { PendingRec, signOut } from './pending'
import { finish } from './requests'
import { drawQuestion, verifyByCode } from './start'

const BLOCKED = `Your account has been blocked as you have reached the maximum number of attempts. ${HOTLINE_TEXT}`

/** Asks one of the member's security questions, and finishes the operation that waits for the answer. */
export class SecurityQuestionsBlock extends Block(
  'Common',
  'SecurityQuestionsBlock',
  {
    ...PendingRec.fields,
    // Encrypted, as the server sent them.
    SecurityRandomQuestion: text(),
    SecQuestId: text(),
    /** "True": after the answer the member also confirms a code. */
    NoOTPMessage: text(),
    /** Goes with the request for another question. */
    ForSecRanRemarks: text(),
  },
  { OnCorrectSQ: [] },
) {
  Question = this.load(() => this.decryptQuestion())
  SQText = ''
  /** Submitted without an answer. */
  Missing = false

  ErrorCount = 0

  private async decryptQuestion() {
    const decrypt = async (EncryptData: string) => (await this.call(Decryption, { EncryptData })).DecryptData || EncryptData
    // The server refuses what is not encrypted. That is shown as it came.
    const plain = (sent: string) =>
      handled(
        'SecurityQuestionsBlock.Decrypt',
        () => decrypt(sent),
        error => {
          if (error instanceof ServerError && error.kind !== 'Unreadable') return sent
          throw error
        },
      )
    const [text, id] = await Promise.all([plain(this.SecurityRandomQuestion), plain(this.SecQuestId)])
    return { text, id }
  }

  /** Picks another question, for a member who does not remember this answer. */
  async CallSecQuestionRandom() {
    await this.busy(async () => {
      const { RandomQuestion, SQId, MessageText } = await drawQuestion(this.call, this, this.ForSecRanRemarks)
      if (SQId === '') return this.feedback('error', MessageText)
      this.SecurityRandomQuestion = RandomQuestion
      this.SecQuestId = SQId
      this.SQText = ''
      await this.Question.refresh()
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
        error => this.reportOutcome('error', errorMessage(error)),
      ),
    )
  }

  private async checkAnswer() {
    const { Response } = await this.call(SecurityQuestionAnswers, {
      email: this.Email,
      secans: this.SQText,
      sqid: this.Question.value?.id ?? '',
    })
    const { MessageCode, MessageText } = Response
    if (MessageCode === DONE) return this.NoOTPMessage === 'True' ? verifyByCode(this, this) : finish(this)
    this.ErrorCount += 1
    if (this.ErrorCount >= settings.MaxErrorCount) return this.BlockAccount()
    this.popup.error(MessageCode === 'TAVOAPI-2005' ? 'The answer you entered is incorrect. Please try again.' : MessageText)
  }

  /** Shows the message at once. The member has to leave even if the server cannot be told. */
  private BlockAccount() {
    const blocking = handled('SecurityQuestionsBlock.BlockAccount', async () => {
      await this.call(BlockAccount, { email: this.Email })
      if (this.ReqType === 'MPD') await sendNotice(this, 'accountBlocked')
    })
    this.popup.error(BLOCKED, async () => {
      await blocking
      await signOut()
    })
  }
}
