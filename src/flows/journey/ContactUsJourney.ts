/*
 * Lets a member write to the programme about a redeemed reward. The screen's inputs become the
 * subject, the topic and a numbered message, and the shared Inquiry form holds the entries, checks
 * them and sends them. Entries that were not sent are kept in a draft outside the screen, together
 * with the subject they belong to. Sending requires the email address of the member's account;
 * another address leads to a popup instead.
 */
import { memberRow } from '@/core/member'
import { openInSystemBrowser } from '@/device/browser'
import { ContactMailOptionsRec } from '@/model/content'
import { email, secret, text } from '@/model/fields'
import { rewardInquiryData } from '@/model/operations/contact'
import { Draft } from '@/runtime/draft'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { Inquiry, type InquiryEntries } from '@/ui/forms/Inquiry'
import { backToList } from './navigation'

/**
 * The id under which the reward's topic is added to the list, and which is preselected in the
 * form.
 */
const REWARD_TOPIC = 4

const { CompanyName, ProgrammeName } = settings

const TERMS = `These terms govern your membership in ${ProgrammeName}, the use of your card, and every promotion, reward and service that ${CompanyName} offers with it.

As a member you may earn and redeem points and rewards at participating stores. You agree to give true and complete information, to keep your card and your password safe, and to tell us at once if your card is lost or misused. Points and rewards are personal, and cannot be sold or exchanged for cash.

${CompanyName} collects, stores and processes your personal data, including this inquiry and its attachment, to confirm who you are, to answer you and to credit your reward. It shares with its partners only what they need for that. You may ask to see, correct or erase your data at any time.

By ticking the box, by sending this inquiry or by using your card, you confirm that you have read and accept the Membership Terms & Conditions and the Privacy Policy of ${ProgrammeName}.`

/** The back key leads to the list of journeys, and must not cost a long message. */
const draft = new Draft<{ readonly reward: string; readonly entries: InquiryEntries }>()

/** An inquiry about a redeemed reward. Its topic and message are filled in from the reward's details. */
export class ContactUsJourney extends Screen('Journey', 'ContactUsJourney', {
  PromoTitle: text(),
  VoucherCode: secret(),
  RedemptionCode: secret(),
  Cardnumber: secret(),
  Cardname: text(),
  EmailParam: email(),
}) {
  GetContactUs = this.data(rewardInquiryData.GetContactUs)
  GetContactMailOptions = this.data(rewardInquiryData.GetContactMailOptions)
  /**
   * Gets the topics through a function, so that it reads the current list and not the one from the
   * time of construction.
   */
  Inquiry: Inquiry = new Inquiry(this, () => this.Topics)
  /**
   * Read when the screen is left, to decide what happens to the draft.
   */
  private isSent = false

  private get Subject() {
    return `${this.PromoTitle} ${this.VoucherCode}`
  }

  /** The reward's topic is the app's own, so the form works before the server's topics have come. */
  private get Topics(): readonly ContactMailOptionsRec[] {
    const fetched = this.GetContactMailOptions.value.List.map(row => row.ContactMailOptions)
    const reward = ContactMailOptionsRec({ Id: REWARD_TOPIC, Label: this.Subject, EmailAddress: settings.FeedbackMailbox, Order: 4 })
    // Drops a fetched topic with the same id, so that the id stays unique: fetched 1, 2 and 4
    // become 1, 2 and the app's own 4.
    return [...fetched.filter(({ Id }) => Id !== REWARD_TOPIC), reward]
  }

  override OnInitialize() {
    // Returns before the leave handler is registered, so a visit without a card cannot overwrite a
    // kept draft.
    if (this.Cardnumber === '') return backToList(this)
    this.popup.leavesBackKey = true
    const lines = [
      `Subject: ${this.Subject}`,
      `Redemption Code: ${this.RedemptionCode}`,
      `Card Number - ${this.Cardnumber}`,
      `Name on Card - ${this.Cardname}`,
      'Skyward Miles Name: ',
      'Skyward Miles Number: ',
      'Kindly attach photo of your 2 valid IDS',
    ]
    // Numbering starts at 1 and each line ends with a line break, as in "5. Skyward Miles Name: ",
    // which the member completes.
    this.Inquiry.MessageContent = lines.map((line, at) => `${at + 1}. ${line}\r\n`).join('')
    this.Inquiry.TopicId = REWARD_TOPIC
    this.Inquiry.prefill(this.Cardname, this.EmailParam)
    const kept = draft.get()
    // Must come after the prefilled values, since it overwrites them with what the member had
    // typed. A draft about another reward has a different subject and is not used.
    if (kept?.reward === this.Subject) Object.assign(this.Inquiry, kept.entries)
    this.onLeave(() => (this.isSent ? draft.end() : draft.keep({ reward: this.Subject, entries: this.Inquiry.entries })))
  }

  OnClickTerms() {
    // Opens nothing while the box is not ticked.
    if (this.Inquiry.Terms) this.popup.show({ Message: TERMS, MessageType: 2, CloseText: 'Close' })
  }

  async OnClickSendInquiry() {
    if (!this.Inquiry.checkFields()) return
    const member = await this.busy(memberRow)
    if (this.Inquiry.Email.trim().toLowerCase() === member?.Email.toLowerCase()) {
      this.isSent = await this.Inquiry.send(() => backToList(this))
      return
    }
    this.popup.show({
      Message: 'Please use the email address of your account.\n\nForgot Email Address?',
      MessageType: 0,
      CloseText: 'Close',
      links: { 'Forgot Email Address?': () => this.open('ForgotEmailStep1', {}, { transition: 'fade' }) },
    })
  }

  OnClickFB() {
    return openInSystemBrowser(this.GetContactUs.value.Response.FBLink)
  }

  OnClickInstagram() {
    return openInSystemBrowser(this.GetContactUs.value.Response.IGLink)
  }

  OnAndroidBack() {
    return backToList(this)
  }
}
