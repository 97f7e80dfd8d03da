import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { memberRow } from '@/core/member'
import { openInSystemBrowser } from '@/device/browser'
import { contactPageData } from '@/model/operations/contact'
import { MemberConsent } from '@/model/operations/signin'
import { inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { Inquiry } from '@/ui/forms/Inquiry'
import { limitLastCharacter } from '@/ui/forms/masks'

export const LONGEST_MESSAGE = 1500
const messageText = limitLastCharacter(/[a-zA-Z0-9. -]/, LONGEST_MESSAGE)

/** The hotlines, the social links and the inquiry form, for guests and members. */
export class ContactUs extends Screen('Settings', 'ContactUs', {}, { guests: true }) {
  GetContactUs = this.data(contactPageData.GetContactUs)
  GetContactMailOptions = this.data(contactPageData.GetContactMailOptions)
  GetLocalUserCards2 = this.query(limit => LocalUserCards.rows({ limit }), { after: (): void => this.AssignInput() })
  Inquiry: Inquiry = new Inquiry(this, () => this.GetContactMailOptions.value.List.map(row => row.ContactMailOptions))

  override OnReady() {
    TrackLayoutScreen('Contact Us Page')
  }

  private AssignInput() {
    const [card] = this.GetLocalUserCards2.value
    if (card && userId() !== 0) this.Inquiry.prefill(card.FirstName, card.Email)
  }

  /** Neither the hotlines nor the form could be loaded. The page says so once, with one retry for both. */
  get HasFailed() {
    return this.GetContactUs.status === 'failed' && this.GetContactMailOptions.status === 'failed'
  }

  Retry() {
    this.GetContactUs.reload()
    this.GetContactMailOptions.reload()
  }

  /** Each hotline with its numbers. `name` is what analytics calls it. */
  get Hotlines() {
    const { MMContact1, MMContact2, OMMContact1, OMMContact2, GlobeContact, SmartContact, SunContact } = this.GetContactUs.value.Response
    const numbers = {
      'Metro Manila': [MMContact1, MMContact2],
      'Outside Metro Manila': [OMMContact1, OMMContact2],
      Globe: [GlobeContact],
      Smart: [SmartContact],
      Sun: [SunContact],
    }
    return Object.entries(numbers)
      .map(([name, all]) => ({ name, numbers: all.filter(Boolean) }))
      .filter(({ numbers }) => numbers.length > 0)
  }

  phoneLink(number: string) {
    return `tel:${number.replace(/[^\d+]/g, '')}`
  }

  OnTapHotline(name: string) {
    EventTrack('Contact Us', `OnTap ${name} Number`)
  }

  OnClickFB() {
    EventTrack('Contact Us', 'OnTap Facebook Icon')
    return openInSystemBrowser(this.GetContactUs.value.Response.FBLink)
  }

  OnClickInstagram() {
    EventTrack('Contact Us', 'OnTap Instagram Icon')
    return openInSystemBrowser(this.GetContactUs.value.Response.IGLink)
  }

  OnMessageInput(value: string) {
    this.Inquiry.MessageContent = messageText({ value, caret: value.length }, this.Inquiry.MessageContent).value
  }

  async OnClickSendInquiry() {
    const { Inquiry } = this
    if (!Inquiry.checkFields()) return
    if (!(await Inquiry.send())) return
    Inquiry.clear()
    inBackground('ContactUs.MemberConsent', () => this.recordConsent())
  }

  private async recordConsent() {
    const member = await memberRow()
    if (member) await this.call(MemberConsent, { email: member.Email, channel: 'Contact Us', tcver: '1' })
  }

  RedirectBack() {
    const account = userId() === 0 ? 'UnverifiedHome' : 'CardDetails'
    return this.open(account, {}, { insteadOf: account })
  }
}
