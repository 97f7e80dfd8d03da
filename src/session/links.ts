import { connectPush } from '@/core/push'
import { onLink } from '@/device/phone'
import { onUnheardNotification, setPushUser } from '@/device/push'
import { linkTo } from '@/runtime/address'
import { inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { openAddress } from '@/runtime/navigation'
import { LocalSetting } from '@/store/tables'
import linkedScreens from './linkedScreens.json'

/** Anybody can send a member a link, so it opens only the screens that mails lead to. */
export async function openLink(address: string): Promise<void> {
  if (linkedScreens.includes(linkTo(address)?.name ?? '')) await openAddress(address)
}

/** Opens the screens that links and notifications name. Call it once the first screen is there. */
export function listenForLinks(): void {
  onLink(address => void openLink(address))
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
