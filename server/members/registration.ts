import { randomUUID } from 'node:crypto'
import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Inputs } from '@/model/operation'
import type { RegAccount } from '@/model/operations/verification'
import { cardByNumber } from './cards'
import { fullNumber } from './codes'
import { addAccount } from './create'
import { mail } from './mails'
import { cardNotConfirmed, currentProof, hasCardProof, notConfirmed } from './proofs'
import type { Account, Card, NewAccount } from './records'
import { accountByEmail, ownAccount, sameEmail } from './rights'
import { hashSecret, passwordProblem } from './secrets'
import { freshPassword } from './signIn'

/** Gives a card to an account, or creates the account, once the mailed link is opened. */
export function awaitActivation({ world, session }: CallContext, card: Card, account: NewAccount): void {
  world.members.registrations.push({ link: randomUUID(), card, account, holder: session.state.card?.holder })
  mailActivation(world, account.email)
}

/** There are several if the member has asked again, for example after a lost answer. */
const pendingFor = (world: World, card: Card, account: Account) =>
  world.members.registrations.filter(registration => registration.card === card && registration.account === account)

function addQuestions(account: Account, questions: Account['questions'] = new Map()): void {
  if (account.questions.size === 0) for (const [rank, question] of questions) account.questions.set(rank, question)
}

/** Gives questions to an account that has none. From a guest they count only when the account's owner opens the mailed link. */
export function registerQuestions(context: CallContext, email: string, questions: Account['questions']): void {
  const { world, session } = context
  const account = accountByEmail(world, email)
  const card = cardByNumber(world, session.state.card?.number ?? '')
  const isProven = account && hasCardProof(context, card)
  const pending = isProven ? pendingFor(world, card, account) : []
  if (account && (ownAccount(context, email) || (isProven && card.owner === account))) addQuestions(account, questions)
  else if (pending.length === 0) throw cardNotConfirmed()
  else for (const registration of pending) registration.questions = questions
}

/** Registers the holder of a card. If the address has an account already, that account keeps its password and data. */
export function register(context: CallContext, given: Inputs<typeof RegAccount>): void {
  const { world, session } = context
  const card = cardByNumber(world, given.CardNumber)
  if (!hasCardProof(context, card)) throw cardNotConfirmed()
  const provenNumbers = [fullNumber(card.person.MemberDetails.Mobile), currentProof(context)?.by].filter(Boolean)
  if (!provenNumbers.includes(fullNumber(given.MobileNumber))) throw notConfirmed()
  if (!given.Email.includes('@') || !given.Password) throw new Refusal('Incomplete', 'Please enter your email address and a password.')
  const { Email: email, MobileNumber: mobile } = given
  const existing = accountByEmail(world, email)
  if (card.owner && card.owner !== existing) throw new Refusal('AlreadyRegistered', 'This card already belongs to an account.', 409)
  if (!existing) {
    if (passwordProblem(given.Password)) throw new Refusal('WeakPassword', passwordProblem(given.Password))
    const firstName = given.Fname || (session.state.card?.holder ?? card).person.MemberDetails.FirstName
    awaitActivation(context, card, { email, mobile, firstName, agreed: true, ...freshPassword(world, hashSecret(given.Password)) })
  } else if (!card.owner && pendingFor(world, card, existing).length === 0) awaitActivation(context, card, existing)
  session.state = {}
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

/** Carries out the registration behind a link. A link works once. Returns false if it has done nothing. */
export function activate(world: World, link: string): boolean {
  const { registrations } = world.members
  const at = registrations.findIndex(registration => registration.link === link)
  const [found] = at < 0 ? [] : registrations.splice(at, 1)
  if (!found || found.card.owner) return false
  const owner = accountByEmail(world, found.account.email) ?? addAccount(world.members, found.account)
  Object.assign(found.card, found.holder, { owner })
  addQuestions(owner, found.questions)
  return true
}
