import { randomInt } from 'node:crypto'
import type { World } from '../world'

const GOOD_FOR = 5 * 60
const MOST_WRONG = 5

export interface Code {
  readonly code: string
  readonly until: string
  wrong: number
}

/**
 * The phone that a number means, however it is written. Codes are kept by it and never by card: the app asks for
 * a code with one of the member's cards and checks it with another.
 */
export const phoneOf = (mobile: string) => mobile.replace(/\D/g, '').slice(-10)

/** Says whether there is such a phone. */
export function sendCode(world: World, mobile: string): boolean {
  if (phoneOf(mobile).length < 10) return false
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  world.members.codes.set(phoneOf(mobile), { code, until: world.now(0, GOOD_FOR), wrong: 0 })
  const text = `${code} is your TAVO code. It is good for ${GOOD_FOR / 60} minutes. Please keep it to yourself.`
  world.send({ kind: 'text', to: mobile, text, code })
  return true
}

/** A right code is used up, and too many wrong ones end it. */
export function checkCode(world: World, mobile: string, given: string): 'right' | 'wrong' | 'expired' {
  const { codes } = world.members
  const sent = codes.get(phoneOf(mobile))
  if (!sent) return 'wrong'
  if (sent.until < world.now()) return 'expired'
  const right = sent.code === given
  if (!right) sent.wrong += 1
  if (right || sent.wrong >= MOST_WRONG) codes.delete(phoneOf(mobile))
  return right ? 'right' : 'wrong'
}
