/** The code and text with which the member service reports success or refusal. */
export const DONE = { MessageCode: 'TAVOAPI-0000', MessageText: 'Done.' }
export const refused = (MessageText: string, MessageCode = 'TAVOAPI-0001') => ({ MessageCode, MessageText })

/** The member service writes one row as an object, and any other number as an array. */
export const objectOrArray = <T>(rows: readonly T[]) => (rows.length === 1 ? rows[0] : rows)
