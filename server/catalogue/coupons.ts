/*
 * Turns the text tables of `couponFacts` into the coupons that the catalogue serves. The tables
 * are parsed once, when the module loads, into facts that do not depend on the date. `makeCoupons`
 * then runs for each catalogue: it repeats the facts to the wanted number, counts their days from
 * the clock's today and fills a complete row for each. The small functions in between derive texts
 * and kinds from a fact, so that a table row need not spell them out.
 */
import type { Clock } from '@server/clock'
import type { Offer } from '@server/pictures'
import { STRUCT_RORUZE_CMS_COUPON_MAIN_VRec } from '@/model/ZaREDA_VOZ_UZA'
import { type CouponMainType, couponFacts } from './couponFacts'
import { type Item, repeatFacts, targetedCardType } from './items'
import { categories, placesOf, type Shop, shopNamed } from './shops'
import { cells, pesos, points, steps } from './texts'

/**
 * The row is what phones get. The fields beside it are for the server, such as `least`, against
 * which a claim is checked.
 */
export interface Coupon extends Item<STRUCT_RORUZE_CMS_COUPON_MAIN_VRec> {
  /** The minimum purchase in pesos. */
  readonly least: number
  /**
   * False only for facts with the mark "plain".
   */
  readonly hasBanner: boolean
}

/**
 * All that is known of a coupon before there is a clock. The row is left out because its dates
 * need one.
 */
interface Fact extends Omit<Coupon, 'row'> {
  readonly type: CouponMainType
  readonly text: string
  /** First and last day, counted from today. */
  readonly days: readonly number[]
  /**
   * Kept as written in the table and searched by word, so the order of the marks does not matter.
   */
  readonly marks: string
}

/**
 * The main type is put in front of the cells of each row, which fixes the order of the
 * destructuring below. `seed` runs on across all tables, so no two facts share one. Days such as
 * "-3..24" become -3 and 24.
 */
const facts = Object.entries(couponFacts)
  .flatMap(([type, table]) => cells(table).map(row => [type, ...row]))
  .map(([type = '', name = '', title = '', least, days = '', marks = '', text = ''], seed): Fact => {
    const shop = shopNamed(name)
    const cardType = targetedCardType(marks)
    // Premium either by its main type or by its target: a coupon in an ordinary table still counts
    // as premium if it is aimed at the holders of card type 2.
    const offer: Offer = { seed, category: shop.picture, title, premium: type.startsWith('PRESTIGE') || cardType === '2' }
    const hasBanner = !marks.includes('plain')
    return {
      type: type as CouponMainType,
      shop,
      offer,
      text,
      least: Number(least),
      days: days.split('..').map(Number),
      marks,
      cardType,
      hasBanner,
    }
  })

/**
 * The steps depend on where the discount is given: at a store's own cashier, in a shop that takes
 * the coupon in the app, on the bill, or on arrival.
 */
function howToUse({ type, shop }: Fact): string {
  switch (type) {
    // Only this type gets a barcode in `makeCoupons`, so only these steps may ask for it to be
    // scanned.
    case 'ORLARETAILSTORE':
      return steps(
        `Bring your purchase to any cashier at ${shop.name}.`,
        'Tap Redeem, and let the cashier scan the barcode.',
        'Show your TAVO card too, and collect your points.',
      )
    case 'SHOWAPP':
    case 'PRESTIGE_SHOWAPP':
      return steps(
        `Tell the cashier at ${shop.name} that you have a TAVO coupon.`,
        'Tap Redeem, and enter the amount of your purchase.',
        'Show the confirmation before you pay.',
      )
    case 'OFFERS_INSIDE':
    case 'PRESTIGE_OFFINSIDE':
      return steps(
        `Visit ${shop.name} and choose what you like.`,
        'Show your TAVO card before you pay.',
        'The offer is taken off your bill.',
      )
    // Takes the two types of offers outside the malls.
    default:
      return steps(`Book with ${shop.name} and mention this offer.`, 'Bring your TAVO card: it is checked when you arrive.')
  }
}

