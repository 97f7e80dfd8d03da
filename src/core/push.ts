import { setPushSubscription, setPushUser, startPush } from '@/device/push'
import { memberGuard, userId } from '@/runtime/member'
import { settings } from '@/runtime/settings'
import { LocalSiteProperties } from '@/store/tables'
import { memberRow } from './member'

/** The push service's application id: the one that the server has sent, or else the configured one. */
const pushAppId = async () => (await LocalSiteProperties.first())?.APPID || settings.PushAppId

/** Connects at the start of the app, so that a tapped notification is heard also when it has started the app. */
export const connectPush = async () => startPush(await pushAppId())

/** Registers this phone for the signed-in member's notifications. A failure is only logged. */
export async function OneSignal_RegisterDevice(): Promise<void> {
  const assertSameMember = memberGuard()
  if (!(await connectPush())) return
  assertSameMember()
  await setPushUser(userId())
  // The member before may have switched the notifications off.
  const member = await memberRow()
  if (member) await setPushSubscription(member.Notification !== '')
}
