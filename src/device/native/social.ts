import { SocialLogin } from '@capgo/capacitor-social-login'
import type { Services } from '@/device/services'

export const socialServices = {
  async facebookLogin({ FacebookAppId: appId, FacebookClientToken: clientToken }, permissions) {
    if (appId === '') throw new Error('Facebook sign-in is not configured.')
    await SocialLogin.initialize({ facebook: { appId, clientToken } })
    await SocialLogin.login({ provider: 'facebook', options: { permissions: [...permissions] } })
  },
  async facebookProfile(fields) {
    return (await SocialLogin.providerSpecificCall({ call: 'facebook#getProfile', options: { fields: [...fields] } })).profile
  },
  async googleLogin({ GoogleClientId: webClientId, GoogleIosClientId: iOSClientId }, scopes) {
    if (webClientId === '') throw new Error('Google sign-in is not configured.')
    await SocialLogin.initialize({ google: { webClientId, iOSClientId, iOSServerClientId: webClientId, mode: 'online' } })
    const { result } = await SocialLogin.login({ provider: 'google', options: { scopes: [...scopes], forcePrompt: true } })
    return { email: ('profile' in result && result.profile.email) || '' }
  },
} satisfies Partial<Services>
