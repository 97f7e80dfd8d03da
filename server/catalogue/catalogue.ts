import { randomUUID } from 'node:crypto'
import type { Clock } from '@server/clock'
import { Refusal } from '@server/refusal'
import { type Coupon, makeCoupons } from './coupons'
import { ItemList } from './items'
import { mallsNear } from './malls'
import { makePerks, type Perk } from './perks'
import { merchantCode } from './shops'

/** One use of a coupon or perk. All uses of a perk from before the server started are one entry. */
interface Use {
  readonly item: number
  readonly units: number
  readonly at: string
  /** The member who used it, if known. */
  readonly userId?: number
  readonly amount: number
  /** Of a perk: the card, and the day on which it was redeemed. `at` is the day on which the server heard of it. */
  readonly card?: string
  readonly day?: string
}

/** The same for all redemptions of a perk with one card on one day. */
const dailyKey = ({ item, card, day }: Use) => [item, card, day].join('|')

interface Redemption {
  /** Starts with the day of the redemption. One with the same id counts once, however often it is sent. */
  readonly id: string
  readonly perk: string | number
  readonly merchantCode: string
  readonly amount: number
  /** `undefined` for an unknown card. */
  readonly card:
    | { readonly number: string; readonly type: string; readonly isActive: boolean; readonly owner?: { readonly id: number } }
    | undefined
}

/** For measurements: TAVO_ITEMS=10000 makes that many coupons and offers, and as many perks. */
const wanted = () => Number(process.env.TAVO_ITEMS) || undefined

/** Coupons, offers, perks and flash deals, and how they have been used. */
export class Catalogue {
  readonly coupons: ItemList<Coupon['row'], Coupon>
  readonly perks: ItemList<Perk['row'], Perk>
  /** When the catalogue was made. Phones that have synced an earlier one get all of it as changed. */
  readonly updated: string
  private readonly uses = new Map<string, Use>()

  constructor(
    private readonly clock: Clock,
    sizes: { coupons?: number; perks?: number } = {},
  ) {
    // One second back. Otherwise a phone that pulls in the same second would get everything again.
    const updated = clock.now(0, -1)
    this.updated = updated
    this.coupons = new ItemList(makeCoupons(clock, updated, sizes.coupons ?? wanted()), clock)
    const perks = makePerks(clock, updated, sizes.perks ?? wanted())
    this.perks = new ItemList(perks, clock)
    for (const [id, { redeemed }] of perks) {
      if (redeemed > 0) this.uses.set(`before ${id}`, { item: id, units: redeemed, amount: 0, at: clock.now(0, -(id % 40) * 3600) })
    }
  }

  /** Records a member's use of a coupon. Returns false if the coupon is not current or the purchase is too small. */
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

  /** Why a perk is not available: 2 sold out, 3 ended. 0 if it is available. */
  unavailableReason(perk: Perk | undefined, usage = this.usage()): 0 | 2 | 3 {
    if (!perk) return 3
    const { PERKS_ID, MAX_REDEEM_COUNT, IS_DELETED, DATE_END } = perk.row
    if (MAX_REDEEM_COUNT > 0 && (usage.get(PERKS_ID)?.units ?? 0) >= MAX_REDEEM_COUNT) return 2
    return IS_DELETED || DATE_END < this.clock.now() ? 3 : 0
  }

  /** The flash deal for Home: the available one that ends next, premium deals left out. */
  flashDeal(): Perk | undefined {
    const usage = this.usage()
    return this.perks
      .onOffer()
      .filter(perk => perk.row.PERK_TYPE === 2 && !perk.row.IS_PRESTIGE && this.unavailableReason(perk, usage) === 0)
      .sort((a, b) => a.row.DATE_END.localeCompare(b.row.DATE_END))[0]
  }

  /** The use that a redemption makes. Refuses one with a wrong card, code or amount. */
  private toUse({ id, perk: perkId, merchantCode: code, amount, card }: Redemption): Use {
    const perk = this.perks.get(perkId)
    if (!id) throw new Refusal('NoId', 'A redemption needs an id of its own.')
    if (!perk) throw new Refusal('UnknownPerk', 'There is no such perk.')
    if (!card) throw new Refusal('UnknownCard', 'There is no such card.')
    if (!card.isActive) throw new Refusal('InactiveCard', 'This card is blocked or has expired.')
    if (perk.row.IS_PRESTIGE && card.type !== '2') throw new Refusal('PremiumOnly', 'This is exclusive for prestige only.')
    if (!perk.shop.malls.some(mall => merchantCode(perk.shop, mall) === code)) throw new Refusal('WrongCode', 'Invalid code.')
    if (amount < perk.row.TRANSACTION_AMOUNT) throw new Refusal('WrongAmount', 'Invalid amount.')
    const today = this.clock.day()
    // The earlier day counts, so that nobody can use up a member's perk of a day that is still to come.
    const [day = today] = [today, /^\d{4}-\d\d-\d\d/.exec(id)?.[0] ?? today].sort()
    return { item: perk.row.PERKS_ID, units: 1, at: this.clock.now(), userId: card.owner?.id, amount, card: card.number, day }
  }

  /** Records redemptions from a phone's queue, all or none. A perk may have ended before they arrive. */
  redeemQueued(redemptions: readonly Redemption[]): void {
    const accepted = new Map<string, Use>()
    const known = new Set([...this.uses.values()].map(dailyKey))
    for (const redemption of redemptions) {
      if (this.uses.has(redemption.id)) continue
      const use = this.toUse(redemption)
      if (this.perks.get(use.item)?.row.PERK_TYPE === 2) throw new Refusal('DealOver', 'A flash deal can only be redeemed online.')
      // A second one of the day does not count. It is no error, because the phone would send it again.
      if (!known.has(dailyKey(use))) accepted.set(redemption.id, use)
      known.add(dailyKey(use))
    }
    for (const [id, use] of accepted) this.uses.set(id, use)
  }

  /** Records a redemption that is made at this moment. The perk must be current, and a member gets it once a day. */
  redeemNow(redemption: Redemption): void {
    if (this.uses.has(redemption.id)) return
    const perk = this.perks.get(redemption.perk)
    if (this.unavailableReason(perk) !== 0) throw new Refusal('DealOver', 'This perk is no longer available.')
    if (perk && perk.row.DATE_START > this.clock.now()) throw new Refusal('NotStarted', 'This perk has not started yet.')
    const use = this.toUse(redemption)
    const isUsedToday = [...this.uses.values()].some(
      ({ item, userId, day }) => item === use.item && userId === use.userId && day === use.day,
    )
    if (isUsedToday) throw new Refusal('AlreadyRedeemed', 'You have already redeemed this perk.')
    this.uses.set(redemption.id, use)
  }

  /** The coupons and offers that can be used near a position, the nearest first. */
  near(latitude: number, longitude: number): Coupon[] {
    const places = mallsNear(latitude, longitude).map(({ mall }) => mall)
    const offered = this.coupons.onOffer()
    return [...new Set(places.flatMap(mall => offered.filter(({ shop }) => shop.malls.includes(mall))))]
  }
}
