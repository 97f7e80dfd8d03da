import { isDevicePresent } from '@/device/phone'
import { onNotificationOpened, onNotificationReceived } from '@/device/push'
import { boolean } from '@/model/fields'
import type { OneSignalNotificationOpenedResultRec } from '@/model/push'
import { openAddress } from '@/runtime/navigation'
import { Block } from '@/runtime/part'

/** Opens the screen that a tapped notification names. */
export class PushNotificationWrapper extends Block('Common', 'PushNotificationWrapper', { EnablePushNotifications: boolean() }) {
  override OnInitialize() {
    if (!isDevicePresent()) return
    this.onLeave(onNotificationOpened(result => this.OneSignalOnNotificationOpened(result)))
    this.onLeave(onNotificationReceived(() => this.OneSignalOnNotificationReceived()))
  }

  /** The phone shows the notification. The screen stays as it is until the member taps it. */
  OneSignalOnNotificationReceived() {}

  OneSignalOnNotificationOpened({ Notification }: OneSignalNotificationOpenedResultRec) {
    if (this.EnablePushNotifications) void openAddress(Notification.Payload.LaunchUrl)
  }
}
