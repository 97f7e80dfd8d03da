export const LINK_EXPIRED = 'The confirmation link sent to your email has already expired. Click here to resend the link.'

/** For a change whose answer was lost, and which does no harm if it is made twice. */
export const pleaseRepeat = (whether: string) => `The connection was lost, and we do not know whether ${whether}. Please try again.`
