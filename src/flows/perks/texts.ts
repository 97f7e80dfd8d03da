/** Texts that several perk screens show. */

export const STAMPS = { redeemed: 'Redeemed', soldOut: 'Sold out', timedOut: 'Time’s up' }

/** The stamp for the server's sub-status of a flash deal. */
export const statusStamp = (SubStatus: number) => ({ 2: STAMPS.soldOut, 3: STAMPS.timedOut })[SubStatus]

export const FLASH_DEAL_OFFLINE = 'You are currently offline. To redeem this Flash Perk, you need to be connected to the Internet.'

export const ENDED = 'This perk is already expired.'
export const NOT_STARTED = 'This perk has not started yet.'
export const UNCONFIRMED = 'We could not confirm this redemption. Tap REDEEM again. It counts only once.'

export const alreadyRedeemed = (isFlashDeal: boolean) =>
  isFlashDeal ? 'You have already redeemed this perk.' : 'You have already redeemed this perk. You can avail again tomorrow.'
