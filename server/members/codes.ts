import { randomInt } from 'node:crypto'
import type { CallContext } from '@server/dispatch'
import type { World } from '@server/world'
import { fullNumber } from '@/model/mobile'
import { createOnce } from './createOnce'
import type { Code } from './records'

const VALID_SECONDS = 5 * 60
const MAX_WRONG = 5
/** Unconfirmed codes for one number. With the limit on wrong guesses, this allows 30 guesses in an hour. */
const MAX_CODES_PER_HOUR = 6

/**
 * The screens for these request types ask for their first code themselves. If that request is lost, the server gets only
 * the resend.
 */
const MAY_LACK_FIRST_CODE = ['CP', 'FG']

/**
 * Codes are stored by number, not by card: the app may ask with one of the member's cards and check with another.
 * A resend does not show its purpose. So it may confirm what the code before could, and what may have had none.
 */
export function sendCode(context: CallContext, mobile: string, purpose: string): 'sent' | 'invalid number' | 'too many' {
  const { world } = context
  const number = fullNumber(mobile)
  if (!/^(63\d{10}|(?!63)\d{8,15})$/.test(number)) return 'invalid number'
  const before = world.members.codes.get(number)
  const sent = (before?.sent ?? []).filter(at => at > world.now(0, -3600))
  if (sent.length >= MAX_CODES_PER_HOUR) return 'too many'
  const code = createOnce(
    context,
    () => String(randomInt(1_000_000)).padStart(6, '0'),
    code => code === before?.code && before.wrong === 0,
  )
  const until = world.now(0, VALID_SECONDS)
  const purposes = purpose ? [purpose] : [...new Set([...(before?.purposes ?? []), ...MAY_LACK_FIRST_CODE])]
  world.members.codes.set(number, { code, until, purposes, wrong: 0, sent: [...sent, world.now()] })
  const text = `${code} is your TAVO code. It is good for ${VALID_SECONDS / 60} minutes. Please keep it to yourself.`
  world.send({ kind: 'text', to: mobile, text, code })
  return 'sent'
}

/** Returns the code if it is right. A right code works once, and too many wrong guesses end it. */
export function checkCode(world: World, mobile: string, given: string): Code | 'wrong' | 'expired' {
  const { codes } = world.members
  const sent = codes.get(fullNumber(mobile))
  if (!sent?.code) return 'wrong'
  if (sent.until < world.now()) return 'expired'
  if (sent.code === given) {
    // The purpose stays, because the member asks for another code if the operation then fails.
    codes.set(fullNumber(mobile), { ...sent, code: '', sent: [] })
    return sent
  }
  sent.wrong += 1
  if (sent.wrong >= MAX_WRONG) sent.code = ''
  return 'wrong'
}
