import { randomUUID } from 'node:crypto'
import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Inputs } from '@/model/operation'
import type { RegAccount } from '@/model/operations/verification'
import { cardByNumber } from './cards'
import { fullNumber } from './codes'
import { mail } from './mails'
import { currentProof, hasCardProof, notConfirmed } from './proofs'
import type { Card, NewAccount } from './records'
import { accountByEmail, sameEmail } from './rights'
import { addAccount } from './sampleMembers'
import { hashSecret } from './secrets'
import { freshPassword } from './signIn'

/** Gives a card to an account, or creates the account, once the mailed link is opened. */
export function awaitActivation(world: World, card: Card, account: NewAccount): void {
  world.members.registrations.push({ link: randomUUID(), card, account })
  mailActivation(world, account.email)
}

/** Registers the holder of a card. If the address has an account already, that account keeps its password and data. */
export function register(context: CallContext, given: Inputs<typeof RegAccount>): void {
  const { world, session } = context
  const card = cardByNumber(world, given.CardNumber)
  if (!hasCardProof(context, card)) throw notConfirmed()
  const provenNumbers = [fullNumber(card.person.MemberDetails.Mobile), currentProof(context)?.by].filter(Boolean)
  if (!provenNumbers.includes(fullNumber(given.MobileNumber))) throw notConfirmed()
  if (!given.Email.includes('@') || !given.Password) throw new Refusal('Incomplete', 'Please enter your email address and a password.')
  session.state = {}
  const { Email: email, MobileNumber: mobile } = given
  const firstName = given.Fname || card.person.MemberDetails.FirstName
  const account = { email, mobile, firstName, agreed: true, ...freshPassword(world, hashSecret(given.Password)) }
  awaitActivation(world, card, accountByEmail(world, email) ?? account)
}

/** Mails the link of the latest registration with that address, if there is one. */
export function mailActivation(world: World, email: string): void {
  const latest = world.members.registrations.findLast(({ account }) => sameEmail(account.email, email))
  if (!latest) return
  const link = `/local/activate/${latest.link}`
  if (accountByEmail(world, email)) {
    const text = `Please open this link to add the card ending in ${latest.card.number.slice(-4)} to your account. If you did not ask for this, do nothing.`
    mail(world, latest.account, 'Add a card to your TAVO account', text, link)
  } else {
    const text = 'Welcome to TAVO. Please open this link to activate your account, then sign in with your email address and password.'
    mail(world, latest.account, 'Activate your TAVO account', text, link)
  }
}

/** Carries out the registration behind a link. A link works once. */
export function activate(world: World, link: string): void {
  const { registrations } = world.members
  const at = registrations.findIndex(registration => registration.link === link)
  const [found] = at < 0 ? [] : registrations.splice(at, 1)
  if (found) found.card.owner ??= accountByEmail(world, found.account.email) ?? addAccount(world.members, found.account)
}
