import { GetDevicePlatform } from '@/core/device'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { isEmailAddress } from '@/core/validations'
import type { ContactMailOptionsRec } from '@/model/content'
import { Checkfiletype, INQUIRY_TEMPLATE } from '@/model/operations/contact'
import { SendEmailCU_FG } from '@/model/operations/verification'
import { errorMessage, handled } from '@/runtime/errors'
import { makeLive } from '@/runtime/live'
import type { Part } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { LocalFormInputTempo } from '@/store/tables'
import { TERMS_NOT_AGREED } from './texts'

/** The most characters that can be typed. */
export const LONGEST_NAME = 28

export type InquiryEntries = Pick<Inquiry, 'NameVar' | 'Email' | 'TopicId' | 'MessageContent' | 'File'>

/**
 * What is typed into an inquiry form, with its checks and its sending. A screen holds one and draws it with
 * `InquiryFields`. It is not a block, because the mail is posted under the screen's own path.
 */
export class Inquiry {
  NameVar = ''
  Email = ''
  TopicId = 0
  MessageContent = ''
  File: File | undefined = undefined
  Terms = false
  /** Missing entries are marked only after the first tap on send. */
  wasSubmitted = false
  private edited: readonly ('NAME' | 'TERMS')[] = []

  constructor(
    private readonly screen: Part,
    readonly topics: () => readonly ContactMailOptionsRec[],
  ) {
    // The terms checkbox starts from this row, and reports changes only.
    const stored = screen.load(() => LocalFormInputTempo.first(), {
      after: (): void => {
        if (!this.edited.includes('TERMS')) this.Terms = stored.value?.TermsAgreement ?? false
      },
    })
    makeLive(this)
  }

  get entries(): InquiryEntries {
    const { NameVar, Email, TopicId, MessageContent, File } = this
    return { NameVar, Email, TopicId, MessageContent, File }
  }

  /** Fills in the sender, but keeps what the member has typed meanwhile. */
  prefill(name: string, email: string): void {
    this.NameVar ||= name
    this.Email ||= email
  }

  editName(text: string): void {
    // A longer text is still the prefilled one, with a part deleted.
    if (text.length <= LONGEST_NAME) this.edited = [...new Set([...this.edited, 'NAME' as const])]
    this.NameVar = text
  }

  /** Runs when the name field is left. A prefilled name is never cut. */
  LimitText(): void {
    if (this.edited.includes('NAME')) this.editName(this.NameVar.slice(0, 27))
  }

  toggleTerms(): void {
    this.edited = [...new Set([...this.edited, 'TERMS' as const])]
    this.Terms = !this.Terms
  }

  private get topic(): ContactMailOptionsRec | undefined {
    return this.topics().find(({ Id }) => Id === this.TopicId)
  }

  get fileError(): string {
    return this.File ? Checkfiletype(this.File) : ''
  }

  /** The text to show below each required field. */
  get errors() {
    const unless = (isValid: unknown, text: string) => (this.wasSubmitted && !isValid ? text : '')
    return {
      name: unless(this.NameVar.trim(), 'Please enter your name.'),
      email: unless(isEmailAddress(this.Email.trim()), 'Please enter a valid email address.'),
      topic: unless(this.topic, 'Please choose a subject.'),
      message: unless(this.MessageContent.trim(), 'Please write your message.'),
    }
  }

  /** Marks the required fields that are not filled in. */
  checkFields(): boolean {
    this.wasSubmitted = true
    return !Object.values(this.errors).some(Boolean)
  }

  /** Checks the agreement and the attachment, and sends. Returns false after it has told the member why not. */
  async send(onSent?: () => unknown): Promise<boolean> {
    const { screen } = this
    const problem = this.Terms ? this.fileError : TERMS_NOT_AGREED
    const failure = problem || (await screen.busy(() => handled('Inquiry.send', () => this.mail(), errorMessage)))
    if (failure) screen.reportOutcome('error', failure)
    else screen.reportOutcome('success', 'Thank you! Your inquiry has been sent. We will reply by email.', onSent)
    return !failure
  }

  /** Returns why the inquiry is not known to be sent, or else the empty text. */
  private async mail(): Promise<string> {
    const { NameVar, Email, MessageContent, topic, File } = this
    const mail = {
      From: Email.trim(),
      To: topic?.EmailAddress ?? '',
      Content: MessageContent,
      Subject: topic?.Label ?? '',
      FileData: await this.readFile(),
      FileName: File?.name ?? '',
      FileType: File?.type ?? '',
      FullName: NameVar.trim(),
      Template: INQUIRY_TEMPLATE,
      FirstName: NameVar.trim(),
      Platform: await GetDevicePlatform(),
    }
    const sent = await sendChange(() => this.screen.call(SendEmailCU_FG, mail))
    return sent.outcome === 'made' ? '' : problemOf(sent, pleaseRepeat('your inquiry was sent', 'send it again'))
  }

  /** The file may have been moved or deleted since it was chosen. */
  private async readFile(): Promise<Uint8Array> {
    const content = await this.File?.arrayBuffer().catch(() =>
      this.screen.fail('The attachment could not be read. Please choose it again.'),
    )
    return new Uint8Array(content ?? new ArrayBuffer(0))
  }

  /** Empties the form for the next inquiry of the same sender. */
  clear(): void {
    this.TopicId = 0
    this.MessageContent = ''
    this.File = undefined
    this.wasSubmitted = false
  }
}
