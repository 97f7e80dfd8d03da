import { services } from '#services'
import { succeeded } from './listeners'
import type { SocialSettings } from './services'

export const hasSignIn = services.hasSignIn

/** Returns false if the member cancels, or the service is missing. */
export const signInWithFacebook = (settings: SocialSettings, permissions: readonly string[]) =>
  succeeded(services.facebookLogin(settings, permissions))

/** The signed-in Facebook user's profile as JSON data. Throws with Facebook's own message. */
export const facebookProfile = services.facebookProfile

/** Returns `undefined` if the member cancels, or the service is missing. */
export const signInWithGoogle = (settings: SocialSettings, scopes: readonly string[]) =>
  services.googleLogin(settings, scopes).catch(() => undefined)
