/** The code and text with which the member service reports success or refusal. */
export const DONE = { MessageCode: 'TAVOAPI-0000', MessageText: 'Done.' }
export const refused = (MessageText: string, MessageCode = 'TAVOAPI-0001') => ({ MessageCode, MessageText })
