import type { CallContext } from '@server/dispatch'

const REPEAT_SECONDS = 60

/**
 * Creates what a message brings: a code or a link. When a connection breaks, the phone sends its request again, and a new
 * one would make the first message useless. So an equal request of the same session gets the same one, if it is still good.
 */
export function createOnce<T>({ world, session, request }: CallContext, create: () => T, isGood: (created: T) => boolean): T {
  const last = session.state.created
  if (last?.request === request && last.until >= world.now() && isGood(last.value as T)) return last.value as T
  const value = create()
  session.state.created = { request, until: world.now(0, REPEAT_SECONDS), value }
  return value
}
