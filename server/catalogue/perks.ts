import type { Clock } from '@server/clock'
import type { Offer, PictureCategory } from '@server/pictures'
import { STRUCT_RORUZE_CMS_PERKS_MAIN_VRec } from '@/model/ZaREDA_VOZ_UZA'
import { type Item, repeatFacts, targetedCardType } from './items'
import { flashDealFacts, perkFacts } from './perkFacts'
import { shopNamed } from './shops'
import { cells, pesos, points, steps } from './texts'

export interface Perk extends Item<STRUCT_RORUZE_CMS_PERKS_MAIN_VRec> {
  /** How often it had been redeemed before the server started. */
  readonly redeemed: number
}

interface Fact extends Omit<Perk, 'row'> {
  readonly secondLine: string
  readonly text: string
  readonly least: number
  readonly marks: string
  /** The kind of flash deal; 0 for a perk. */
  readonly kind: number
  readonly units: number
  /** First and last day, counted from today. For a flash deal, the hours until it ends. */
  readonly time: readonly number[]
}

/** A picture's id is its perk's id plus this offset, so that mixing up the two shows as an error. */
const IMAGES = 400_000
export const idOfImage = (image: string) => Number(image) - IMAGES

/** 1 food and dining, 2 beauty and wellness, 3 fun and leisure, 4 gadgets and electronics. */
const perkCategories: { readonly [category in PictureCategory]?: number } = { food: 1, beauty: 2, health: 2, sports: 2, electronics: 4 }

const facts = Object.entries({ 0: perkFacts, ...flashDealFacts })
  .flatMap(([kind, table]) => cells(table).map(row => [kind, ...row]))
  // Flash deals come first, so that a small catalogue has them too.
  .sort(([one], [other]) => Number(one === '0') - Number(other === '0'))
  .map(([kind, name = '', title = '', secondLine = '', least, time = '', taken = '', marks = '', text = ''], at): Fact => {
    const shop = shopNamed(name)
    const cardType = targetedCardType(marks)
    const offer: Offer = { seed: 100 + at, category: shop.picture, title, premium: marks.includes('prestige') || cardType === '2' }
    const [redeemed = 0, units = 0] = taken.split(' of ').map(Number)
    const texts = { secondLine, text, marks }
    return {
      shop,
      offer,
      cardType,
      ...texts,
      kind: Number(kind),
      least: Number(least),
      redeemed,
      units,
      time: time.split('..').map(Number),
    }
  })

const howToAvail = ({ shop }: Fact) =>
  steps(
    `Tell the staff at ${shop.name} that you have a TAVO perk, before you pay.`,
    'Tap Redeem, choose your card and enter the amount of your purchase.',
    'The staff give you their merchant code. Enter it, and enjoy.',
  )

const terms = ({ offer, least, units }: Fact) =>
  points(
    offer.premium ? 'For Orla Vadidevi cards only.' : '',
    least > 0 ? `For one purchase of ${pesos(least)} or more.` : '',
    units > 0 ? `For the first ${units} members.` : 'Once a day for each card.',
    'Cannot be exchanged for cash or passed on.',
  )

/** Start and end. Phones remove an ended deal after its last day, so the ended samples have ended today. */
function period({ kind, time: [first = 0, last = 0] }: Fact, clock: Clock): [start: string, end: string] {
  const midnight = (day: number) => `${clock.day(day)} 00:00:00`
  if (kind > 0) return [midnight(-1), first > 0 ? clock.now(0, first * 3600) : midnight(0)]
  return [midnight(first), `${clock.day(last)} 23:59:59`]
}

export function makePerks(clock: Clock, updated: string, count?: number): Map<number, Perk> {
  const perks = new Map<number, Perk>()
  for (const { fact, suffix } of repeatFacts(facts, count)) {
    const { shop, offer, marks, kind } = fact
    const [start, end] = period(fact, clock)
    const id = 500_001 + perks.size
    const image = id + IMAGES
    const row = STRUCT_RORUZE_CMS_PERKS_MAIN_VRec({
      PERKS_ID: id,
      HEADLINE: offer.title + suffix,
      SUB_HEADLINE: fact.secondLine,
      DESCRIPTION: fact.text,
      HOW_TO_AVAIL: howToAvail(fact),
      TERMS_CONDITION: terms(fact),
      DTI_PERMIT: `DTI Permit No. ${id}, Series of ${updated.slice(0, 4)}`,
      MERCHANT_ID: String(shop.id),
      MERCHANT_NAME: shop.name,
      PERK_IMAGE_ID: image,
      CATEGORY_ID: perkCategories[shop.picture] ?? 3,
      TRANSACTION_AMOUNT: fact.least,
      IS_TARGETTED: fact.cardType !== '',
      IS_PRESTIGE: offer.premium,
      IS_POPULAR: marks.includes('popular'),
      IS_RECOMMENDED: marks.includes('recommended'),
      STATUS: true,
      DATE_PUBLISHED: start,
      DATE_UNPUBLISHED: end,
      DATE_START_SHOWING: start,
      DATE_START: start,
      DATE_END: end,
      DATE_ADDED: start,
      DATE_UPDATED: updated,
      PERK_TYPE: kind > 0 ? 2 : 1,
      SUB_TYPE_ID: String(kind),
      MAX_REDEEM_COUNT: fact.units,
      FLASHDEAL_IMAGE_ID: kind > 0 ? image : 0,
    })
    perks.set(id, { ...fact, row })
  }
  return perks
}
