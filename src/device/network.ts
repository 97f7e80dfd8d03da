import { device, type Stop, simulatedNetworkChange } from './bridge'

/** Whether the phone has any network. It may still not reach the server. */
export const isOnline = () => (PHONE_BUILD ? navigator.onLine : device.online)

export function onNetworkChange(changed: () => void): Stop {
  const stop = PHONE_BUILD ? () => {} : simulatedNetworkChange(changed)
  window.addEventListener('online', changed)
  window.addEventListener('offline', changed)
  return () => {
    window.removeEventListener('online', changed)
    window.removeEventListener('offline', changed)
    stop()
  }
}
