import { Func_GetSingleCouponInfo } from '@/cache/coupons/lists'
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { isPremium } from '@/core/cards'
import { IsLocationAvailable } from '@/core/location'
import { longInteger } from '@/model/fields'
import { SyncFunctions } from '@/model/state'
import { now } from '@/runtime/clock'
import { handled, inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalCouponBookmark, LocalCouponCategories, LocalCoupons } from '@/store/tables'
import { TriggerOfflineDataSync } from '@/sync/runner'
import type { Catalogue } from './catalogues'
import { type Filters, ListTab, NO_FILTERS } from './ListTab'
import { NEAR_ME, NearMe } from './NearMe'

export type ListScreen = InstanceType<ReturnType<typeof ListScreen>>

/** The screen behind `Coupons` and `Offers`. Only "Near Me" needs the server. */
export function ListScreen(catalogue: Catalogue) {
  const { name, analytics } = catalogue
  const inputs = { Param_CouponId: longInteger() }

  return class extends Screen('CouponsOffers', name, inputs, { guests: true, linkInputs: ['Param_CouponId'] }) {
    readonly catalogue = catalogue
    readonly nearMe = new NearMe(this.call)
    IsPrestige = false

    readonly inside: ListTab = new ListTab(this, catalogue.tabs[0])
    readonly outside: ListTab = new ListTab(this, catalogue.tabs[1])
    readonly saved: ListTab = new ListTab(this, catalogue.tabs[2])
    readonly tabs = [this.inside, this.outside, this.saved]
    SelectedTab = this.inside

    /** What the search field and the drop-downs show. A tab takes it over when a change is applied. */
    shownFilters: Filters = NO_FILTERS
    GetLocalCategories = this.query(limit => LocalCouponCategories.rows({ limit }), { limit: 0 })

    HideOCTemplate = true
    SliderIndex = 0
    /** The tab whose rows the carousel shows. After an opening by id it may not be the selected one. */
    sliderTab = this.inside
    /** The catalogue has changed while the carousel was open. */
    isOutdated = false

    // ---- Loading

    override async OnInitialize() {
      const CouponId = this.Param_CouponId
      // The id counts once, so going back to this screen does not open the card again.
      this.Param_CouponId = 0
      // On a new phone the catalogue arrives after the screen, and long before the sync is complete.
      this.onLeave(onStored(LocalCoupons, () => this.inside.rows.value.length === 0 && inBackground(name, () => this.Refresh())))
      await this.readPremium()
      if (CouponId !== 0) await handled(`${name}.GetSingleCoupon`, () => this.GetSingleCoupon(CouponId))
      await this.loadTabs(this.tabs.filter(({ rows }) => !rows.hasValue))
    }

    override OnReady() {
      TrackLayoutScreen(analytics.page)
      this.offerNearMe()
    }

    async readPremium() {
      this.IsPrestige = (await handled(`${name}.GetLocalUserCardsPrestige`, isPremium)) ?? this.IsPrestige
    }

    /** The rows come first. Finding the brands reads the whole catalogue, and must not hold up the first pictures. */
    async loadTabs(outdated = this.tabs) {
      for (const tab of outdated) await tab.reload()
      for (const tab of this.tabs) if (!this.hasLeft()) await this.loadBrands(tab)
    }

    async loadBrands(tab: ListTab) {
      const { Brand } = tab.TabFilters
      await tab.loadBrands()
      if (tab === this.SelectedTab && tab.TabFilters.Brand !== Brand)
        this.shownFilters = { ...this.shownFilters, Brand: tab.TabFilters.Brand }
    }

    /** Waits while the carousel is open. New rows would put another coupon under the cashier's scanner. */
    async Refresh() {
      this.isOutdated = !this.HideOCTemplate
      if (this.isOutdated) return
      await this.readPremium()
      await Promise.all([this.loadTabs(), this.GetLocalCategories.refresh()])
    }

    OnSyncComplete(SyncUnit: string) {
      if (SyncUnit === '' || SyncUnit === SyncFunctions.SyncCoupons) return this.Refresh()
    }

    OnPullToRefresh() {
      TriggerOfflineDataSync(SyncFunctions.SyncCoupons)
      return this.Refresh()
    }

    /** A failure shows no message: the lists work without a connection, and only "Near Me" is missing. */
    offerNearMe() {
      if (!this.nearMe.NearMeCouponList) inBackground(`${name}.GetNearBranches`, () => this.nearMe.GetNearBranches())
    }

    // ---- Tabs and filters

    OnTabChange(ActiveTab: number) {
      this.SelectedTab = this.tabs[ActiveTab] ?? this.inside
      this.shownFilters = this.SelectedTab.TabFilters
      this.resetPageSizes()
      const { page } = this.SelectedTab.description
      if (page) TrackLayoutScreen(page)
    }

    resetPageSizes() {
      for (const tab of this.tabs) tab.resetPageSize()
    }

    OnScrollEnding() {
      const tab = this.SelectedTab
      if (!tab.grow()) return
      if (tab.description.growthMessage) this.feedback('success', tab.description.growthMessage)
      return tab.loadNextPage()
    }

    OnTypeSearch(Search: string) {
      this.shownFilters = { ...this.shownFilters, Search }
    }

    OnChangeFiltersSearch() {
      const tab = this.SelectedTab
      tab.TabFilters = { ...tab.TabFilters, Search: this.shownFilters.Search }
      return tab.load()
    }

    /** With "Near Me" and no position, the change is not applied. */
    async OnChangeFilters(FilterType: keyof typeof analytics.filters, value: number) {
      const { SelectedTab: tab, shownFilters: before } = this
      this.shownFilters = { ...before, [FilterType]: value }
      EventTrack(analytics.category, analytics.filters[FilterType])
      const { Category, Brand, Branch } = this.shownFilters
      if (Branch === NEAR_ME.BRANCH_ID) {
        const restore = () => {
          this.shownFilters = before
        }
        const isLocated = await this.busy(() => this.locate()).catch(error => {
          restore()
          throw error
        })
        if (!isLocated) return restore()
      }
      this.resetPageSizes()
      tab.TabFilters = { ...tab.TabFilters, Category, Brand, Branch }
      await tab.load()
    }

    /** The member may have allowed the location only after the screen asked the server. */
    async locate(): Promise<boolean> {
      if (!(await IsLocationAvailable())) return false
      if (!this.nearMe.hasPosition) await this.nearMe.GetNearBranches()
      return true
    }

    // ---- Saving

    async OnBookmarkHandler(CouponId: number, Bookmarked: boolean) {
      if (Bookmarked) await LocalCouponBookmark.CreateOrUpdate({ CouponId, Date: now(), UserId: userId() })
      else await LocalCouponBookmark.Delete(CouponId)
      await Promise.all([this.inside.updateSavedMarks(), this.outside.updateSavedMarks(), this.saved.reload()])
      await this.loadBrands(this.saved)
      if (!Bookmarked) this.shownFilters = this.SelectedTab.TabFilters
    }

    // ---- The carousel

    /** Opens the card of a coupon. Nothing opens if no list of this screen has it. */
    async GetSingleCoupon(CouponId: number) {
      for (const tab of [this.inside, this.outside]) {
        const { Index, MaxRecord } = await Func_GetSingleCouponInfo(CouponId, tab.list)
        if (Index < 0) continue
        tab.MaxRecords = MaxRecord
        await tab.load()
        return this.ShowSlider(CouponId, tab)
      }
    }

    ShowSlider(CouponId: number, tab = this.SelectedTab) {
      this.sliderTab = tab
      this.SliderIndex = tab.rows.value.findIndex(({ COUPON_ID }) => COUPON_ID === CouponId)
      this.HideOCTemplate = this.SliderIndex < 0
    }

    OnCloseTemplate() {
      this.HideOCTemplate = true
      if (this.isOutdated) return this.Refresh()
    }
  }
}
