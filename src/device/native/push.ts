import OneSignal, { type OSNotification } from '@onesignal/capacitor-plugin'
import { succeeded } from '@/device/listeners'
import type { Services } from '@/device/services'

const SUBSCRIBED = 'tavo.pushSubscribed'

const withPayload = (notification: OSNotification) => ({
  androidNotificationId: notification.androidNotificationId,
  payload: { ...notification, rawPayload: JSON.stringify(notification.rawPayload) },
})

export const pushServices = {
  async startPush(appId, { onOpened, onReceived }) {
    if (appId === '') throw new Error('The push service has no application id yet.')
    await OneSignal.initialize(appId)
    OneSignal.Notifications.addEventListener('click', ({ notification, result }) =>
      onOpened({ notification: withPayload(notification), action: { actionID: result.actionId } }),
    )
    OneSignal.Notifications.addEventListener('foregroundWillDisplay', event =>
      onReceived({ ...withPayload(event.getNotification()), isAppInFocus: true }),
    )
  },
  async setPushUser(userId) {
    if (userId === 0) return OneSignal.logout()
    await OneSignal.login(String(userId))
    // The phone asks the member only the first time. Nothing needs to wait for the answer.
    void succeeded(OneSignal.Notifications.requestPermission(false))
  },
  async setPushSubscription(on) {
    // Each opt-in asks again for a permission that the member has refused, so only changes are passed on.
    if (localStorage.getItem(SUBSCRIBED) === String(on)) return
    await (on ? OneSignal.User.pushSubscription.optIn() : OneSignal.User.pushSubscription.optOut())
    localStorage.setItem(SUBSCRIBED, String(on))
  },
} satisfies Partial<Services>
