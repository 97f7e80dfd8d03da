/*
 * Holds the running and the redeemed promotions of the member's cards. The fetches form a chain:
 * the card query ends and refreshes PromoList, whose end refreshes ClaimedPromoList. Both requests
 * send the joined numbers of the same cards, so they have to wait for the card query. Changing the
 * tab fetches nothing; it switches the list and reports the page.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { Func_JoinCardNumbers, memberCards } from '@/core/cards'
import type { ClaimedPromoRec, PromoRec } from '@/model/operations/journey'
import { GetClaimedPromos, GetClaimedPromosRequestRec, GetOngoingPromos, GetOngoingPromosRequestRec } from '@/model/operations/journey'
import { BooleanRecord } from '@/model/state'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

const TAB_PAGES = ['Ongoing TAVO Journey Page', 'Redeemed TAVO Journey Page']

/** The stamp promotions that are running for the member's cards, and those whose reward was redeemed. */
export class StampsList extends Screen('Journey', 'StampsList', {}, { guests: true }) {
  ActiveTab = 0
  PullupPrompt = BooleanRecord()

  /**
   * It follows the card table, so cards that arrive after the screen has opened start the chain
   * again.
   */
  GetLocalUserCards = this.query(memberCards, {
    follows: [LocalUserCards],
    after: (): Promise<void> => this.OnAfterFetchGetLocalUserCards(),
  })
  ClaimedPromoList = this.query(() => this.fetchClaimed(), { onDemand: true })
  PromoList = this.query(() => this.fetchOngoing(), { onDemand: true, after: (): Promise<void> => this.ClaimedPromoList.refresh() })

  override OnReady() {
    // The first tab goes through the handler as well, so that its page is reported like a later
    // one.
    this.TabsOnTabChange(this.ActiveTab)
  }

  private async OnAfterFetchGetLocalUserCards() {
    await handled('StampsList.GetPromos', () => this.PromoList.refresh())
    // A user id of 0 is a guest, who gets the prompt after the refresh of the promotions.
    this.PullupPrompt = { Display: userId() === 0 }
  }

  private get CardNumbers(): string {
    return Func_JoinCardNumbers(this.GetLocalUserCards.value)
  }

  private async fetchOngoing(): Promise<readonly PromoRec[]> {
    const Request = GetOngoingPromosRequestRec({ CardNumbers: this.CardNumbers })
    return (await this.call(GetOngoingPromos, { Request })).Response.ResponseData
  }

  private async fetchClaimed(): Promise<readonly ClaimedPromoRec[]> {
    const Request = GetClaimedPromosRequestRec({ CardNumbers: this.CardNumbers })
    return (await this.call(GetClaimedPromos, { Request })).Response.ResponseData
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
    // An index without a page still becomes the active tab, but nothing is reported for it.
    const page = TAB_PAGES[ActiveTab]
    if (page) TrackLayoutScreen(page)
  }

  RedirectToTavoCircle(PromoID: string, Cardnumbers: string) {
    return this.open('TavoCircle', { PromoID: Number(PromoID), Cardnumbers })
  }

  RedirectToClaimedJourney(PromoID: number) {
    return this.open('ClaimedJourney', { PromoID })
  }

  OnClosePullup() {
    this.PullupPrompt = { Display: false }
  }
}
