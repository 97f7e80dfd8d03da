/** The account that a member chose in a social network's own window; without one, the sign-in failed. */
export interface SocialAccount {
  readonly id: string
  readonly name: string
  readonly email: string
}

export type SocialNetwork = 'Facebook' | 'Google'

let choose: (network: SocialNetwork) => Promise<SocialAccount | undefined> = async () => undefined

/** Browsers have no such window; the app draws one of its own there. */
export function offerAccounts(chooser: typeof choose): void {
  if (!PHONE_BUILD) choose = chooser
}

/** Answers nothing when the member cancels, or when the phone has no such service. */
export const signInWith = (network: SocialNetwork) => choose(network)
