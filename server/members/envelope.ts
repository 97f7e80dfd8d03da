/** The code and text with which the member service reports success or refusal. */
export const DONE = { MessageCode: 'TAVOAPI-0000', MessageText: 'Done.' }
export const refused = (MessageText: string, MessageCode = 'TAVOAPI-0001') => ({ MessageCode, MessageText })

/** A refusal with this text, or success if the text is empty. */
export const outcomeOf = (problem: string) => (problem ? refused(problem) : DONE)

/** The member service writes one row as an object, and any other number as an array. */
export const objectOrArray = <T>(rows: readonly T[]) => (rows.length === 1 ? rows[0] : rows)

/** `2026-12-26` as the member service writes it: `12/26/2026`. */
export const serviceDate = (date: string) => `${date.slice(5, 7)}/${date.slice(8, 10)}/${date.slice(0, 4)}`
