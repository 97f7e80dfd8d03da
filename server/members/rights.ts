import { Refusal, type Visit } from '../dispatch'
import type { World } from '../world'
import { phoneOf } from './codes'
import type { Account } from './members'

/** What a session has shown beside who is signed in. Whatever e-mail address or card number the app sends, this decides. */
export interface Progress {
  /** The account whose password a guest has given: its sign-in is under way. */
  signIn?: Account
  /** The account that a linked social account has led to. */
  socialSignIn?: Account
  /** The account that a guest tries to get back into. Nothing is proven by it. */
  recovery?: Account
  /** The phone whose code, or the account whose security question was answered last. It counts once. */
  proof?: string | Account
  /** A card that belongs to no account yet, whose holder has answered with the code sent to the phone on record. */
  card?: string
  /** The new password, as it is kept, that may take the current one's place. */
  newPassword?: string
}

export const same = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase()

export const accountAt = ({ members }: World, email: string): Account | undefined =>
  members.accounts.find(account => same(account.email, email))

/** The signed-in member. */
export const memberOf = ({ world, session }: Visit): Account | undefined => world.members.accounts.find(({ id }) => id === session.userId)

/** What somebody sees of an address or a number who has not shown yet that it is theirs. */
export const hiddenEmail = (email: string) => email.replace(/(?<=^.+)[^@](?=.*@)/g, '*')
export const hiddenMobile = (mobile: string) => mobile.replace(/\d(?=\d{3})/g, '*')

/** The account of that address, if the session's member is signed in to it or signing in. */
export function ownAccount(visit: Visit, email: string): Account | undefined {
  return [memberOf(visit), visit.session.progress.signIn].find(account => account && same(account.email, email))
}

/** The same for an account that is being recovered. Its address may come back hidden, as it was given out. */
export function accountConcerned(visit: Visit, email: string): Account | undefined {
  const { recovery } = visit.session.progress
  const recovered = recovery && (same(recovery.email, email) || hiddenEmail(recovery.email) === email)
  return ownAccount(visit, email) ?? (recovered ? recovery : undefined)
}

/** Ends the call unless there is such an account. */
export function must<T>(found: T | undefined): T {
  if (found === undefined) throw new Refusal('NotYourAccount', 'Please sign in to this account first.', 403)
  return found
}

/** Whether the last code or answer of this session speaks for the account, or for another phone where one is given. */
export function isConfirmed({ session }: Visit, account: Account, mobile = account.mobile): boolean {
  const { proof } = session.progress
  return proof === account ? phoneOf(mobile) === phoneOf(account.mobile) : proof === phoneOf(mobile)
}

/** Uses up the confirmation. Ends the call without one. */
export function spendConfirmation(visit: Visit, account: Account, mobile?: string): void {
  const confirmed = isConfirmed(visit, account, mobile)
  visit.session.progress.proof = undefined
  if (!confirmed) throw notConfirmed()
}

export const notConfirmed = () => new Refusal('NotConfirmed', 'Please confirm this again, with a new code or your security question.', 403)
