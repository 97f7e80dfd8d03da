import { randomInt, randomUUID } from 'node:crypto'
import { cardByNumber, cardsOf } from '@server/members/cards'
import { addAccount, addCard } from '@server/members/create'
import { mail } from '@server/members/mails'
import type { Account, Card } from '@server/members/records'
import { accountByEmail } from '@server/members/rights'
import { freshPassword } from '@server/members/signIn'
import type { Holder } from '@server/sample/accounts'
import type { World } from '@server/world'
import { journeyState } from '@server/world'
import { isSameName } from '@/model/texts'

export const RENEWAL_MONTHS = 3
export const RENEWAL_YEARS_AFTER_EXPIRY = 3
const MEMBERSHIP_DAYS = 730
const PAYMENT_SECONDS = 24 * 60 * 60

interface Applicant {
  readonly holder: Holder
  readonly email: string
  /** Hash of the new account's password. Only an application by mailed link has one, because that link proves the address. */
  readonly password?: string
  /** The account that had the address when the link was mailed. */
  readonly account?: Account
}

type Purchase = { readonly card: Card } | { readonly applicant: Applicant }

export type Payment = Purchase & {
  /** Random, and part of the page's address. Whoever knows it may pay. */
  readonly id: string
  readonly reference: string
  readonly until: string
  isPaid: boolean
  /** The applicant has paid another of their applications since. */
  isReplaced: boolean
}

export const payments = journeyState((): Payment[] => [])

/** Returns the path of the payment's page. */
export function startPayment(world: World, reference: string, purchase: Purchase): string {
  const id = randomUUID()
  payments(world).push({ ...purchase, id, reference, until: world.now(0, PAYMENT_SECONDS), isPaid: false, isReplaced: false })
  return `/local/payment/${id}`
}

/** Why a card cannot be renewed now; empty if it can. */
export function renewalProblem(world: World, { blocked, expires }: Card): string {
  const month = (date: string) => Number(date.slice(0, 4)) * 12 + Number(date.slice(5, 7))
  const monthsLeft = month(expires) - month(world.now())
  if (blocked) return 'A blocked card cannot be renewed.'
  if (monthsLeft > RENEWAL_MONTHS) return 'This card is not due for renewal.'
  return -monthsLeft > RENEWAL_YEARS_AFTER_EXPIRY * 12 ? 'This card expired too long ago to be renewed.' : ''
}

/** Why a payment cannot be made now; empty if it can. */
export function paymentProblem(world: World, payment: Payment): string {
  if (payment.isPaid) return 'This has been paid.'
  if (payment.until < world.now()) return 'This payment has expired. Please start again in the app.'
  if (payment.isReplaced) return 'You have bought a card meanwhile. If you want another one, please apply again in the app.'
  // The card may have been renewed by another payment meanwhile.
  return 'card' in payment ? renewalProblem(world, payment.card) : ''
}

export function pay(world: World, payment: Payment): void {
  if (paymentProblem(world, payment)) return
  payment.isPaid = true
  if ('card' in payment) renew(world, payment.card)
  else {
    replaceOthers(world, payment.applicant)
    issueCard(world, payment.applicant)
  }
}

/**
 * Who applies again, because a mail is late, must not buy two cards. Until one is paid, each link works: anybody can apply
 * with this address, and must not make the holder's own link useless.
 */
function replaceOthers(world: World, { email, holder }: Applicant): void {
  for (const other of payments(world)) {
    if (!('applicant' in other) || other.applicant.holder.born !== holder.born) continue
    if (other.applicant.email.toLowerCase() === email.toLowerCase()) other.isReplaced = true
  }
}

/** The new term starts at the expiry, or today if that is past. */
function renew(world: World, card: Card): void {
  const today = world.day()
  const end = new Date(Math.max(Date.parse(card.expires), Date.parse(today)))
  end.setUTCDate(end.getUTCDate() + MEMBERSHIP_DAYS)
  card.expires = end.toISOString().slice(0, 10)
}

function unusedNumber(world: World): string {
  const number = `58880100${randomInt(30_000_000, 100_000_000)}`
  return cardByNumber(world, number) ? unusedNumber(world) : number
}

const holderName = ({ person: { MemberDetails } }: Card) => `${MemberDetails.FirstName} ${MemberDetails.LastName}`

function issueCard(world: World, { holder, email, password, account: known }: Applicant): void {
  const { firstName, mobile } = holder
  const sample = { number: unusedNumber(world), type: '1', since: 0, expires: MEMBERSHIP_DAYS, earned: 0, balance: 0, spending: 0 } as const
  const card = addCard(world, world.members, sample, holder)
  const account = accountByEmail(world, email)
  // An account that exists keeps its password and data. One that was made since the mail may be anybody's, so it gets no card.
  if (password && account === known)
    card.owner = account ?? addAccount(world.members, { email, firstName, mobile, agreed: true, ...freshPassword(world, password) })
  const next = card.owner ? 'Sign in to the TAVO app to see it.' : 'Register it in the TAVO app, or add it to your account.'
  // A member's mail holds no name but their own. Otherwise anybody could write to them through the name field.
  const isOwnName = !account || cardsOf(world, account).some(other => other !== card && isSameName(holderName(other), holderName(card)))
  const name = isOwnName ? `the name ${card.name}` : 'the name from the application'
  mail(world, account ?? { email, firstName }, 'Your TAVO card', `Thank you. Your card has the number ${card.number} and ${name}. ${next}`)
}
