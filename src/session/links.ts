import { connectPush } from '@/core/push'
import { onLink } from '@/device/phone'
import { onUnheardNotification, setPushUser } from '@/device/push'
import { inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { openAddress } from '@/runtime/navigation'
import { LocalSetting } from '@/store/tables'

/** Opens the screens that links and notifications name. Call it once the first screen is there. */
export function listenForLinks(): void {
  onLink(address => void openAddress(address))
  // Screens with a layout handle a tapped notification themselves. This is for all others, and for a cold start.
  onUnheardNotification(({ Notification }) =>
    inBackground('OpenNotification', async () => {
      if ((await LocalSetting.first())?.EnablePushNotifications ?? true) await openAddress(Notification.Payload.LaunchUrl)
    }),
  )
  inBackground('ConnectPush', async () => {
    await connectPush()
    // A sign-out may have happened while the push service could not be told.
    if (userId() === 0) await setPushUser(0)
  })
}
