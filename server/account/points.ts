import { cardByNumber, money, statusOf } from '@server/members/cards'
import { DONE, objectOrArray } from '@server/members/envelope'
import type { Card } from '@server/members/records'
import { accounts } from '@server/sample/accounts'
import { journeyState, type World } from '@server/world'
import { PTTransactionRecordRec, PTTransferRecordRec } from '@/model/history'
import { toJson } from '@/model/json'
import { type Entry, sampleHistory } from './sampleHistory'

/** A card's points: their history, and moving them to another card. */

const transferEntry = (card: Card, from: Card, to: Card, points: number, at: string): Entry => ({
  type: 'Transfer',
  at,
  points: card === from ? -points : points,
  shop: 'My TAVO',
  from,
  to,
})

const histories = journeyState(world => {
  const [ana, ben] = accounts
  const [anas, bens, bensPremium] = [...ana.cards, ...ben.cards].map(({ number }) => cardByNumber(world, number)) as [Card, Card, Card]
  const transfers = [
    { from: bensPremium, to: bens, points: 150, at: world.now(-52) },
    { from: bensPremium, to: anas, points: 200, at: world.now(-24) },
    { from: anas, to: bens, points: 50, at: world.now(-9) },
  ]
  const transfersOf = (card: Card) =>
    transfers
      .filter(({ from, to }) => card === from || card === to)
      .map(({ from, to, points, at }) => transferEntry(card, from, to, points, at))
  return new Map(world.members.cards.map(card => [card, sampleHistory(world, card, transfersOf(card))]))
})

/** Oldest first. A card that was issued after the server's start gets its history when it is first needed. */
function historyOf(world: World, card: Card): Entry[] {
  const entries = histories(world).get(card) ?? sampleHistory(world, card)
  histories(world).set(card, entries)
  return entries
}

/** Why points cannot be moved between two cards; empty if they can. */
export function transferProblem(world: World, from: Card | undefined, to: Card | undefined): string {
  if (!from || statusOf(world, from) !== '1') return 'Points can only be moved from an active card of your own.'
  if (!to) return 'There is no card with this number. Please check it and try again.'
  return to === from || statusOf(world, to) !== '1' ? 'Points can only be moved to another active card.' : ''
}

/** Moves points. Returns the reason if that is not possible, otherwise the empty text. */
export function transfer(world: World, from: Card | undefined, to: Card | undefined, amountText: string): string {
  const amount = Number(/^\d+(\.\d\d?)?$/.exec(amountText.replaceAll(',', ''))?.[0] ?? 0)
  const problem = transferProblem(world, from, to)
  if (problem || !from || !to) return problem
  if (amount <= 0) return 'Please enter the number of points to move.'
  if (amount > from.balance) return 'There are not enough points on the card.'
  for (const card of [from, to]) {
    const entry = transferEntry(card, from, to, amount, world.now())
    historyOf(world, card).push(entry)
    card.balance = Math.round((card.balance + entry.points) * 100) / 100
  }
  return ''
}

// ---- As the member service writes a history

const commonFields = ({ shop = '', branch = '', from, to }: Entry) => ({
  EstablishmentName: shop,
  BranchName: branch,
  SrcCardnumber: from?.number ?? '',
  DestCardnumber: to?.number ?? '',
  DestFirstName: to?.person.MemberDetails.FirstName ?? '',
})

export const transactionRows = (world: World, card: Card) =>
  historyOf(world, card).map((entry, at) =>
    toJson(PTTransactionRecordRec, {
      ...commonFields(entry),
      TransactionDate: entry.at,
      TransactionAmount: money(entry.amount ?? 0),
      Points: entry.points.toFixed(2),
      TypeOfPoints: 'Base',
      TransactionType: entry.type,
      Description: '',
      TransactionNumber: `${card.number.slice(-4)}${String(at + 1).padStart(6, '0')}`,
    }),
  )

export const transferRows = (world: World, card: Card) =>
  historyOf(world, card)
    .filter(({ type }) => type === 'Transfer')
    .map(entry =>
      toJson(PTTransferRecordRec, {
        ...commonFields(entry),
        TransactionDateTime: entry.at,
        PtsTransfer: Math.abs(entry.points).toFixed(2),
        Channel: 'Mobile',
      }),
    )

/** Like the real service, it writes one row as an object and several as an array. */
export function historyText(oldestFirst: readonly object[], maxtrancount: string, sort: string): string {
  const rows = (sort === 'D' ? oldestFirst.toReversed() : oldestFirst).slice(0, Number(maxtrancount))
  return JSON.stringify({ ...DONE, TransHistory: { TransactionRecord: objectOrArray(rows) } })
}
