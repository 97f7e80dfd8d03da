import { randomUUID } from 'node:crypto'
import { Refusal } from '../dispatch'
import { type Coupon, makeCoupons } from './coupons'
import { mallsNear } from './malls'
import { makePerks, type Perk } from './perks'
import { type Clock, Shelf } from './shelf'
import { merchantCode } from './shops'

/** One use of a coupon or perk; what members had used before the server started is one entry for each perk. */
interface Use {
  readonly item: number
  readonly units: number
  readonly at: string
  /** Who has used it, where a member was signed in. */
  readonly userId?: number
  readonly amount: number
}

export interface Redemption {
  /** The redemption's own id: it counts once, however often it is sent. */
  readonly id: string
  readonly perk: string | number
  readonly merchantCode: string
  readonly amount: number
  /** With which card, if it is one of the programme's. */
  readonly card: { readonly type: string; readonly owner?: { readonly id: number } } | undefined
}

/** For measurements: with TAVO_ITEMS=10000 there are so many coupons and offers, and as many perks. */
const wanted = () => Number(process.env.TAVO_ITEMS) || undefined

/** Coupons, offers, perks and flash deals, and how they have been used. */
export class Catalogue {
  readonly coupons: Shelf<Coupon['row'], Coupon>
  readonly perks: Shelf<Perk['row'], Perk>
  /** When it was put together. Dates count from then, so all of it is new to phones that know an earlier one. */
  readonly updated: string
  private readonly uses = new Map<string, Use>()

  constructor(
    private readonly clock: Clock,
    sizes: { coupons?: number; perks?: number } = {},
  ) {
    // Not this very second, or phones would get all of it once more after their first pull.
    const updated = clock.now(0, -1)
    this.updated = updated
    this.coupons = new Shelf(makeCoupons(clock, updated, sizes.coupons ?? wanted()), clock)
    const perks = makePerks(clock, updated, sizes.perks ?? wanted())
    this.perks = new Shelf(perks, clock)
    for (const [id, { redeemed }] of perks) {
      if (redeemed > 0) this.uses.set(`before ${id}`, { item: id, units: redeemed, amount: 0, at: clock.now(0, -(id % 40) * 3600) })
    }
  }

  /** A member's use of a coupon; false when it is not on offer, or not for so small a purchase. */
  claim(couponId: number, userId: number, amount: number): boolean {
    const coupon = this.coupons.get(couponId)
    const now = this.clock.now()
    if (!coupon || coupon.row.IS_DELETED || coupon.row.DATE_START > now || coupon.row.DATE_END < now || amount < coupon.least) return false
    this.uses.set(randomUUID(), { item: couponId, units: 1, at: now, userId, amount })
    return true
  }

  claimsOf(member: number) {
    return [...this.uses].filter(([, { userId, item }]) => userId === member && this.coupons.get(item))
  }

  /** How often each coupon and perk has been used, and when last. */
  usage(): Map<number, { units: number; last: string }> {
    const usage = new Map<number, { units: number; last: string }>()
    for (const { item, units, at } of this.uses.values()) {
      const before = usage.get(item)
      usage.set(item, { units: units + (before?.units ?? 0), last: before && before.last > at ? before.last : at })
    }
    return usage
  }

  /** Why a perk cannot be had any more: 2 sold out, 3 over; else 0. */
  whyOff(perk: Perk | undefined, usage = this.usage()): 0 | 2 | 3 {
    if (!perk) return 3
    const { PERKS_ID, MAX_REDEEM_COUNT, IS_DELETED, DATE_END } = perk.row
    if (MAX_REDEEM_COUNT > 0 && (usage.get(PERKS_ID)?.units ?? 0) >= MAX_REDEEM_COUNT) return 2
    return IS_DELETED || DATE_END < this.clock.now() ? 3 : 0
  }

  /** The flash deal to show first: the next one to end among those that everybody can still have. */
  flashDeal(): Perk | undefined {
    const usage = this.usage()
    return this.perks
      .onOffer()
      .filter(perk => perk.row.PERK_TYPE === 2 && !perk.row.IS_PRESTIGE && this.whyOff(perk, usage) === 0)
      .sort((a, b) => a.row.DATE_END.localeCompare(b.row.DATE_END))[0]
  }

  /** Notes redemptions, all of them or none. A perk may have ended between its redemption and the upload; a flash deal never waits. */
  redeem(redemptions: readonly Redemption[]): void {
    const fresh = redemptions.filter(({ id }) => !this.uses.has(id))
    const entries = fresh.map(({ id, perk: perkId, merchantCode: code, amount, card }): [string, Use] => {
      const perk = this.perks.get(perkId)
      if (!id) throw new Refusal('NoId', 'A redemption needs an id of its own.')
      if (!perk) throw new Refusal('UnknownPerk', 'There is no such perk.')
      if (!card) throw new Refusal('UnknownCard', 'There is no such card.')
      if (perk.row.IS_PRESTIGE && card.type !== '2') throw new Refusal('PremiumOnly', 'This is exclusive for prestige only.')
      if (!perk.shop.malls.some(mall => merchantCode(perk.shop, mall) === code)) throw new Refusal('WrongCode', 'Invalid code.')
      if (amount < perk.row.TRANSACTION_AMOUNT) throw new Refusal('WrongAmount', 'Invalid amount.')
      if (perk.row.PERK_TYPE === 2 && this.whyOff(perk) !== 0) throw new Refusal('DealOver', 'This flash deal is over.')
      return [id, { item: perk.row.PERKS_ID, units: 1, at: this.clock.now(), userId: card.owner?.id, amount }]
    })
    for (const [id, use] of entries) this.uses.set(id, use)
  }

  /** The coupons and offers that can be used near a position, the nearest first. */
  near(latitude: number, longitude: number): Coupon[] {
    const places = mallsNear(latitude, longitude).map(({ mall }) => mall)
    const offered = this.coupons.onOffer()
    return [...new Set(places.flatMap(mall => offered.filter(({ shop }) => shop.malls.includes(mall))))]
  }
}
