import type { Visit } from '../dispatch'
import type { World } from '../world'
import { blockedText, countTry } from './blocking'
import type { Account } from './members'
import { accountAt, same } from './rights'
import { matches, stored } from './secrets'

const PASSWORD_DAYS = 90
const WRONG = 'The email address or password you entered is incorrect. Please try again.'

// An address without an account takes as long as one with it.
const nobodysPassword = stored('')

/** The account that the address and password open, or why they open none. */
export function checkPassword(world: World, email: string, password: string, kind: 'password' | 'sessionPassword'): Account | string {
  const blocked = blockedText(world, email)
  if (blocked) return blocked
  const account = accountAt(world, email)
  const right = matches(password, account?.[kind] ?? nobodysPassword)
  if (right && account) {
    countTry(world, email, true)
    return account
  }
  const registered = world.members.registrations.some(
    ({ account: waiting }) => !account && same(waiting.email, email) && matches(password, waiting.password),
  )
  if (registered) return 'Please open the link in our mail first. It activates your account.'
  countTry(world, email, false)
  return blockedText(world, email) || WRONG
}

/** Signs the member in. */
export function openSession({ session }: Visit, account: Account): void {
  if (session.progress.signIn === account) account.wantsNoLink = true
  session.userId = account.id
  session.progress = {}
}

/** A new password, given as it is kept, is good for some months. */
export const freshPassword = (world: World, password: string) => ({ password, passwordExpires: world.now(PASSWORD_DAYS) })
