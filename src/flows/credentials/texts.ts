export const LINK_EXPIRED = 'The confirmation link sent to your email has already expired. Click here to resend the link.'
