import { randomUUID } from 'node:crypto'
import { isAddress } from '@server/credentials/loginAddress'
import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import { fullNumber } from '@/model/mobile'
import type { Inputs } from '@/model/operation'
import type { RegAccount } from '@/model/operations/verification'
import { cardByNumber } from './cards'
import { addAccount } from './create'
import { LINK_SECONDS } from './links'
import { mail } from './mails'
import { cardNotConfirmed, currentProof, hasCardProof, notConfirmed } from './proofs'
import type { Account, Card, NewAccount, Registration } from './records'
import { accountByEmail, ownAccount, sameEmail } from './rights'
import { hashSecret, passwordProblem } from './secrets'
import { freshPassword } from './signIn'

/** Whether the mailed link still works. Anybody may have made an account with its address since, and the card must not land there. */
const isOpen = (world: World, { until, card, account }: Registration) =>
  until >= world.now() && !card.owner && !account.deactivated && (accountByEmail(world, account.email) ?? account) === account

const pendingFor = (world: World, card: Card, account: NewAccount) =>
  world.members.registrations.find(found => found.card === card && found.account === account && isOpen(world, found))

/** Gives a card to an account, or creates the account, once the mailed link is opened. Replaces the card's earlier registrations. */
export function awaitActivation({ world, session }: CallContext, card: Card, account: NewAccount): void {
  const { registrations } = world.members
  const fresh = { link: randomUUID(), until: world.now(0, LINK_SECONDS), card, account }
  // A request that is repeated after a lost answer keeps its link, so either mail works.
  const registration = { ...fresh, ...pendingFor(world, card, account), holder: session.state.card?.holder }
  registrations.splice(0, registrations.length, ...registrations.filter(other => other.card !== card), registration)
  mailActivation(world, account.email)
}

function addQuestions(account: Account, questions: Account['questions'] = new Map()): void {
  if (account.questions.size === 0) for (const [rank, question] of questions) account.questions.set(rank, question)
}

/** Gives questions to an account that has none. From a guest they count only when the account's owner opens the mailed link. */
export function registerQuestions(context: CallContext, email: string, questions: Account['questions']): void {
  const { world, session } = context
  const account = accountByEmail(world, email)
  const card = cardByNumber(world, session.state.card?.number ?? '')
  const isProven = account && hasCardProof(context, card)
  const pending = isProven ? pendingFor(world, card, account) : undefined
  if (account && (ownAccount(context, email) || (isProven && card.owner === account))) addQuestions(account, questions)
  else if (!pending) throw cardNotConfirmed()
  else pending.questions = questions
}

/** Registers the holder of a card. If the address has an account already, that account keeps its password and data. */
export function register(context: CallContext, given: Inputs<typeof RegAccount>): void {
  const { world, session } = context
  const card = cardByNumber(world, given.CardNumber)
  if (!hasCardProof(context, card)) throw cardNotConfirmed()
  const provenNumbers = [fullNumber(card.person.MemberDetails.Mobile), currentProof(context)?.by].filter(Boolean)
  if (!provenNumbers.includes(fullNumber(given.MobileNumber))) throw notConfirmed()
  if (!isAddress(given.Email) || !given.Password) throw new Refusal('Incomplete', 'Please enter your email address and a password.')
  const { Email: email, MobileNumber: mobile } = given
  const existing = accountByEmail(world, email)
  if (card.owner && card.owner !== existing) throw new Refusal('AlreadyRegistered', 'This card already belongs to an account.', 409)
  if (!existing) {
    if (passwordProblem(given.Password)) throw new Refusal('WeakPassword', passwordProblem(given.Password))
    const firstName = given.Fname || (session.state.card?.holder ?? card).person.MemberDetails.FirstName
    awaitActivation(context, card, { email, mobile, firstName, agreed: true, ...freshPassword(world, hashSecret(given.Password)) })
  } else if (!card.owner && !pendingFor(world, card, existing)) awaitActivation(context, card, existing)
  session.state = {}
}

/** Mails the link of the latest registration with that address, if there is one. */
export function mailActivation(world: World, email: string): void {
  const latest = world.members.registrations.findLast(found => sameEmail(found.account.email, email) && isOpen(world, found))
  if (!latest) return
  const link = `/local/activate/${latest.link}`
  if (accountByEmail(world, email)) {
    const text = `Please open this link to add the card ending in ${latest.card.number.slice(-4)} to your account. If you did not ask for this, do nothing.`
    mail(world, latest.account, 'Add a card to your TAVO account', text, link)
  } else {
    const text =
      'Welcome to TAVO. Please open this link to activate your account, then sign in with your email address and password. ' +
      `The link works for a day. If you did not register with the mobile number ending in ${latest.account.mobile.slice(-4)}, do nothing.`
    mail(world, latest.account, 'Activate your TAVO account', text, link)
  }
}

/** Carries out the registration behind a link. A link works once. Returns false if it has done nothing. */
export function activate(world: World, link: string): boolean {
  const { registrations } = world.members
  const found = registrations.find(registration => registration.link === link)
  if (!found || !isOpen(world, found)) return false
  registrations.splice(registrations.indexOf(found), 1)
  const owner = accountByEmail(world, found.account.email) ?? addAccount(world.members, found.account)
  Object.assign(found.card, found.holder, { owner })
  addQuestions(owner, found.questions)
  return true
}
