import type { PerkRow } from '@/cache/perks/lists'
import { BranchRec } from '@/model/content'
import { boolean, longInteger, NULL_DATE_TIME, text } from '@/model/fields'
import type { DateTimeIntegerRecord } from '@/model/perks'
import { Block } from '@/runtime/part'
import { PerkRows } from './PerkRows'

/** One category: its recommended perks, and all its perks a page at a time. */
export class CategoryContent extends Block(
  'Perks',
  'CategoryContent',
  { CategoryId: text(), Search: text(), IsSearchState: boolean(), NearBranch: BranchRec, IsDeviceOnline: boolean() },
  { OnClickNearMeEvent: [], OnClearSearchEvent: [], OnClickGetEvent: [longInteger()] },
) {
  // "-1" asks for the server's time alone.
  RecommendedPerks: PerkRows = new PerkRows(this, {
    name: 'CategoryContent.FetchRecoPerks',
    filter: () => ({ category: this.CategoryId, isRecommended: true }),
    pageSize: 5,
    noDeals: '-1',
    noRetry: true,
  })
  LocalPerks: PerkRows = new PerkRows(this, {
    name: 'CategoryContent.FetchLocalPerks',
    filter: () => ({ category: this.CategoryId, search: this.IsSearchState ? this.Search : '' }),
    pageSize: 10,
    noDeals: '-1',
    waitsFor: () => this.RecommendedPerks.Finished,
  })

  /** The rows stay until the new ones are there, because the branch's name may arrive while the member is scrolling. */
  override OnParametersChanged() {
    return this.LocalPerks.refresh()
  }

  /** A deal can be in both lists. So the countdowns start when both have their figures, and from one time. */
  FlashDealInfo(list: PerkRows, row: PerkRow): DateTimeIntegerRecord | undefined {
    const [earlier, LatestServerDateTime = ''] = [this.RecommendedPerks.ServerDateTime, this.LocalPerks.ServerDateTime].sort()
    const info = list.FlashDealInfo(row)
    return info && earlier !== NULL_DATE_TIME ? { ...info, ServerDateTime: LatestServerDateTime } : undefined
  }

  OnScrollEndingPerks() {
    return this.LocalPerks.loadMore()
  }

  OnClickNearMe() {
    return this.OnClickNearMeEvent()
  }

  OnClickImage(PerkID: number) {
    return this.open('PerksDetails', { PerkID })
  }

  /** A tap on a recommended perk. */
  OnClickGet(PerksId: number) {
    return this.OnClickImage(PerksId)
  }
}
