/** The account that a member chose in a social network's own window; without one, the sign-in failed. */
export interface SocialAccount {
  readonly id: string
  readonly name: string
  readonly email: string
}

export type SocialNetwork = 'Facebook' | 'Google'

/** Answers nothing when the member cancels, or when the phone has no such service. In a browser, a window of ours stands in. */
export async function signInWith(network: SocialNetwork): Promise<SocialAccount | undefined> {
  if (PHONE_BUILD) return undefined
  const { chooseAccount } = await import('./accounts')
  return chooseAccount(network)
}