/**
 * A minimum of 0 means that there is none, and the line about it is left blank.
 */
const terms = ({ type, offer, least }: Fact) =>
  steps(
    offer.premium ? 'For Orla Vadidevi cards only.' : '',
    least > 0 ? `For one purchase of ${pesos(least)} or more.` : '',
    'One coupon for each purchase.',
    type === 'ORLARETAILSTORE' ? `Not valid for${points('gift cards', 'bills and top-ups', 'tobacco and infant formula')}` : '',
    'Cannot be combined with other coupons. Discounts that the law gives you stay yours.',
  )

/**
 * The first match wins, so a percent or peso sign makes a discount whatever else the title says.
 * "Lunch for two at ₱399" is a DISCOUNT, "3 for 2 on flower pots" and "1 + 1 on matte lipsticks"
 * are each a BUNDLE, and "Breakfast on us" is a FREEBIE.
 */
const kindOf = (title: string) => (/[%₱]/.test(title) ? 'DISCOUNT' : /\d (\+|for) \d/.test(title) ? 'BUNDLE' : 'FREEBIE')

/**
 * Matches both the ordinary and the prestige type of outside offers.
 */
const placeText = (type: CouponMainType, shop: Shop) => (type.includes('OUTSIDE') ? `Near ${placesOf(shop)}` : placesOf(shop))

/**
 * `updated` marks every row as changed at the same moment, and its first four characters give the
 * year of the permit. Without a `count`, `repeatFacts` decides how many there are.
 */
export function makeCoupons(clock: Clock, updated: string, count?: number): Map<number, Coupon> {
  const coupons = new Map<number, Coupon>()
  for (const { fact, suffix } of repeatFacts(facts, count)) {
    const { type, shop, offer, text, days, marks } = fact
    // Relies on each coupon being stored before the next is made: the first gets 10001, the second
    // 10002. The same tables and count therefore give the same ids after a restart.
    const id = 10_001 + coupons.size
    const [first, last] = days.map(day => clock.day(day))
    // Dates are compared as text with the clock's now, so they need its exact format. With days
    // -3..24 a coupon has been current for three days, and it stays so until the last second of
    // the 24th day from now.
    const start = `${first} 00:00:00`
    const end = `${last} 23:59:59`
    // The kind is taken from the title without the suffix, so a repeated coupon keeps the kind of
    // its original. A barcode always has twelve digits here: id 10001 gives 880000010001.
    const row = STRUCT_RORUZE_CMS_COUPON_MAIN_VRec({
      COUPON_ID: id,
      TITLE: offer.title + suffix,
      COUPON_TYPE: kindOf(offer.title),
      DATE_START: start,
      DATE_END: end,
      DATE_START_SHOWING: start,
      DATE_END_SHOWING: end,
      BARCODE: type === 'ORLARETAILSTORE' ? `88${String(id).padStart(10, '0')}` : '',
      CATEGORY_ID: categories.find(({ picture }) => picture === shop.picture)?.id,
      DTI_PERMIT: `DTI Permit No. ${id}, Series of ${updated.slice(0, 4)}`,
      DESCRIPTION: text,
      INSTRUCTIONS: howToUse(fact),
      TERMS_CONDITION: terms(fact),
      MECHANICS: fact.least > 0 ? `Spend ${pesos(fact.least)} or more at ${shop.name}.` : `Visit ${shop.name}.`,
      DISPLAY_BRANCH: placeText(type, shop),
      COUPON_MAINTYPE: type,
      BRAND_ID: shop.id,
      BRAND_NAME: shop.name,
      HAS_TARGETTED: fact.cardType !== '',
      PUBLISHED_DATE: start,
      DATE_UPDATED: updated,
      DISPLAY_ON_PFY: marks.includes('pick'),
      DISPLAY_ON_FEATURED: marks.includes('featured'),
    })
    // The coupon keeps the fields of its fact beside the row. Storing it also moves the next id
    // on.
    coupons.set(id, { ...fact, row })
  }
  return coupons
}
