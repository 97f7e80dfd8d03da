/** The account that the member chose in a social network's window. */
export interface SocialAccount {
  readonly id: string
  readonly name: string
  readonly email: string
}

export type SocialNetwork = 'Facebook' | 'Google'

/** Returns `undefined` if the member cancels or the phone lacks the service. A browser shows a simulated chooser. */
export async function signInWith(network: SocialNetwork): Promise<SocialAccount | undefined> {
  if (PHONE_BUILD) return undefined
  const { chooseAccount } = await import('./accounts')
  return chooseAccount(network)
}
