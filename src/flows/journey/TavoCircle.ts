/*
 * Takes one promotion from the choice of a card to the redemption of its reward. The card query
 * selects its first card, and that choice, like a later one in the picker, sets SelectedCard and
 * restarts GetMilestones. When the stops arrive, the journey is replaced, a greeting may pop up,
 * the session row is written and a complete journey goes on to the text message. A redemption
 * reports to the popups while the screen is open, and through reportOutcome once the member has
 * left it.
 */
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { memberCards } from '@/core/cards'
import { problemOf } from '@/core/lostAnswer'
import { memberRow } from '@/core/member'
import { openInSystemBrowser } from '@/device/browser'
import { isOnline } from '@/device/network'
import { integer, secret, text } from '@/model/fields'
import type { JourneyDetails } from '@/model/journey'
import { Boolean4Record, TextBoolean2Record } from '@/model/journey'
import { MilestoneRec, RedeemPromo, RedeemPromoRec, SendJourneySMS, SUCCESS } from '@/model/operations/journey'
import { showLongDate } from '@/runtime/clock'
import { errorMessage, handled, OFFLINE } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { settings } from '@/runtime/settings'
import { LocalSessionJourney } from '@/store/tables'
import { milestoneMessage } from './milestoneMessages'
import { circleDetailsOf, fetchMilestones, withCardFirst } from './milestones'
import { backToList, openTerms } from './navigation'
import { Func_FilterRedeemedCards } from './redeemedCards'

const NOT_CONFIRMED = 'So we could not confirm your redemption. Please tap Redeem again: your reward is not lost.'

