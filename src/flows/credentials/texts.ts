/** The phone may have sent the request twice, and this is the answer to the second one. */
export const linkUsed = (what: string, entry: string) =>
  `This confirmation link has already been used. ${what} may be changed already: you see it in your account, under Update Account, ${entry}.`

export const LINK_EXPIRED = 'The confirmation link sent to your email has already expired. Click here to resend the link.'
