/*
 * Keeps each card's stamps and redemptions in memory, one Progress per card and promotion. The
 * constructor fills the book with samples through the same stamp and redeem methods that later
 * calls use. Entries are created when first asked for and then changed in place, so whoever holds
 * one sees later stamps.
 */
import { randomBytes } from 'node:crypto'
import { malls } from '@server/catalogue/malls'
import { cardByNumber, statusOf } from '@server/members/cards'
import type { Card } from '@server/members/records'
import { accounts } from '@server/sample/accounts'
import type { World } from '@server/world'
import { journeyState } from '@server/world'
import type { Promotion } from './promotions'
import { samplePromotions } from './promotions'

interface Purchase {
  readonly amount: number
  readonly branch: string
  readonly at: string
}

/** One card's progress in one promotion. */
export interface Progress {
  readonly card: Card
  readonly promotion: Promotion
  /** Each has earned one stamp. The oldest is first. */
  readonly purchases: Purchase[]
  redemption?: { readonly code: string; readonly branch: string; readonly at: string }
  isMessageSent: boolean
}

const [ana, ben] = accounts

/** Card, promotion, stamps, days since the last stamp, and whether the reward was redeemed then. */
const SAMPLES = [
  [ana.cards[0], '1', 3, 2, false],
  [ana.cards[0], '2', 4, 1, false],
  [ana.cards[0], '3', 4, 200, true],
  [ben.cards[0], '1', 3, 4, false],
  [ben.cards[1], '1', 6, 3, false],
  [ben.cards[0], '2', 1, 6, false],
  [ben.cards[1], '2', 4, 9, true],
] as const

/** The promotions, and the stamps and redemptions of all cards. */
class StampBook {
  readonly promotions: readonly Promotion[]
  private readonly entries: Progress[] = []

  constructor(private readonly world: World) {
    this.promotions = samplePromotions(world)
    for (const [sample, promoId, stamps, daysAgo, isRedeemed] of SAMPLES) {
      // The cast holds only while each sample names an existing card and promotion id; otherwise
      // find gives undefined and stamp throws.
      const progress = this.find(cardByNumber(world, sample?.number ?? ''), promoId) as Progress
      // Counts down so that the oldest stamp is added first. With 3 stamps and 2 days ago, they
      // lie 20, 11 and 2 days back, the earlier ones also at other times of day.
      for (let left = stamps - 1; left >= 0; left--) this.stamp(progress, world.now(-daysAgo - left * 9, -left * 2777))
      if (isRedeemed) this.redeem(progress, world.now(-daysAgo, 1500))
    }
  }

  /** A card that has not started has an entry without purchases. */
  progress(card: Card, promotion: Promotion): Progress {
    // Compares objects, not numbers or ids. A copy of a card, such as redeemingCard returns, would
    // start an empty entry of its own.
    const known = this.entries.find(entry => entry.card === card && entry.promotion === promotion)
    if (known) return known
    const entry = { card, promotion, purchases: [], isMessageSent: false }
    this.entries.push(entry)
    return entry
  }

  find(card: Card | undefined, promoId: string): Progress | undefined {
    const promotion = this.promotions.find(({ id }) => id === promoId)
    return card && promotion && this.progress(card, promotion)
  }

  /** It has started, and its rewards can still be redeemed. */
  isOpen({ start, lastRedemption }: Promotion): boolean {
    const today = this.world.day()
    return start <= today && today <= lastRedemption
  }

  isRedeemable({ card, promotion, purchases, redemption }: Progress): boolean {
    return !redemption && purchases.length >= promotion.stops && this.isOpen(promotion) && statusOf(this.world, card) === '1'
  }

  stamp({ promotion, purchases }: Progress, at = this.world.now()): void {
    // Amount and branch follow from the stamp's position, so they repeat at each start. The first
    // stamp at a minimum of 2000 adds 73725 / 100 and gives 2737.25; the addition stays below
    // 1600.
    const count = purchases.length + 1
    purchases.push({
      amount: promotion.minimum + ((count * 73_725) % 160_000) / 100,
      branch: malls[(count * 3) % malls.length]?.name ?? '',
      at,
    })
  }

  /**
   * Does not ask isRedeemable, because the samples also redeem in a promotion that is already
   * over. Callers have to ask first; a second call would replace the code.
   */
  redeem(progress: Progress, at = this.world.now()): void {
    const code = `SKY-${randomBytes(4).toString('hex').toUpperCase()}`
    progress.redemption = { code, branch: progress.purchases.at(-1)?.branch ?? '', at }
    progress.card.promos.add(progress.promotion.id)
  }
}

export const stampBook = journeyState(world => new StampBook(world))
