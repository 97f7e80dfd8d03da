import { MemberDetailsItemRec, MemDatumRec } from '../../src/model/memberService'
import type { Visit } from '../dispatch'
import type { World } from '../world'
import { type Account, type Card, slashed } from './members'
import { memberOf } from './rights'

export const cardsOf = ({ members }: World, account: Account | undefined): Card[] =>
  account ? members.cards.filter(({ owner }) => owner === account) : []

/** Some forms give the number in groups. */
export function cardNumbered({ members }: World, number: string): Card | undefined {
  const wanted = number.replaceAll(' ', '')
  return members.cards.find(card => card.number === wanted)
}

/** The signed-in member's own cards among those numbers, which may have "," or ";" between them. */
export function ownCards(visit: Visit, numbers: string): Card[] {
  const wanted = numbers.replaceAll(' ', '').split(/[,;]/)
  return cardsOf(visit.world, memberOf(visit)).filter(({ number }) => wanted.includes(number))
}

/** 1 active, 2 expired, 3 blocked */
export function statusOf(world: World, { blocked, expires }: Card): '1' | '2' | '3' {
  if (blocked) return '3'
  return expires < world.now().slice(0, 10) ? '2' : '1'
}

const money = (value: number) => value.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

export const cardDetails = (world: World, card: Card) => {
  const { FirstName, BirthDate, Gender } = card.person.MemberDetails
  return MemberDetailsItemRec({
    CardType: card.type,
    CardNumber: card.number,
    NameOnCard: card.name,
    FirstName,
    MemberSince: slashed(card.since),
    CardExpiry: slashed(card.expires),
    Spending: money(card.spending),
    Earned: money(card.earned),
    Balance: money(card.balance),
    CardStatus: statusOf(world, card),
    WithSQ: String((card.owner?.questions.size ?? 0) > 0),
    SeqNo: '1',
    DOB: BirthDate.replaceAll('/', ''),
    Gender: String(Gender),
  })
}

/**
 * The account with its cards as JSON text. The app tells several cards from one by `"MemberDetails": [`, one blank
 * included, and by there being no bracket at all.
 */
export function accountText(world: World, account: Account, envelope: object): string {
  const cards = cardsOf(world, account).map(card => cardDetails(world, card))
  return JSON.stringify({ Email: account.email, ...envelope, MemberDetails: cards.length === 1 ? cards[0] : cards }, null, 1)
}

/** Moves points. Says what is wrong when it cannot be. */
export function transfer(world: World, from: Card | undefined, to: Card | undefined, amountText: string): string {
  const amount = Number(/^\d+(\.\d\d?)?$/.exec(amountText.replaceAll(',', ''))?.[0] ?? 0)
  if (!from || statusOf(world, from) !== '1') return 'Points can only be moved from an active card of your own.'
  if (!to || to === from || statusOf(world, to) !== '1') return 'Points can only be moved to another active card.'
  if (amount <= 0) return 'Please enter the number of points to move.'
  if (amount > from.balance) return 'There are not enough points on the card.'
  from.balance = Math.round((from.balance - amount) * 100) / 100
  to.balance = Math.round((to.balance + amount) * 100) / 100
  return ''
}

const PARTS = ['MemberDetails', 'MailingAddress', 'MemberInfo'] as const
/** What only a service counter changes. */
const FIXED = ['FirstName', 'MI', 'LastName', 'CardExpiry', 'WithDOBUpd']

/** Changes the personal data of the cards' holders: all of it, or nothing and the answer is false. */
export function changePersons(cards: readonly Card[], fields: readonly string[], values: readonly string[]): boolean {
  const places = fields.map(field => PARTS.find(part => Object.hasOwn(MemDatumRec()[part], field)))
  if (fields.length !== values.length || places.includes(undefined) || fields.some(field => FIXED.includes(field))) return false
  for (const card of cards) {
    places.forEach((part, at) => {
      const change = { [fields[at] as string]: fields[at] === 'Gender' ? Number(values[at]) || 0 : values[at] }
      if (part) card.person = { ...card.person, [part]: { ...card.person[part], ...change } }
    })
  }
  return true
}

/** What the member service knows of the holder of an account's card. */
export const memberData = (card: Card, { email, mobile }: Account): Partial<MemDatumRec> => ({
  ...card.person,
  Cardnumber: card.number,
  MemberDetails: { ...card.person.MemberDetails, CardExpiry: slashed(card.expires), Mobile: mobile, EmailAddress: email },
})
