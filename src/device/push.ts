import { listeners, type Stop } from './bridge'

const opened = listeners<[string]>()

/** Calls the listener with the address of each tapped notification. The address may be empty. */
export function onNotificationOpened(listener: (launchUrl: string) => void): Stop {
  // No push service is built into the phone app yet.
  if (PHONE_BUILD) return () => {}
  void import('./notifications')
  return opened.add(listener)
}

export const openNotification = opened.emit
