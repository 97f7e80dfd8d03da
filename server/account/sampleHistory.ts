import { malls } from '@server/catalogue/malls'
import type { Clock } from '@server/clock'
import type { Card } from '@server/members/records'

/** One line of a card's history. */
export interface Entry {
  readonly type: 'Awarding' | 'Redemption' | 'Transfer'
  readonly at: string
  /** Negative when points leave the card. */
  readonly points: number
  readonly amount?: number
  readonly shop?: string
  readonly branch?: string
  readonly from?: Card
  readonly to?: Card
}

const SHOPS = ['Orla Market', 'Orla Department Store', 'Orla Market', 'Orla Pharmacy', 'Orla Home', 'Orla Beauty']
const AVERAGE_PURCHASE = 750
const PURCHASES_PER_REDEMPTION = 6
const DAY = 86_400

/** Random numbers from 0 to 1 that are the same at every start. */
function randomNumbers(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 48_271) % 2_147_483_647
    return state / 2_147_483_647
  }
}

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0)

/** Divides a total by weights. The shares are whole cents and add up exactly. */
function divide(total: number, weights: readonly number[]): number[] {
  const whole = sum(weights)
  const centsUpTo = (end: number) => Math.round((total * 100 * sum(weights.slice(0, end))) / whole)
  return weights.map((_, at) => (centsUpTo(at + 1) - centsUpTo(at)) / 100)
}

/** Purchases and redemptions that, with the given transfers, add up to the card's spending, earned points and balance. */
export function sampleHistory(clock: Clock, card: Card, transfers: readonly Entry[] = []): Entry[] {
  const random = randomNumbers(Number(card.number.slice(-9)) + 1)
  const pick = <T>(choices: readonly T[]) => choices[Math.floor(random() * choices.length)] as T
  const daysAgo = (date: string) => (Date.parse(clock.day()) - Date.parse(date)) / 1000 / DAY
  const newest = Math.max(1, daysAgo(card.expires))
  const oldest = Math.max(newest, Math.min(daysAgo(card.since), newest + 720))

  const weights = Array.from({ length: Math.ceil(card.spending / AVERAGE_PURCHASE) }, () => 0.15 + random() ** 2)
  const amounts = divide(card.spending, weights)
  const points = divide(card.earned, weights)
  const purchases = weights.map((_, at): Entry => {
    const days = Math.round(oldest - ((oldest - newest) * (at + random())) / weights.length)
    const time = [10 + Math.floor(random() * 11), Math.floor(random() * 60), 0].map(part => String(part).padStart(2, '0')).join(':')
    const { name, city } = pick(malls.slice(0, 5))
    const place = { shop: pick(SHOPS), branch: `${name}: ${city}` }
    return { type: 'Awarding', at: `${clock.day(-days)} ${time}`, points: points[at] ?? 0, amount: amounts[at], ...place }
  })

  // Points are spent at some of the purchases, in step with what was earned until then.
  const visits = purchases.filter((_, at) => (purchases.length - 1 - at) % PURCHASES_PER_REDEMPTION === 0)
  const earnedBefore = visits.map(visit => {
    const end = purchases.indexOf(visit) + 1
    return sum(points.slice(Math.max(0, end - PURCHASES_PER_REDEMPTION), end))
  })
  const spent = divide(card.earned + sum(transfers.map(entry => entry.points)) - card.balance, earnedBefore)
  const redemptions = visits
    .map((visit, at): Entry => ({ ...visit, type: 'Redemption', at: visit.at.replace(/00$/, '30'), points: -(spent[at] ?? 0), amount: 0 }))
    .filter(entry => entry.points < 0)

  return [...purchases, ...redemptions, ...transfers].sort((one, other) => one.at.localeCompare(other.at))
}
