/** How the member service says in its replies that something was done, or why not. */
export const DONE = { MessageCode: 'TAVOAPI-0000', MessageText: 'Done.' }
export const refused = (MessageText: string, MessageCode = 'TAVOAPI-0001') => ({ MessageCode, MessageText })
