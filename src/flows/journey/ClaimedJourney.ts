/*
 * Shows what a member got for a redeemed promotion, one card at a time. The cards are loaded
 * first; when they are there, the first one is selected, and selecting a card loads its milestones
 * and redemption together. The getters read from that one result, so journey and redemption belong
 * to the same card. From here the member can open the terms, the partner's enrolment page or an
 * inquiry that is filled in from the selected card and reward.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { memberCards } from '@/core/cards'
import { integer } from '@/model/fields'
import { TextTextTextDateTimeRecord } from '@/model/journey'
import type { LocalUserCardsRec } from '@/model/local'
import { GetRedemptionInfo, MilestoneRec } from '@/model/operations/journey'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { fetchMilestones, journeyDetailsOf, withCardFirst } from './milestones'
import { backToList, openTerms } from './navigation'
import { Func_GetRedeemedCards } from './redeemedCards'

/** A redeemed reward, for each card that has redeemed the promotion. */
export class ClaimedJourney extends Screen('Journey', 'ClaimedJourney', { PromoID: integer() }, { guests: true, linkInputs: ['PromoID'] }) {
  /**
   * Stays undefined when no card has redeemed the promotion; then no reward is loaded.
   */
  SelectedCard: LocalUserCardsRec | undefined = undefined

  UserCardnumbers = this.query(limit => this.PrepareUserCardnumbers(limit), {
    // The return type is written out because the callback refers to the very field whose type is
    // being inferred.
    after: (): Promise<void> => this.OnChangeCardHandler(this.UserCardnumbers.value[0]?.CardNumber),
  })
  GetMilestones = this.load(() => this.fetchReward(this.SelectedCard?.CardNumber ?? ''), { onDemand: true })

  get JourneyDetails() {
    return journeyDetailsOf(this.GetMilestones.value?.journey ?? MilestoneRec())
  }

  get SelectedRedemptionInfo() {
    return this.GetMilestones.value?.redemption
  }

  override OnInitialize() {
    // 0 stands for a missing promotion, so there is nothing to show.
    if (this.PromoID === 0) return backToList(this)
  }

  override OnReady() {
    TrackLayoutScreen('Redeemed TAVO Journey Page')
  }

  private async PrepareUserCardnumbers(limit: number) {
    // Checks for 0 again, so that the server is not asked about promotion 0 if the query runs
    // before the screen is left.
    const cards = this.PromoID === 0 ? [] : await memberCards(limit)
    return cards.length === 0 ? [] : withCardFirst(await Func_GetRedeemedCards(cards, String(this.PromoID)))
  }

  /**
   * Serves both the first selection after loading and a choice in the view. SelectedCard must be
   * set before the restart, because the loader reads the card number from it.
   */
  async OnChangeCardHandler(CardNumber?: string) {
    this.SelectedCard = this.UserCardnumbers.value.find(card => card.CardNumber === CardNumber)
    if (this.SelectedCard) await this.GetMilestones.restart()
  }

  private async fetchReward(Cardnumber: string) {
    // Both calls run at the same time, and a failure of either fails the whole load, so a journey
    // is not shown with its redemption silently left out.
    const [journey, { Response }] = await Promise.all([
      fetchMilestones(this.call, Cardnumber, this.PromoID),
      this.call(GetRedemptionInfo, { Request: { Cardnumber, PromoId: String(this.PromoID) } }),
    ])
    // Sorts a copy in descending order, leaving the response as it was. Dates are compared as
    // text, which needs them written year first: 2020-02-01 then comes before 2020-01-15. An empty
    // list gives undefined, and so no redemption.
    const [newest] = [...Response.ResponseData].sort((one, other) => other.RedemptionDate.localeCompare(one.RedemptionDate))
    const redemption =
      newest &&
      TextTextTextDateTimeRecord({
        Branch: newest.BranchName,
        Code: newest.RedemptionCode,
        Company: newest.CompanyName,
        RedmDate: newest.RedemptionDate,
      })
    return { journey, redemption }
  }

  OnClickTerms() {
    return openTerms(this, this.JourneyDetails)
  }

  OpenBuiltinBrowser() {
    return this.open('JourneyWebInApp', { URL: settings.PartnerEnrolmentUrl })
  }

  OnClickInquiry() {
    const code = this.SelectedRedemptionInfo?.Code ?? ''
    // Without a selected card the number is empty, and the inquiry screen then goes straight back
    // to the list.
    const { CardNumber: Cardnumber = '', NameOnCard: Cardname = '', Email: EmailParam = '' } = this.SelectedCard ?? {}
    return this.open('ContactUsJourney', {
      PromoTitle: this.JourneyDetails.Title,
      VoucherCode: code,
      RedemptionCode: code,
      Cardnumber,
      Cardname,
      EmailParam,
    })
  }
}
