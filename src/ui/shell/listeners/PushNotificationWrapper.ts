import { isDevicePresent } from '@/device/phone'
import { onNotificationOpened } from '@/device/push'
import { boolean } from '@/model/fields'
import { openAddress } from '@/runtime/navigation'
import { Block } from '@/runtime/part'

/** Opens the screen that a tapped notification names. */
export class PushNotificationWrapper extends Block('Common', 'PushNotificationWrapper', { EnablePushNotifications: boolean() }) {
  override OnInitialize() {
    if (isDevicePresent()) this.onLeave(onNotificationOpened(LaunchUrl => this.OneSignalOnNotificationOpened(LaunchUrl)))
  }

  OneSignalOnNotificationOpened(LaunchUrl: string) {
    if (this.EnablePushNotifications) void openAddress(LaunchUrl)
  }
}
