import { signInWith } from '@/device/social'

/** Both sign-ins return values for a popup: `MessageType` 1 is success, 0 is failure. */
const success = { MessageHidden: false, MessageType: 1, MessageText: '' }
const failure = (MessageText: string) => ({ MessageHidden: false, MessageType: 0, MessageText })

export async function LoginFacebook() {
  const account = await signInWith('Facebook')
  const GraphAPIUserInformation = { UserId: account?.id ?? '', Name: account?.name ?? '', Email: account?.email ?? '' }
  return { ...(account ? success : failure('The Facebook account you provided is invalid.')), GraphAPIUserInformation }
}

export async function LoginGoogle() {
  const account = await signInWith('Google')
  return { ...(account ? success : failure('The Facebook/Gmail account you provided is invalid.')), Gmail: account?.email ?? '' }
}
