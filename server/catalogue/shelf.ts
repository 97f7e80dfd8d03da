import { NULL_DATE_TIME } from '../../src/model/fields'
import type { Offer } from '../pictures'
import type { Shop } from './shops'

export interface Clock {
  now(days?: number, seconds?: number): string
}

interface Row {
  readonly IS_DELETED: boolean
  readonly DATE_END: string
  readonly DATE_UPDATED: string
}

/** A coupon or a perk. */
export interface Item<R extends Row = Row> {
  /** As phones get it; a change puts another in its place. */
  row: R
  readonly shop: Shop
  /** What its pictures are drawn from. */
  readonly offer: Offer
  /** The type of card that it is aimed at; empty for everybody. */
  readonly cardType: string
}

/**
 * So many facts for everybody, and behind them each one that is aimed at a card. Where there are too few, they begin
 * anew, with a number that tells the rounds apart.
 */
export function rounds<F extends { cardType: string }>(facts: readonly F[], count?: number): { fact: F; again: string }[] {
  const general = facts.filter(({ cardType }) => cardType === '')
  const filled = Array.from({ length: count ?? general.length }, (_, at) => {
    const round = Math.floor(at / general.length)
    return { fact: general[at % general.length] as F, again: round > 0 ? ` (${round + 1})` : '' }
  })
  return [...filled, ...facts.filter(({ cardType }) => cardType !== '').map(fact => ({ fact, again: '' }))]
}

/** All coupons, or all perks, by id. */
export class Shelf<R extends Row, I extends Item<R> = Item<R>> {
  constructor(
    private readonly items: ReadonlyMap<number, I>,
    private readonly clock: Clock,
  ) {}

  get(id: number | string): I | undefined {
    return this.items.get(Number(id))
  }

  /** The items of a list of ids, as it travels. */
  listed(ids: string): I[] {
    return [...new Set(ids.split(','))].flatMap(id => this.get(id) ?? [])
  }

  onOffer(): I[] {
    return [...this.items.values()].filter(this.isCurrent)
  }

  /**
   * What a phone stores: for the null date all that is on offer, else all that has changed since, withdrawn items
   * too. Those aimed at a type of card are apart from the others, which everybody gets.
   */
  pull(since: string, cardTypes: readonly string[] = ['']): R[] {
    const isWanted = since === NULL_DATE_TIME ? this.isCurrent : ({ row }: I) => row.DATE_UPDATED >= since
    return [...this.items.values()].filter(item => cardTypes.includes(item.cardType) && isWanted(item)).map(({ row }) => row)
  }

  /** Of a list of ids, the items that are withdrawn; of the empty list, all of them. */
  withdrawn(ids: string): R[] {
    const asked = ids ? this.listed(ids) : [...this.items.values()]
    return asked.map(({ row }) => row).filter(row => row.IS_DELETED)
  }

  /** Notes a change; a withdrawn item can come back. */
  change(id: number, IS_DELETED: boolean): void {
    const item = this.get(id)
    if (item) item.row = { ...item.row, IS_DELETED, DATE_UPDATED: this.clock.now() }
  }

  /** Whatever ends today stays for the rest of the day. */
  private readonly isCurrent = ({ row }: I) => !row.IS_DELETED && row.DATE_END.slice(0, 10) >= this.clock.now().slice(0, 10)
}
