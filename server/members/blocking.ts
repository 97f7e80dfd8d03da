import type { World } from '../world'
import type { Members } from './members'

const MOST_WRONG = 5
const BLOCKED_FOR = 6 * 3600

/** Wrong passwords and answers in a row. */
export interface Tries {
  readonly wrong: number
  readonly blockedUntil: string
}

// Counted by address, with an account or without: nobody learns here which addresses have one.
const keyOf = (email: string) => email.trim().toLowerCase()

/** Tells until when nobody can sign in with the address; nothing when it is not blocked. */
export function blockedText(world: World, email: string): string {
  const until = world.members.tries.get(keyOf(email))?.blockedUntil ?? ''
  if (until <= world.now()) return ''
  return `This account is blocked after too many wrong tries. Please try again after ${until.slice(11, 16)}.`
}

export function block(world: World, email: string, { tries }: Members = world.members): void {
  tries.set(keyOf(email), { wrong: 0, blockedUntil: world.now(0, BLOCKED_FOR) })
}

export function countTry(world: World, email: string, right: boolean): void {
  const { tries } = world.members
  const wrong = (tries.get(keyOf(email))?.wrong ?? 0) + 1
  if (right) tries.delete(keyOf(email))
  else if (wrong >= MOST_WRONG) block(world, email)
  else tries.set(keyOf(email), { wrong, blockedUntil: '' })
}
