/*
 * Supplies the sample promotions and the texts that describe them. samplePromotions works out all
 * dates from the clock when it is called, so the returned objects do not move along as days pass.
 * The texts take the minimum and the number of stops from the promotion, while the miles and the
 * enrollment code are fixed words.
 */
import { pesos } from '@server/catalogue/texts'
import type { Clock } from '@server/clock'
import type { Sky } from '@server/pictures/journey'

export interface Promotion {
  readonly id: string
  readonly title: string
  readonly stops: number
  /** The smallest purchase that earns a stamp. */
  readonly minimum: number
  /**
   * This and the next two are dates like 2026-12-26, which sort by day when compared as text.
   */
  readonly start: string
  readonly end: string
  readonly lastRedemption: string
  readonly sky: Sky
}

/** A promotion that ends in November is greeted with other messages, which fit four stops. So the samples have both kinds. */
export function samplePromotions(clock: Clock): readonly Promotion[] {
  const ending = (end: string, lastRedemption: string) => {
    // An end that has passed this year moves to the next: on 2026-11-05 the end 10-31 becomes
    // 2027-10-31, while on 10-31 itself it stays in 2026. The last redemption gets the same year,
    // so its month and day must not come before those of the end.
    const year = Number(clock.day().slice(0, 4)) + (clock.day().slice(5) > end ? 1 : 0)
    return { end: `${year}-${end}`, lastRedemption: `${year}-${lastRedemption}` }
  }
  // The third sample counts back from today, so it is over in every season.
  return [
    {
      id: '1',
      title: 'Skyline Dash',
      stops: 6,
      minimum: 2000,
      start: clock.day(-90),
      ...ending('10-31', '11-30'),
      sky: ['#3a1650', '#a3195b'],
    },
    {
      id: '2',
      title: 'Skyline Dash Express',
      stops: 4,
      minimum: 3500,
      start: clock.day(-60),
      ...ending('11-30', '12-31'),
      sky: ['#12355b', '#17706b'],
    },
    {
      id: '3',
      title: 'Skyline Dash: First Flight',
      stops: 4,
      minimum: 1500,
      start: clock.day(-300),
      end: clock.day(-180),
      lastRedemption: clock.day(-150),
      sky: ['#24628f', '#6b3fa0'],
    },
  ]
}

const minimumOf = ({ minimum }: Promotion) => pesos(minimum)

export const descriptionOf = (promotion: Promotion) =>
  `Spend ${minimumOf(promotion)} in one purchase at The Orla Store to reach your next stop. Reach all ${promotion.stops} and the miles are yours.`

export const termsOf = (promotion: Promotion) => `
<p>${promotion.title} is open to all members with an active Orla Merit card.</p>
<ol>
  <li>A single purchase of at least ${minimumOf(promotion)} at a participating branch of The Orla Store earns one stamp. Show your card before you pay.</li>
  <li>Stamps belong to the card that earned them. They cannot be moved or combined.</li>
  <li>A card with ${promotion.stops} stamps earns one voucher for 6,000 VEA Skyward Miles. Redeem it in the app by the last day of redemption.</li>
  <li>You must be a Skyward Miles member to receive the miles. Enrollment is free with the code KWOLSHOP.</li>
  <li>The voucher cannot be exchanged for cash or points.</li>
</ol>`
