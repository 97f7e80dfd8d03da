import {
  brandsOf,
  type CouponList,
  couponsOf,
  except,
  Func_HandleFetching_NearMeV2,
  type ListedCouponRec,
  savedByAnybody,
} from '@/cache/coupons/lists'
import type { BrandRec } from '@/model/content'
import { handled } from '@/runtime/errors'
import { makeLive } from '@/runtime/live'
import type { Part } from '@/runtime/part'
import type { Query } from '@/runtime/query'
import type { Catalogue, TabDescription } from './catalogues'
import { NEAR_ME, type NearMe } from './NearMe'

/** "" and 0 mean no filter. */
export const NO_FILTERS = { Search: '', Category: 0, Brand: 0, Branch: 0 }
export type Filters = Readonly<typeof NO_FILTERS>

/** The size of the first page, and the step by which a list grows. */
export const IncrementRecords = 10

const DRAWN_AT_FIRST = 3 * IncrementRecords

interface Host extends Part {
  readonly catalogue: Catalogue
  readonly nearMe: NearMe
  readonly IsPrestige: boolean
}

/** One of the three tabs of a list screen: its rows, its brands, and the filters that were applied to it. */
export class ListTab {
  TabFilters: Filters = NO_FILTERS
  MaxRecords = IncrementRecords
  /** Opening a coupon by id can load thousands of rows. They are drawn only as the member scrolls to them. */
  drawn = DRAWN_AT_FIRST
  readonly rows: Query<readonly ListedCouponRec[]>
  readonly brands: Query<readonly BrandRec[]>

  constructor(
    private readonly screen: Host,
    readonly description: TabDescription,
  ) {
    this.rows = screen.query(() => this.read(this.list, this.MaxRecords), { onDemand: true })
    this.brands = screen.query(() => brandsOf(this.brandSource), { onDemand: true })
    makeLive(this)
  }

  get list(): CouponList {
    const { Search, Category, Brand } = this.TabFilters
    return { ...this.description.list, premium: this.screen.IsPrestige, search: Search, category: Category, brand: Brand }
  }

  /** The ids of the coupons near the phone, while "Near Me" is chosen. */
  private get near() {
    return this.TabFilters.Branch === NEAR_ME.BRANCH_ID ? this.screen.nearMe.NearMeCouponList : undefined
  }

  private read(list: CouponList, limit: number): Promise<ListedCouponRec[]> {
    return this.near ? Func_HandleFetching_NearMeV2(this.near, list, limit) : couponsOf(list, limit)
  }

  /** Reading a long list whole again for each page would make the scroll stutter. */
  private async readWithNextPage(): Promise<ListedCouponRec[]> {
    const page = await this.read({ ...this.list, also: except(this.rows.value) }, IncrementRecords)
    return [...this.rows.value, ...page]
  }

  private get brandSource(): CouponList {
    const { families, saved } = this.description.list
    return saved ? { families, premium: true, also: savedByAnybody } : { families, premium: this.screen.IsPrestige }
  }

  get isFiltered(): boolean {
    const { search = '', category, brand } = this.list
    return Boolean(search.trim() || category || brand || this.near)
  }

  resetPageSize(): void {
    this.MaxRecords = IncrementRecords
    this.drawn = DRAWN_AT_FIRST
  }

  /** Makes room for the next page, and returns whether its rows must be loaded. */
  grow(): boolean {
    const { length } = this.rows.value
    const hasUndrawnRows = this.drawn < length
    if (this.drawn <= length) this.drawn += IncrementRecords
    if (hasUndrawnRows || this.rows.status === 'fetching' || length < this.MaxRecords - IncrementRecords) return false
    this.MaxRecords += IncrementRecords
    return true
  }

  /** Reads the rows again. After a failure the old rows stay. */
  load(read = () => this.rows.refresh()) {
    return handled(`${this.screen.catalogue.name}.${this.description.action}`, read)
  }

  /** All rows are read again if the page size was reset, or if a failed read has left rows of other filters. */
  loadNextPage() {
    const lacksOnePage = this.rows.fetched && this.rows.value.length === this.MaxRecords - IncrementRecords
    return lacksOnePage ? this.load(() => this.rows.refreshWith(() => this.readWithNextPage())) : this.load()
  }

  /** Like `load`, but it reads at least as many rows as are shown. A tab change resets the page size and keeps the rows. */
  reload() {
    this.MaxRecords = Math.max(this.MaxRecords, this.rows.value.length)
    return this.load()
  }

  /** A brand that has left the drop-down stops filtering, because the member could no longer switch it off. */
  async loadBrands(): Promise<void> {
    await this.brands.refresh()
    const { Brand } = this.TabFilters
    if (Brand === 0 || this.brands.value.some(({ BRAND_ID }) => BRAND_ID === Brand)) return
    this.TabFilters = { ...this.TabFilters, Brand: 0 }
    await this.load()
  }

  async updateSavedMarks(): Promise<void> {
    const before = this.rows.value
    const marked = await this.screen.catalogue.markSaved(before)
    // The rows may have been replaced meanwhile.
    if (this.rows.value !== before) return this.updateSavedMarks()
    this.rows.value = marked
  }
}
