import { listeners, type Stop } from './bridge'

const opened = listeners<[string]>()

/** Hears of each notification that the member taps, with the address that it carries; that may be empty. */
export function onNotificationOpened(listener: (launchUrl: string) => void): Stop {
  // No push service is built into the phone app yet.
  if (PHONE_BUILD) return () => {}
  void import('./notifications')
  return opened.add(listener)
}

export const openNotification = opened.tell
