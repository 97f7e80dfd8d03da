import { when } from 'mobx'
import { type PerkList, type PerkRow, perkRows } from '@/cache/perks/lists'
import { perksViewer } from '@/cache/perks/member'
import { Func_GetRedemptionCount } from '@/cache/perks/redemptionCounts'
import { NULL_DATE_TIME } from '@/model/fields'
import type { DateTimeIntegerRecord } from '@/model/perks'
import { inBackground, UserException } from '@/runtime/errors'
import { makeLive } from '@/runtime/live'
import type { Part } from '@/runtime/part'
import type { Query } from '@/runtime/query'
import { LocalPerks, LocalPerksRedemptions, LocalPerksSaved, LocalPerksUserRedemptions } from '@/store/tables'

interface Options {
  /** A failed request for figures is traced under this name. */
  name: string
  /** The message of that trace. */
  failure?: string
  /** Which perks. It is asked again for every read. */
  filter: () => Partial<PerkList>
  /** How many rows are read at first, and how many more at the end of a scroll. 0 reads all. */
  pageSize: number
  /** The request for figures waits until this is true. The rows do not. */
  waitsFor?: () => boolean
  /** Sent in place of the ids if the list has no flash deal. */
  noDeals?: string
  /** If the first request for figures fails, no other is sent. */
  noRetry?: boolean
}

export const isFlashDeal = (row: PerkRow) => row.LocalPerks.PERKS_TYPE === 2

const isUnchanged = (before: PerkRow, row: PerkRow) =>
  before.LocalPerks.DATE_UPDATED === row.LocalPerks.DATE_UPDATED &&
  before.LocalPerksUserRedemptions.Id === row.LocalPerksUserRedemptions.Id &&
  before.LocalPerksSaved.SAVED_ID === row.LocalPerksSaved.SAVED_ID

/** One list of perks. Its rows come from the phone and follow the tables. The server only adds the flash deals' figures. */
export class PerkRows {
  readonly query: Query<readonly PerkRow[]>
  /** The server's time in its last good answer. */
  ServerDateTime = NULL_DATE_TIME
  /** A request for figures has ended, with an answer or without. */
  Finished = false
  private deals: ReadonlyMap<number, DateTimeIntegerRecord> = new Map()
  /** The last request for figures, unless it has failed. */
  private asked: { ids: string } | undefined = undefined
  private hasGivenUp = false

  constructor(
    private readonly part: Part,
    private readonly options: Options,
  ) {
    const after = () => inBackground(options.name, () => this.fetchDeals())
    const follows = [LocalPerks, LocalPerksRedemptions, LocalPerksUserRedemptions, LocalPerksSaved]
    this.query = part.query(limit => this.read(limit), { limit: options.pageSize, after, follows })
    makeLive(this)
  }

  get rows(): readonly PerkRow[] {
    return this.query.value
  }

  get hasMore(): boolean {
    return this.query.limit > 0 && (this.rows.length >= this.query.limit || !this.query.fetched)
  }

  /** `undefined` for a regular perk, and until the server has answered. */
  FlashDealInfo(row: PerkRow): DateTimeIntegerRecord | undefined {
    return this.deals.get(row.LocalPerks.PERKS_ID)
  }

  /** Reads the rows again, and asks for new figures. */
  refresh(): Promise<void> {
    this.asked = undefined
    return this.query.refresh()
  }

  loadMore(): Promise<void> {
    return this.query.refresh(this.rows.length + this.options.pageSize)
  }

  private async read(limit: number): Promise<PerkRow[]> {
    const rows = await perkRows({ ...(await perksViewer()), ...this.options.filter() }, limit)
    // An unchanged row keeps its object, so that a long list redraws only its new cards.
    const known = new Map(this.rows.map(row => [row.LocalPerks.PERKS_ID, row]))
    return rows.map(row => {
      const before = known.get(row.LocalPerks.PERKS_ID)
      return before && isUnchanged(before, row) ? before : row
    })
  }

  private async fetchDeals(): Promise<void> {
    if (this.options.waitsFor) await when(this.options.waitsFor)
    if (this.part.hasLeft()) return
    const perks = this.rows.filter(isFlashDeal).map(row => row.LocalPerks)
    const ids = perks.map(({ PERKS_ID }) => PERKS_ID)
    const request = { ids: ids.toSorted().join() }
    if (this.hasGivenUp || request.ids === this.asked?.ids) return
    this.asked = request
    // A deal that comes back into the list must not count down from an old time.
    this.deals = new Map([...this.deals].filter(([id]) => ids.includes(id)))

    const { Redemptions, HasError, ServerDate } = await Func_GetRedemptionCount(ids.join(',') || (this.options.noDeals ?? ''))
    if (this.asked !== request) return
    this.Finished = true
    if (HasError) {
      this.asked = undefined
      this.deals = new Map()
      this.hasGivenUp = Boolean(this.options.noRetry) && this.ServerDateTime === NULL_DATE_TIME
      throw new UserException(this.options.failure ?? 'Error in fetching redemption count')
    }
    const redeemed = new Map(Redemptions.map(({ PerksId, RedemptionCount }) => [Number(PerksId), RedemptionCount]))
    this.ServerDateTime = ServerDate
    this.deals = new Map(
      perks.map(({ PERKS_ID, MAX_REDEEM_COUNT }) => [
        PERKS_ID,
        { ServerDateTime: ServerDate, RemainingQty: MAX_REDEEM_COUNT - (redeemed.get(PERKS_ID) ?? 0) },
      ]),
    )
  }
}
