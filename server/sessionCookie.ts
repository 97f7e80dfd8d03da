import type { Context } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import type { CallContext } from './dispatch'
import type { Account } from './members/records'
import { memberOf } from './members/rights'
import type { Session } from './session'
import type { World } from './world'

const NAME = 'tavo'
const MAX_AGE_SECONDS = 90 * 24 * 60 * 60

/** The stored session that a request's cookie names. */
export const sessionOf = (world: World, http: Context) => world.sessions.get(getCookie(http, NAME) ?? '')

/** The signed-in member whose phone has sent the request. */
export function senderOf(world: World, http: Context): Account | undefined {
  const session = sessionOf(world, http)
  return session && memberOf({ world, session })
}

/**
 * Stores a new session and sends its cookie. Empty and known sessions send none, so a slow answer cannot
 * overwrite the cookie of a later sign-in.
 */
export function keepSession(http: Context, { world, session }: CallContext, known: Session | undefined): void {
  if (session === known || (session.userId === 0 && Object.keys(session.state).length === 0)) return
  world.sessions.set(session.id, session)
  setCookie(http, NAME, session.id, { httpOnly: true, sameSite: 'Lax', path: '/', maxAge: MAX_AGE_SECONDS })
}
