import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { Proof } from '@server/session'
import { fullNumber, sameNumber } from '@/model/mobile'
import { cardNumbers } from './cards'
import type { Account, Card } from './records'
import { ownAccount, ownOrRecoveredAccount } from './rights'

/** A proof is tied to an account, a request type and cards. Request types are those of the app; "FG" is any recovery. */

const PROOF_SECONDS = 5 * 60
/** Long enough to fill in the registration form. */
const CARD_PROOF_SECONDS = 30 * 60

/** A request for a code does not name its purpose, but its path shows which screen sent it. */
const PURPOSE_BY_PLACE: Readonly<Record<string, string>> = {
  'MainFlow/LoginValidationStage4': 'UM',
  'PointsTransfer/PTScreen': 'PT',
  'AccountPage/BlockCard': 'LC',
  'AccountPage/AddCard': 'AC',
  'AccountPage/CardDetails': 'UC',
  'Common/CardTitle': 'UC',
  'AccountPage/UpdateProfile': 'MPD',
  'AccountPage/ChangePassOTP': 'CP',
  'ForgotCredentials/FCOTP': 'FG',
  'Registration/RegOTP': 'REG',
  'OnlineSelling/OSScreen': 'OS',
}

export function codePurpose({ place, session }: CallContext): string {
  // The question block asks for a code as the second step of the same operation.
  return (place === 'Common/SecurityQuestionsBlock' ? session.state.question?.purpose : PURPOSE_BY_PLACE[place]) ?? ''
}

export function grantProof({ world, session }: CallContext, proof: Omit<Proof, 'until'>): void {
  session.state.proof = { ...proof, until: world.now(0, PROOF_SECONDS) }
}

/** The session's proof, unless it has expired. */
export function currentProof({ world, session }: CallContext): Proof | undefined {
  const { proof } = session.state
  return proof && proof.until >= world.now() ? proof : undefined
}

interface Needed {
  /** The cards that the operation changes. */
  readonly cards?: string
  /** The new number, where the operation sets one. The code must have gone there. */
  readonly mobile?: string
}

export function hasProof(context: CallContext, account: Account, purpose: string, { cards = '', mobile = account.mobile }: Needed = {}) {
  const proof = currentProof(context)
  if (!proof) return false
  const isOwner = proof.by === account ? sameNumber(mobile, account.mobile) : proof.by === fullNumber(mobile)
  return isOwner && proof.purposes.includes(purpose) && cardNumbers(cards).every(card => proof.cards?.includes(card) ?? true)
}

/** Uses up the proof, and refuses the call if it does not fit. */
export function spendProof(context: CallContext, account: Account, purpose: string, needed?: Needed): void {
  const fits = hasProof(context, account, purpose, needed)
  context.session.state.proof = undefined
  if (!fits) throw notConfirmed()
}

/** Notes that the session may register a card that has no account, or add it to its own account. */
export function grantCardProof({ world, session }: CallContext, { number }: Card): void {
  session.state.card = { number, until: world.now(0, CARD_PROOF_SECONDS) }
}

export function hasCardProof({ world, session }: CallContext, card: Card | undefined): card is Card {
  const proven = session.state.card
  return proven !== undefined && proven.number === card?.number && proven.until >= world.now()
}

export const cardNotConfirmed = () =>
  new Refusal('NotConfirmed', 'Your card must be checked again. Please go back and enter its number.', 403)

export const notConfirmed = () => new Refusal('NotConfirmed', 'Your confirmation was used already, or has expired.', 403)

// ---- Failed attempts of one session

export function failuresOf({ session }: CallContext, { id }: Account) {
  session.state.failures ??= {}
  session.state.failures[id] ??= { wrongAnswers: 0, codes: 0 }
  return session.state.failures[id]
}

/** The account that this session may block: its own, or one for which it has reached the app's limit of answers or codes. */
export function accountToBlock(context: CallContext, email: string): Account | undefined {
  const account = ownOrRecoveredAccount(context, email)
  if (!account || ownAccount(context, email)) return account
  const { wrongAnswers, codes } = failuresOf(context, account)
  return wrongAnswers >= 3 || codes >= 4 ? account : undefined
}
