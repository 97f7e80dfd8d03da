/*
 * Keeps a paged list of one branch's perks and the search that narrows it. The list's filter is
 * asked again for each read, so a search needs no new list: it copies the typed text to
 * `ShownSearch` and refreshes. Saving and redeeming run through `Guest.asMember`, while opening a
 * perk does not.
 */
import { savePerk } from '@/cache/perks/member'
import { isOnline } from '@/device/network'
import { boolean, text } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { LocalMallBranches } from '@/store/tables'
import { GuestPrompt } from './GuestPrompt'
import { PerkRows } from './PerkRows'

/** The perks of the merchants in one mall branch. */
export class PerksNearYou extends Screen(
  'Perks',
  'PerksNearYou',
  { BranchCode: text(), IsPrestige: boolean() },
  { guests: true, linkInputs: ['BranchCode'] },
) {
  GetLocalMall = this.load(() => LocalMallBranches.first({ where: { BRANCH_CODE: this.BranchCode } }))
  PerksList: PerkRows = new PerkRows(this, {
    name: 'PerksNearYou.OnAfterFetchGetLocalMerchant',
    failure: 'Error on fetching redemption count',
    filter: () => ({ branch: this.BranchCode, isPremium: this.IsPrestige, search: this.ShownSearch }),
    pageSize: 20,
  })
  IsDeviceOnline = isOnline()
  IsSearchState = false
  SearchText = ''
  /** The text that the list is filtered by. */
  ShownSearch = ''
  Guest = new GuestPrompt(this)

  override async OnInitialize() {
    if (this.BranchCode === '') await this.open('PerksHomepage')
  }

  OnNetworkChanged() {
    this.IsDeviceOnline = isOnline()
  }

  OnScrollEnding() {
    // With 20 rows on the screen this reads again with a limit of 40; rows that have not changed
    // keep their objects.
    return this.PerksList.loadMore()
  }

  OnClickSearch() {
    // The first tap opens the field, and a tap while it is open runs the search.
    if (this.IsSearchState) return this.Search()
    this.IsSearchState = true
  }

  Search() {
    // Must come before the refresh, whose filter reads `ShownSearch`.
    this.ShownSearch = this.SearchText
    this.IsSearchState = false
    return this.PerksList.refresh()
  }

  OnClickRefresh() {
    // Emptied first, because `Search` copies this text into the filter.
    this.SearchText = ''
    return this.Search()
  }

  OnClickPerk(PerkID: number) {
    return this.open('PerksDetails', { PerkID })
  }

  OnClickSave(PerksId: number) {
    return this.Guest.asMember(async member => {
      await savePerk(PerksId, member)
      await this.open('PerksSaved', { PerksId })
    })
  }

  OnClickRedeem(PerkID: number) {
    return this.Guest.asMember(() => this.open('PerksTransaction', { PerkID }))
  }
}
