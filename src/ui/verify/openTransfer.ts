import { groupedCardNumber } from '@/core/cardFormat'
import { type Cards, cardIn } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { OpenChange } from '@/core/openChanges'
import { Func_GetServerDateTime, hasPassed } from '@/core/time'
import { record, text } from '@/model/fields'
import { settings } from '@/runtime/settings'

/** The last transfer of points, until its success was shown or the server has refused it. `balance` is what its card had before. */
export const openTransfer = new OpenChange('transfer', record({ card: text(), balance: text(), destination: text(), points: text() }))

/** The server may work on a request this long after the phone has given it up, in seconds. */
export const SLOWEST_SERVER = 10 * 60
const DAY = 24 * 60 * 60

/** How many points have left a card, in hundredths. */
export const pointsGone = (before: string, now: string) => Math.round((readFigure(before) - readFigure(now)) * 100)

/** Why no other transfer may be sent now: the last one may still be made, or may have been made without its answer. */
export async function transferProblem(fetchCards: () => Promise<Cards>): Promise<string | undefined> {
  // The phone's clock may have been changed. Then a new transfer would look old, and could be repeated, or would never grow old.
  const [open] = await Promise.all([openTransfer.get(), Func_GetServerDateTime(settings.tillTimeout)])
  if (!open) return undefined
  const balance = cardIn(await fetchCards(), open.card)?.Balance ?? open.balance
  const transfer = `your last transfer of ${showFigure(readFigure(open.points))} points to card ${groupedCardNumber(open.destination)}`
  const isMade = pointsGone(open.balance, balance) === pointsGone(open.points, '0')
  if (!isMade && !hasPassed(open.keptAt, SLOWEST_SERVER)) {
    return `We do not know yet whether ${transfer} was made. Your balance will show it. Until then, for ten minutes at most, no other transfer can be made.`
  }
  if (balance === open.balance || hasPassed(open.keptAt, DAY)) return undefined
  // The member reads this once, and can go on.
  await openTransfer.end()
  return `Your card ${groupedCardNumber(open.card)} now has ${balance} points. If that is because of ${transfer}, please do not repeat it.`
}
