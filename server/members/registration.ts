import { randomUUID } from 'node:crypto'
import type { Inputs } from '../../src/model/operation'
import type { RegAccount } from '../../src/model/operations/verification'
import { Refusal, type Visit } from '../dispatch'
import type { World } from '../world'
import { cardNumbered } from './cards'
import { phoneOf } from './codes'
import { mail } from './mails'
import { addAccount, type Card, type NewAccount } from './members'
import { accountAt, notConfirmed, same } from './rights'
import { stored } from './secrets'
import { freshPassword } from './signIn'

/**
 * A registration becomes an account when the link in its mail is opened, and not before: nobody can take an address
 * that they cannot read.
 */
export interface Registration {
  readonly link: string
  readonly card: Card
  readonly account: NewAccount
}

/** Takes the registration of a card's holder. An account that is there already stays as it is. */
export function register({ world, session }: Visit, given: Inputs<typeof RegAccount>): void {
  const card = cardNumbered(world, given.CardNumber)
  const { card: shown, proof } = session.progress
  if (!card || card.number !== shown) throw notConfirmed()
  const phones = [phoneOf(card.person.MemberDetails.Mobile), proof]
  if (!phones.includes(phoneOf(given.MobileNumber))) throw notConfirmed()
  if (!given.Email.includes('@') || !given.Password) throw new Refusal('Incomplete', 'Please enter your email address and a password.')

  session.progress = {}
  const known = accountAt(world, given.Email)
  if (known) {
    card.owner ??= known
    mail(world, known, 'You have a TAVO account', 'There is an account with this email address already. Please sign in as always.')
    return
  }
  const { Email: email, MobileNumber: mobile } = given
  const firstName = given.Fname || card.person.MemberDetails.FirstName
  const account = { email, mobile, firstName, agreed: true, ...freshPassword(world, stored(given.Password)) }
  world.members.registrations.push({ link: randomUUID(), card, account })
  mailActivation(world, email)
}

/** Mails the link of the latest registration with that address, if there is one. */
export function mailActivation(world: World, email: string): void {
  const latest = world.members.registrations.findLast(({ account }) => same(account.email, email))
  const text = 'Welcome to TAVO. Please open this link to activate your account, then sign in with your email address and password.'
  if (latest) mail(world, latest.account, 'Activate your TAVO account', text, `/local/activate/${latest.link}`)
}

/** What opening the link does, once. */
export function activate(world: World, link: string): void {
  const { registrations } = world.members
  const at = registrations.findIndex(registration => registration.link === link)
  const [found] = at < 0 ? [] : registrations.splice(at, 1)
  if (found) found.card.owner ??= accountAt(world, found.account.email) ?? addAccount(world.members, found.account)
}
