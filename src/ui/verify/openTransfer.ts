import { groupedCardNumber } from '@/core/cardFormat'
import { type Cards, cardIn } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { OpenChange } from '@/core/openChanges'
import { hasPassed, learnServerTime } from '@/core/time'
import { dateTime, record, text } from '@/model/fields'

/** The last transfer of points, if its success has not been shown. `balance` is what its card had before. */
export const openTransfer = new OpenChange(
  'transfer',
  record({ card: text(), balance: text(), time: dateTime(), destination: text(), points: text() }),
)

/** The server may work on a request this long after the phone has given it up, in seconds. */
const SLOWEST_SERVER = 10 * 60
const DAY = 24 * 60 * 60

/**
 * What to tell the member before another transfer, because the last one may have been made without its answer.
 * `isMoved`: the balance has changed since then.
 */
export async function earlierTransfer(fetchCards: () => Promise<Cards>): Promise<{ isMoved: boolean; text: string } | undefined> {
  const open = await openTransfer.get()
  if (!open) return undefined
  // With a wrong clock, the phone would take a new transfer for an old one, and let the member repeat it.
  const [cards] = await Promise.all([fetchCards(), learnServerTime()])
  const balance = cardIn(cards, open.card)?.Balance ?? open.balance
  const transfer = `your last transfer of ${showFigure(readFigure(open.points))} points to card ${groupedCardNumber(open.destination)}`
  if (balance !== open.balance && !hasPassed(open.time, DAY)) {
    const text = `Your card ${groupedCardNumber(open.card)} now has ${balance} points. If that is because of ${transfer}, please do not repeat it.`
    return { isMoved: true, text }
  }
  if (hasPassed(open.time, SLOWEST_SERVER)) return undefined
  return { isMoved: false, text: `We do not know yet whether ${transfer} was made. Do you want to make another transfer now?` }
}
