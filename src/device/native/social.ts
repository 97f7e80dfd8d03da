import { Capacitor } from '@capacitor/core'
import { SocialLogin } from '@capgo/capacitor-social-login'
import type { Services } from '@/device/services'

/** Without permission to track, iOS gives a limited sign-in. It brings the profile itself, and cannot ask for it later. */
let limitedProfile: object | undefined

export const socialServices = {
  async hasSignIn(network, { GoogleClientId, GoogleIosClientId, FacebookAppId, FacebookClientToken }) {
    if (network === 'Facebook') return FacebookAppId !== '' && FacebookClientToken !== ''
    // Without its own id, Google's SDK ends the app on iOS.
    return GoogleClientId !== '' && (GoogleIosClientId !== '' || Capacitor.getPlatform() !== 'ios')
  },
  async facebookLogin({ FacebookAppId: appId, FacebookClientToken: clientToken }, permissions) {
    await SocialLogin.initialize({ facebook: { appId, clientToken } })
    const { result } = await SocialLogin.login({ provider: 'facebook', options: { permissions: [...permissions] } })
    const { userID: id, name, email } = result.profile
    limitedProfile = result.isLimitedLogin ? { id, name, email } : undefined
  },
  async facebookProfile(fields) {
    if (limitedProfile) return limitedProfile
    return (await SocialLogin.providerSpecificCall({ call: 'facebook#getProfile', options: { fields: [...fields] } })).profile
  },
  async googleLogin({ GoogleClientId: webClientId, GoogleIosClientId: iOSClientId }, scopes) {
    await SocialLogin.initialize({ google: { webClientId, iOSClientId, iOSServerClientId: webClientId, mode: 'online' } })
    const { result } = await SocialLogin.login({ provider: 'google', options: { scopes: [...scopes], forcePrompt: true } })
    return { email: ('profile' in result && result.profile.email) || '' }
  },
} satisfies Partial<Services>