/** One stamp promotion for one of the member's cards: the stops, the greeting for the last one reached, and the reward. */
export class TavoCircle extends Screen(
  'Journey',
  'TavoCircle',
  { PromoID: integer(), Cardnumbers: text(), SetSelectedCard: secret() },
  { guests: true, linkInputs: ['PromoID'] },
) {
  /** The number of the card whose journey is shown. */
  SelectedCard = ''
  /**
   * An empty record gives the view a journey to read before the first load has ended.
   */
  JourneyDetails = circleDetailsOf(MilestoneRec())
  RedeemViolator = Boolean4Record()
  RedeemPopup = TextBoolean2Record()

  /** The cards that have not redeemed this promotion, in the picker's order. */
  UserCardnumbers = this.query(limit => this.PrepareUserCardnumbers(limit), {
    // With no cards this passes undefined, which the handler ignores, so no milestones are loaded.
    after: (): Promise<void> => this.OnChangeCardHandler(this.UserCardnumbers.value[0]?.CardNumber),
  })
  GetMilestones = this.load(() => fetchMilestones(this.call, this.SelectedCard, this.PromoID), {
    onDemand: true,
    after: (): Promise<void> => this.OnAfterFetchMilestones(),
  })

  override OnInitialize() {
    // An id of 0 means that no promotion was given, as when the address lacks PromoID.
    if (this.PromoID === 0) return backToList(this)
  }

  override OnReady() {
    TrackLayoutScreen('TAVO Journey Details Page')
  }

  private async PrepareUserCardnumbers(limit: number) {
    // The card asked for by SetSelectedCard is moved to the front, because the query's after step
    // selects the first one. That is how the way back from the history returns to the picked card.
    const cards = this.PromoID === 0 ? [] : await withCardFirst(await memberCards(limit), this.SetSelectedCard)
    // The filter comes last, so a card that has redeemed the promotion is dropped even if it was
    // asked for. With no cards there is nothing to ask the server.
    return cards.length === 0 ? [] : Func_FilterRedeemedCards(cards, String(this.PromoID))
  }

  async OnChangeCardHandler(CardNumber?: string) {
    if (!CardNumber) return
    // The card has to be set before the restart, since the load reads SelectedCard when it runs.
    this.SelectedCard = CardNumber
    await this.GetMilestones.restart()
  }

  /** Runs for the newest load only, so the journey belongs to the selected card. */
  private async OnAfterFetchMilestones() {
    // The card is kept here because the member may pick another one during the awaits below, and
    // the text message must name the card that this journey belongs to.
    const { SelectedCard } = this
    const journey = circleDetailsOf(MilestoneRec(this.GetMilestones.value))
    this.JourneyDetails = journey
    const greeting = milestoneMessage(journey)
    if (greeting) this.popup.show({ Message: greeting.text, MessageType: 1, links: { [greeting.link]: () => this.OpenInBrowser() } })
    await this.UpdateSession()
    // The first test keeps a journey of 0 stamps and 0 stops from counting as complete, which 0 >=
    // 0 alone would do.
    if (journey.Stamps > 0 && journey.Stamps >= journey.MaxStamps) {
      await handled('TavoCircle.SendJourneySMS', () => this.SendJourneySMS(SelectedCard, journey))
    }
  }

  /** The history and the terms find their way back by this row. */
  private UpdateSession() {
    return LocalSessionJourney.CreateOrUpdate({
      Id: userId(),
      PromoId: this.PromoID,
      Cardnumbers: this.Cardnumbers,
      SelectedCard: this.SelectedCard,
    })
  }

  private async SendJourneySMS(Cardnumber: string, { RedemptionEndDate }: JourneyDetails) {
    // The member's row may be missing; both contact fields are then empty text.
    const { Email = '', MobileNo: Mobile = '' } = (await memberRow()) ?? {}
    const Message = `You have completed the journey. You only have until ${showLongDate(RedemptionEndDate)} to redeem your FREE 6,000 VEA Skyward Miles!`
    await this.call(SendJourneySMS, { PromoId: String(this.PromoID), Cardnumber, Email, Mobile, Message })
  }

  ShowRedeemBanner(Visible: boolean) {
    this.RedeemViolator = { Visible }
  }

  RedeemReward() {
    EventTrack('TAVO Journey', 'OnTap Redeem Button')
    // Offline the request is not even tried, so the member gets a plain message instead of an
    // unclear outcome.
    if (!isOnline()) return this.popup.error(OFFLINE)
    const explain = (error: Error) => this.reportOutcome('error', errorMessage(error))
    // The work outlives the screen, because the server may redeem the reward after the member has
    // gone. This is why redeem() asks hasLeft() before it touches a popup.
    return this.busy(() => handled('TavoCircle.RedeemReward', () => this.redeem(), explain), { outlivesScreen: true })
  }

  private async redeem() {
    const Request = RedeemPromoRec({ CardNumber: this.SelectedCard, PromoId: String(this.PromoID) })
    // A repeat gets the same voucher, so a refusal is certain.
    const sent = await sendChange(() => this.call(RedeemPromo, { Request }), {
      // Returning undefined accepts the answer; a text turns it into a refusal with that message.
      refusal: ({ Response }) => (Response.ResponseCode === SUCCESS ? undefined : 'Redeem Unsuccesful.\nPlease try again.'),
    })
    // This covers a refusal as well as an answer that never came. The journey stays unredeemed and
    // the banner stays open, so the member can tap Redeem again.
    if (sent.outcome !== 'made') {
      const Message = problemOf(sent, NOT_CONFIRMED)
      return this.hasLeft() ? this.reportOutcome('error', Message) : this.popup.show({ Message, MessageType: 0, CloseText: 'Okay' })
    }
    const VoucherCode = sent.answer?.Response.ResponseData.VoucherCode ?? ''
    // The voucher popup belongs to this screen, so after leaving it the code has to travel in the
    // message itself.
    if (this.hasLeft()) return this.reportOutcome('success', `Your reward is redeemed. The voucher code is ${VoucherCode}.`)
    this.RedeemPopup = { Visible: true, VoucherCode }
    // Closing the banner also brings back the card picker, which the view hides while the banner
    // is open.
    this.RedeemViolator = { Visible: false }
    // The note appears without another load, because the flag is set in a copy of the journey
    // already shown.
    this.JourneyDetails = { ...this.JourneyDetails, Redeemed: true }
  }

  CloseRedeemPopup() {
    // A new record drops the voucher code along with the visibility.
    this.RedeemPopup = TextBoolean2Record()
  }

  OpenInBrowser() {
    return openInSystemBrowser(settings.PartnerEnrolmentUrl)
  }

  OnClickHistory() {
    return this.open('MilestoneHistory', { Cardnumber: this.SelectedCard, PromoId: String(this.PromoID) })
  }

  OnClickTerms() {
    return openTerms(this, this.JourneyDetails)
  }

  OnClickBack() {
    return backToList(this)
  }
}
