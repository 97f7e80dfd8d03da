import type { Clock } from '@server/clock'
import type { Offer } from '@server/pictures'
import { NULL_DATE_TIME } from '@/model/fields'
import type { Shop } from './shops'

interface Row {
  readonly IS_DELETED: boolean
  readonly DATE_END: string
  readonly DATE_UPDATED: string
}

/** A coupon or a perk. */
export interface Item<R extends Row = Row> {
  /** The row that phones receive. */
  row: R
  readonly shop: Shop
  /** The input for drawing its pictures. */
  readonly offer: Offer
  /** The card type that it is targeted at; empty for everybody. */
  readonly cardType: string
}

/** The card type that a sample's marks name; empty if it is for everybody. */
export function targetedCardType(marks: string): string {
  if (marks.includes('regular')) return '1'
  return marks.includes('premium') ? '2' : ''
}

/** `count` general items, followed by all targeted ones. If there are too few samples, they repeat with a number in the title. */
export function repeatFacts<F extends { cardType: string }>(facts: readonly F[], count?: number): { fact: F; suffix: string }[] {
  const general = facts.filter(({ cardType }) => cardType === '')
  const filled = Array.from({ length: count ?? general.length }, (_, at) => {
    const round = Math.floor(at / general.length)
    return { fact: general[at % general.length] as F, suffix: round > 0 ? ` (${round + 1})` : '' }
  })
  return [...filled, ...facts.filter(({ cardType }) => cardType !== '').map(fact => ({ fact, suffix: '' }))]
}

/** All coupons, or all perks, by id. */
export class ItemList<R extends Row, I extends Item<R> = Item<R>> {
  constructor(
    private readonly items: ReadonlyMap<number, I>,
    private readonly clock: Clock,
  ) {}

  get(id: number | string): I | undefined {
    return this.items.get(Number(id))
  }

  /** The items of a comma-separated list of ids. */
  listed(ids: string): I[] {
    return [...new Set(ids.split(','))].flatMap(id => this.get(id) ?? [])
  }

  onOffer(): I[] {
    return [...this.items.values()].filter(this.isCurrent)
  }

  /**
   * The rows of a pull: all current items for the null date, otherwise all changes since then, including withdrawn
   * items. Targeted items are returned only for their card type.
   */
  pull(since: string, cardTypes: readonly string[] = ['']): R[] {
    const isWanted = since === NULL_DATE_TIME ? this.isCurrent : ({ row }: I) => row.DATE_UPDATED >= since
    return [...this.items.values()].filter(item => cardTypes.includes(item.cardType) && isWanted(item)).map(({ row }) => row)
  }

  /** The withdrawn items among the ids. An empty list means all items. */
  withdrawn(ids: string): R[] {
    const asked = ids ? this.listed(ids) : [...this.items.values()]
    return asked.map(({ row }) => row).filter(row => row.IS_DELETED)
  }

  /** Marks an item as changed now, and withdraws or restores it. */
  change(id: number, IS_DELETED: boolean): void {
    const item = this.get(id)
    if (item) item.row = { ...item.row, IS_DELETED, DATE_UPDATED: this.clock.now() }
  }

  /** An item that ends today counts until midnight. */
  private readonly isCurrent = ({ row }: I) => !row.IS_DELETED && row.DATE_END.slice(0, 10) >= this.clock.day()
}
