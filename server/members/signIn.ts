import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import type { Session } from '@server/session'
import { newSession } from '@server/session'
import type { World } from '@server/world'
import { blockedText, countAttempt } from './blocking'
import type { Account } from './records'
import { accountByEmail, sameEmail } from './rights'
import { hashSecret, matches } from './secrets'

const PASSWORD_DAYS = 90
const WRONG = 'The email address or password you entered is incorrect. Please try again.'

// An unknown address is checked against this hash, so that it takes as long as a known one.
const dummyHash = hashSecret('')

/** The account for this address and password, or the message that says why there is none. */
export function checkPassword(world: World, email: string, password: string, kind: 'password' | 'sessionPassword'): Account | string {
  const blocked = blockedText(world, email)
  if (blocked) return blocked
  const account = accountByEmail(world, email)
  const right = matches(password, account?.[kind] ?? dummyHash)
  if (right && account) {
    countAttempt(world, email, true, 'password')
    return account
  }
  const registered = world.members.registrations.findLast(
    ({ account: waiting }) => !account && sameEmail(waiting.email, email) && matches(password, waiting.password),
  )
  if (registered && registered.until < world.now()) return 'The link in our mail has expired. Please register again with your card.'
  if (registered) return 'Please open the link in our mail first. It activates your account.'
  const wasOwner = world.members.accounts.some(old => !account && sameEmail(old.email, email) && matches(password, old.password))
  if (wasOwner) return 'This account has been deactivated. You can register again with your card.'
  countAttempt(world, email, false, 'password')
  return blockedText(world, email) || WRONG
}

/** Ends the call's session and starts another with a new id, so an id that somebody knew before is worthless. */
export function replaceSession(context: CallContext, userId = 0): Session {
  context.world.sessions.delete(context.session.id)
  context.session = newSession(userId, context.session.userAgent)
  return context.session
}

/** Signs the member in. */
export function openSession(context: CallContext, account: Account): void {
  const before = context.session
  if (before.state.signIn === account) account.wantsNoLink = true
  const { id } = replaceSession(context, account.id)
  if (account.phone?.session === before.id) account.phone = { ...account.phone, session: id }
}

/** Makes the calling phone the only one that may hold the member's session. */
export function takeOver({ world, session }: CallContext, account: Account, device: string): void {
  const before = world.sessions.get(account.phone?.session ?? '')
  if (before && before !== session) before.isReplaced = true
  account.phone = { session: session.id, device, email: account.email }
}

/** After a password change: signs the account out everywhere but in the calling session. */
export function endOtherSessions({ world, session: own }: CallContext, account: Account): void {
  for (const session of world.sessions.values()) {
    const { signIn, socialSignIn } = session.state
    if (session !== own && [session.userId, signIn?.id, socialSignIn?.id].includes(account.id)) world.sessions.delete(session.id)
  }
}

/** Puts a new hash into both password stores, and signs the account out everywhere else. */
export function replacePassword(context: CallContext, account: Account, hash: string): void {
  Object.assign(account, freshPassword(context.world, hash), { sessionPassword: hash })
  endOtherSessions(context, account)
}

/** The hash of the new password. Refuses a password that `ValidatePassword` has not accepted. */
export function checkedPassword({ session }: CallContext, password: string): string {
  const kept = session.state.newPassword
  if (!kept || !matches(password, kept)) throw new Refusal('NotChecked', 'Please enter your current password again.', 403)
  return kept
}

/** The social networks that can sign in to the account: 0 none, 1 Facebook, 2 Google, 3 both. */
export const linkedNetworks = ({ facebook, google }: Account) => (facebook ? 1 : 0) + (google ? 2 : 0)

/** The account fields for a new password hash, with its expiry. */
export const freshPassword = (world: World, password: string) => ({ password, passwordExpires: world.now(PASSWORD_DAYS) })
