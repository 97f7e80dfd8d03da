import { Func_GetSavedPerkId, Func_RefreshRedeemedPerks, perksMember, perksViewer } from '@/cache/perks/member'
import { TrackLayoutScreen } from '@/core/analytics'
import { isOnline } from '@/device/network'
import { boolean, integer } from '@/model/fields'
import type { CityMallRecordRecord } from '@/model/perks'
import { TextTextTextText1Record } from '@/model/perks'
import { handled, inBackground } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { LocalMallBranches, LocalNearMall, LocalPerksSaved } from '@/store/tables'
import { Sync_LocalPerksRedemptions } from '@/sync/perks'
import { CATEGORIES } from './categories'
import { lastNearBranch, PopulateLocationList, updateNearBranch } from './nearBranch'
import { PerkRows } from './PerkRows'
import { DestroyTimers } from './timers'

export const POPULAR = 0
export const BY_CATEGORY = 1
export const SAVED = 2
const TITLES = ['Perks Popular', 'Perks Category', 'Perks Saved']

/** The perks tab: the most redeemed perks, the four categories, and the member's saved ones. */
export class PerksHomepage extends Screen(
  'Perks',
  'PerksHomepage',
  // The selected tabs are inputs, so that going back from a perk shows the tab it was on.
  { isGoToSaved: boolean(), SelectedMainTab: integer(), SelectedSecondaryTab: integer() },
  { guests: true, linkInputs: ['isGoToSaved'], resultInputs: ['isGoToSaved'] },
) {
  PopularPerksList: PerkRows = new PerkRows(this, {
    name: 'PerksHomepage.FetchPopularPerks',
    filter: () => ({ search: this.PopularSearch }),
    pageSize: 20,
    // The counts decide which deals are on the first page.
    waitsFor: () => this.IsProcessedRedemptions,
  })
  SavedPerksList: PerkRows = new PerkRows(this, {
    name: 'PerksHomepage.OnAfterFetchGetPerksSaved',
    filter: () => ({ isSaved: true, search: this.SavedSearch }),
    pageSize: 0,
  })
  NearBranch = this.load(lastNearBranch, { follows: [LocalNearMall, LocalMallBranches] })
  IsDeviceOnline = isOnline()
  /** The request for the redemption counts has ended, or was not sent. */
  IsProcessedRedemptions = false

  IsSearchState = false
  SearchText = ''
  /** The texts that the lists are filtered by. */
  PopularSearch = ''
  SavedSearch = ''
  SearchModel = TextTextTextText1Record()

  /** A category is drawn when its tab is first shown. It is kept from then on. */
  ShownCategories: readonly number[] = []
  LocationList: readonly CityMallRecordRecord[] = []
  isDisplayNearMePrompt = false

  override OnInitialize() {
    if (this.isGoToSaved) this.SelectedMainTab = SAVED
    this.prepareTab()
  }

  /** The lists do not wait for these calls. They are read again when a table changes. */
  override OnReady() {
    for (const tab of new Set([POPULAR, this.SelectedMainTab])) TrackLayoutScreen(TITLES[tab] ?? '')
    inBackground('PerksHomepage.OnAfterFetchPerksRedemptions', () => this.OnAfterFetchPerksRedemptions())
    if (isOnline()) inBackground('PerksHomepage.NearBranch', () => updateNearBranch(this.call))
  }

  private async OnAfterFetchPerksRedemptions() {
    try {
      await handled('PerksHomepage.Func_RefreshRedeemedPerks', Func_RefreshRedeemedPerks)
      if (isOnline() && !this.hasLeft()) await Sync_LocalPerksRedemptions()
    } finally {
      this.IsProcessedRedemptions = true
    }
  }

  OnNetworkChanged() {
    this.IsDeviceOnline = isOnline()
  }

  override OnDestroy() {
    DestroyTimers('POP-')
  }

  // ---- Tabs

  OnTabChangeMainTab(ActiveTab: number) {
    this.SelectedMainTab = ActiveTab
    this.prepareTab()
    TrackLayoutScreen(TITLES[ActiveTab] ?? '')
  }

  OnTabChangeSecondaryTab(ActiveTab: number) {
    this.SelectedSecondaryTab = ActiveTab
    this.prepareTab()
    TrackLayoutScreen(`Perks By Category ${CATEGORIES[ActiveTab]?.name}`)
  }

  private prepareTab() {
    if (this.SelectedMainTab === BY_CATEGORY) this.ShownCategories = [...new Set([...this.ShownCategories, this.SelectedSecondaryTab])]
  }

  // ---- Lists

  /** Without a connection the list keeps its length. Search and the categories still reach every perk. */
  OnScrollEndingPopular() {
    if (isOnline()) return this.PopularPerksList.loadMore()
  }

  /** For the popular and the saved list. */
  OnClickSavedPerk(PerkID: number) {
    return this.open('PerksDetails', { PerkID })
  }

  async OnClickDeleteSaved(PerkId: number) {
    await LocalPerksSaved.Delete(await Func_GetSavedPerkId(PerkId, await perksMember()))
  }

  // ---- Search

  /** The text that the list in view is filtered by. */
  get ShownSearch(): string {
    const category = CATEGORIES[this.SelectedSecondaryTab] ?? CATEGORIES[0]
    return [this.PopularSearch, this.SearchModel[category.search], this.SavedSearch][this.SelectedMainTab] ?? ''
  }

  OnClickSearch() {
    if (this.IsSearchState) return this.Search()
    this.IsSearchState = true
  }

  /** Typing does not search, but emptying the field does. */
  OnChangeSearch(text: string) {
    this.SearchText = text
    if (text === '') return this.Search()
  }

  async Search() {
    const text = this.SearchText
    this.IsSearchState = false
    if (this.SelectedMainTab === POPULAR) {
      this.PopularSearch = text
      await this.PopularPerksList.refresh()
    } else if (this.SelectedMainTab === SAVED) {
      this.SavedSearch = text
      await this.SavedPerksList.refresh()
    } else {
      const category = CATEGORIES[this.SelectedSecondaryTab] ?? CATEGORIES[0]
      this.SearchModel = { ...this.SearchModel, [category.search]: text }
    }
  }

  // ---- Near me

  async DisplayNearMePopup() {
    if (this.LocationList.length === 0) this.LocationList = await PopulateLocationList()
    this.isDisplayNearMePrompt = true
  }

  async OnClickNearMeMallEvent(BranchCode: string) {
    await this.open('PerksNearYou', { BranchCode, IsPrestige: (await perksViewer()).isPremium })
  }

  OnClickCloseNearMePrompt() {
    this.isDisplayNearMePrompt = false
  }
}
