/** What the member reads when `sendChange` got no answer. The change may have been made, so no text says that it failed. */

const unknown = (whether: string) => `The connection was lost, and we do not know whether ${whether}.`

/** For a change that must not be made twice. `check` is where the member can see the result. */
export const outcomeUnknown = (whether: string, check: string) => `${unknown(whether)} Please check ${check} before you try again.`

/** For a change that does no harm if it is made twice. */
export const pleaseRepeat = (whether: string, how = 'try again') => `${unknown(whether)} Please ${how}.`
