import type { LocalUserCardsRec } from '@/model/local'
import { SecurityKey } from '@/model/operations/member'
import { Cancelled, trace } from '@/runtime/errors'
import type { Call } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { every } from '@/runtime/timers'

/** A browser has only six connections to a server. */
const MOST_OPEN_REQUESTS = 3

interface Listener {
  onCode(code: string): void
  onError(error: unknown): void
}

/**
 * Asks for the text of a card's QR side again and again, until it comes. Returns the stop. Earlier requests stay open,
 * because on a weak connection a slow answer may be the only one.
 */
export function askForCode(call: Call, card: LocalUserCardsRec, { onCode, onError }: Listener): () => void {
  const open = new Set<AbortController>()
  const inputs = {
    CardNoParam: card.CardNumber,
    CardNameParam: card.NameOnCard,
    ExpiryDateParam: card.CardExpiry,
    SeqNoParam: card.Sequence,
    DateOfBirthParam: card.DOB,
    GenderParam: card.Gender,
    CardTypeParam: card.CardType,
  }

  async function ask() {
    if (open.size >= MOST_OPEN_REQUESTS) [...open].at(-1)?.abort()
    const request = new AbortController()
    open.add(request)
    try {
      const { SecurityKey_Result } = await call(SecurityKey, inputs, { signal: request.signal })
      if (SecurityKey_Result === '') return
      stop()
      onCode(SecurityKey_Result)
    } catch (error) {
      if (error instanceof Cancelled) return
      trace('VirtualCard', error)
      onError(error)
    } finally {
      open.delete(request)
    }
  }

  function stop() {
    stopTimer()
    for (const request of open) request.abort()
  }

  const stopTimer = every(settings.cardCodeTimeout, () => void ask())
  void ask()
  return stop
}
