import type { NotMade } from '@/runtime/sendChange'

/** What the member reads when `sendChange` does not know that a change was made. */

const unknown = (whether: string) => `So we do not know whether ${whether}.`

/** For a change that must not be made twice. `check` is where the member can see the result. */
export const outcomeUnknown = (whether: string, check: string) => `${unknown(whether)} Please check ${check} before you try again.`

/** For a change that does no harm if it is made twice. */
export const pleaseRepeat = (whether: string, how = 'try again') => `${unknown(whether)} Please ${how}.`

/** The server's own no, or what went wrong with the text that says what to do now. */
export const problemOf = ({ outcome, reason }: NotMade, ifUnknown: string) => (outcome === 'refused' ? reason : `${reason} ${ifUnknown}`)
