import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import { blockedText } from './blocking'
import type { Account } from './records'

export const sameEmail = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase()

export const accountByEmail = ({ members }: World, email: string): Account | undefined =>
  members.accounts.find(account => !account.deactivated && sameEmail(account.email, email))

/** The signed-in member. */
export const memberOf = ({ world, session }: Pick<CallContext, 'world' | 'session'>): Account | undefined =>
  session.isReplaced ? undefined : world.members.accounts.find(({ id }) => id === session.userId)

/** An address as it is shown to somebody who has not yet proven that it is theirs. `maskedNumber` does the same for numbers. */
export const maskedEmail = (email: string) => email.replace(/(?<=^.+)[^@](?=.*@)/g, '*')

/** The account with that address, if the session is signed in to it or signing in to it. */
export function ownAccount(context: CallContext, email: string): Account | undefined {
  return [memberOf(context), context.session.state.signIn].find(account => account && sameEmail(account.email, email))
}

/** Like `ownAccount`, but also the account that a guest is recovering. Its address may come masked. */
export function ownOrRecoveredAccount(context: CallContext, email: string): Account | undefined {
  const { recovery } = context.session.state
  const isRecovered = recovery && (sameEmail(recovery.email, email) || maskedEmail(recovery.email) === email)
  return ownAccount(context, email) ?? (isRecovered ? recovery : undefined)
}

export const SIGN_IN_FIRST = 'Please sign in to this account first.'

/** Returns the value, or refuses the call if there is none. */
export function orRefuse<T>(found: T | undefined): T {
  if (found === undefined) throw new Refusal('NotYourAccount', SIGN_IN_FIRST, 403)
  return found
}

/** The signed-in member, for an operation that changes something. Refuses another's address and a blocked or deactivated account. */
export function signedIn(context: CallContext, email?: string): Account {
  const member = orRefuse(memberOf(context))
  orRefuse(email === undefined || sameEmail(member.email, email) ? member : undefined)
  if (member.deactivated) throw new Refusal('NotAllowed', 'This account has been deactivated.', 403)
  const blocked = blockedText(context.world, member.email)
  if (blocked) throw new Refusal('AccountBlocked', blocked, 403)
  return member
}

/** The account whose password was just entered. Some changes need this, because an unlocked phone is not proof enough. */
export function signingIn({ session }: CallContext, email: string): Account {
  const { signIn } = session.state
  return orRefuse(signIn && sameEmail(signIn.email, email) ? signIn : undefined)
}
