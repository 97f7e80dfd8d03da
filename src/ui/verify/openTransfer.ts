import { groupedCardNumber } from '@/core/cardFormat'
import { CARDS_NOT_FETCHED, type Cards, cardIn } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { OpenChange } from '@/core/openChanges'
import { DAY, Func_GetServerDateTime, hasPassed } from '@/core/time'
import { record, text } from '@/model/fields'
import { handled, UserException } from '@/runtime/errors'
import { settings } from '@/runtime/settings'

/**
 * The last transfer of points, until the server has refused it, or the member has read of its success or of the new balance.
 * `balance` is what its card had before.
 */
export const openTransfer = new OpenChange('transfer', record({ card: text(), balance: text(), destination: text(), points: text() }))

/** The server may work on a request this long after the phone has given it up, in seconds. */
export const SLOWEST_SERVER = 10 * 60

/** How many points have left a card, in hundredths. */
export const pointsGone = (before: string, now: string) => Math.round((readFigure(before) - readFigure(now)) * 100)

/**
 * Why no other transfer may be sent now: the last one may still be made, or may have been made without its answer. The
 * second is told only once: `onClose` forgets the transfer when the member has closed the message.
 */
export async function transferProblem(fetchCards: () => Promise<Cards>): Promise<{ text: string; onClose?(): unknown } | undefined> {
  // The phone's clock may have been changed. Then a new transfer would look old, and could be repeated, or would never grow old.
  const [open] = await Promise.all([openTransfer.get(), Func_GetServerDateTime(settings.tillTimeout)])
  if (!open) return undefined
  const cards = await fetchCards()
  // The server may just have failed to read them.
  if (cards.length === 0) throw new UserException(CARDS_NOT_FETCHED)
  const balance = cardIn(cards, open.card)?.Balance ?? open.balance
  const transfer = `your last transfer of ${showFigure(readFigure(open.points))} points to card ${groupedCardNumber(open.destination)}`
  const isMade = pointsGone(open.balance, balance) === pointsGone(open.points, '0')
  if (!isMade && !hasPassed(open.keptAt, SLOWEST_SERVER)) {
    const text = `We do not know yet whether ${transfer} was made. Your balance will show it. Until then, for ten minutes at most, no other transfer can be made.`
    return { text }
  }
  if (balance === open.balance || hasPassed(open.keptAt, DAY)) return undefined
  const text = `Your card ${groupedCardNumber(open.card)} now has ${balance} points. If that is because of ${transfer}, please do not repeat it.`
  // If this failed on a full phone, the message could not be closed.
  return { text, onClose: () => handled('Verification.EndTransfer', () => openTransfer.end()) }
}
