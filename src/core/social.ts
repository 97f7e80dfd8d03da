/*
 * Signs a member in with a Facebook or Google account and returns the account's data together with
 * the popup values. Both functions first ask whether the network's sign-in is offered, then open
 * it, and accept the account only if it has an email address. A failure keeps the shape of a
 * success, so callers can read the same fields either way.
 */
import type { SocialNetwork } from '@/device/services'
import { facebookProfile, hasSignIn, signInWithFacebook, signInWithGoogle } from '@/device/social'
import { GraphAPI_UserInformationsRec } from '@/model/facebook'
import { fromJson } from '@/model/json'
import { settings } from '@/runtime/settings'

const GOOGLE_SCOPES = ['plus.login', 'userinfo.email', 'plus.me', 'userinfo.profile'].map(
  scope => `https://www.googleapis.com/auth/${scope}`,
)

/** Both sign-ins return values for a popup: `MessageType` 1 is success, 0 is failure. */
const success = { MessageHidden: false, MessageType: 1, MessageText: '' }
const failure = (MessageText: string) => ({ MessageHidden: false, MessageType: 0, MessageText })

/** The programme knows a social account by its address, but some have none, or do not share it. */
const withoutAddress = (network: SocialNetwork) => `This ${network} account has no email address. Please choose another account.`

const switchedOff = (network: SocialNetwork) => `You cannot use a ${network} account in this app.`

export async function LoginFacebook() {
  // The empty profile keeps `GraphAPIUserInformation` present in a failed result.
  const failed = (text: string) => ({ ...failure(text), GraphAPIUserInformation: GraphAPI_UserInformationsRec() })
  if (!(await hasSignIn('Facebook', settings))) return failed(switchedOff('Facebook'))
  if (!(await signInWithFacebook(settings, ['email']))) return failed('The Facebook account you provided is invalid.')
  // Only errors from fetching or reading the profile become a popup text; one thrown by the steps
  // above reaches the caller.
  try {
    const GraphAPIUserInformation = fromJson(GraphAPI_UserInformationsRec, await facebookProfile(['id', 'name', 'email']))
    return GraphAPIUserInformation.Email ? { ...success, GraphAPIUserInformation } : failed(withoutAddress('Facebook'))
  } catch (error) {
    return failed(error instanceof Error ? error.message : String(error))
  }
}

export async function LoginGoogle() {
  if (!(await hasSignIn('Google', settings))) return { ...failure(switchedOff('Google')), Gmail: '' }
  const account = await signInWithGoogle(settings, GOOGLE_SCOPES)
  if (!account) return { ...failure('The Facebook/Gmail account you provided is invalid.'), Gmail: '' }
  // `Gmail` is passed on in both cases, so `MessageType` tells whether the address can be used.
  return { ...(account.email ? success : failure(withoutAddress('Google'))), Gmail: account.email }
}
