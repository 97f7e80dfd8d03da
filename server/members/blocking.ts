import type { Clock } from '@server/clock'
import type { Attempts, Members } from './records'

const MAX_WRONG = 5
const BLOCKED_SECONDS = 6 * 3600

// Attempts are counted for unknown addresses too, so the answers do not show which addresses have an account.
const keyOf = (email: string) => email.trim().toLowerCase()

/** The message for a blocked address, or the empty text if it is not blocked. */
export function blockedText(world: Clock & { members: Members }, email: string): string {
  const until = world.members.attempts.get(keyOf(email))?.blockedUntil ?? ''
  if (until <= world.now()) return ''
  return `This account is blocked after too many wrong tries. Please try again after ${until.slice(11, 16)}.`
}

export function block(clock: Clock, { attempts }: Members, email: string): void {
  attempts.set(keyOf(email), { wrong: {}, blockedUntil: clock.now(0, BLOCKED_SECONDS) })
}

/** The wrong tries follow an account to its new address. Otherwise a change of address would allow endless guessing. */
export function moveAttempts({ attempts }: Members, from: string, to: string): void {
  const kept = attempts.get(keyOf(from))
  attempts.delete(keyOf(from))
  attempts.set(keyOf(to), kept ?? { wrong: {}, blockedUntil: '' })
}

export function countAttempt(world: Clock & { members: Members }, email: string, right: boolean, kind: keyof Attempts['wrong']): void {
  const { attempts } = world.members
  const before = attempts.get(keyOf(email))?.wrong ?? {}
  const count = right ? 0 : (before[kind] ?? 0) + 1
  if (count >= MAX_WRONG) block(world, world.members, email)
  else attempts.set(keyOf(email), { wrong: { ...before, [kind]: count }, blockedUntil: '' })
}

export const TOO_MANY_GUESSES = 'There were too many wrong tries for this card. Please try again in six hours.'

/** Counts a guess about a card. Returns false once there were too many wrong ones, whatever this one was. */
export function mayGuess(world: Clock & { members: Members }, about: string, right: boolean): boolean {
  if (blockedText(world, about)) return false
  countAttempt(world, about, right, 'answer')
  return true
}
