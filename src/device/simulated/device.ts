/**
 * The simulated Android phone that a browser uses in place of a real one. Control it from the console: `device.back()`,
 * `device.resume()`, `device.online = false`, `device.present = false`.
 */

import { listeners } from '@/device/listeners'
import type { Report } from '@/device/services'

const STORAGE_KEY = 'tavo.device'

function storedId(): string {
  const kept = globalThis.localStorage?.getItem(STORAGE_KEY)
  if (kept) return kept
  // An insecure address has no such function. The app then has to start far enough to say so.
  const id = globalThis.isSecureContext === false ? '' : crypto.randomUUID()
  globalThis.localStorage?.setItem(STORAGE_KEY, id)
  return id
}

export const pressed = listeners()
export const resumed = listeners()
export const network = listeners()
let online = true

export const device = {
  /** If false, the app runs as in a plain browser: no device session, no back key, no push. */
  present: true,
  isPhone: true,
  hardwareId: storedId(),
  model: 'Simulated phone',
  platform: 'Android',
  manufacturer: 'TAVO',
  version: '1.0.0',
  isSubscribed: true,
  /** The last analytics reports. */
  reports: [] as Report[],
  /** `undefined` simulates a refused location permission. */
  position: { latitude: 14.5507, longitude: 121.0262 } as { latitude: number; longitude: number } | undefined,
  get online(): boolean {
    return online && globalThis.navigator?.onLine !== false
  },
  set online(value: boolean) {
    if (value === online) return
    online = value
    network.emit()
  },
  /** Presses the back key. Without a listener the phone goes back by itself. */
  back(): void {
    if (!pressed.emit()) globalThis.history?.back()
  },
  /** Brings the app back to the foreground. */
  resume: () => resumed.emit(),
}

/** True after `device.online = false`. Server calls then fail, although the browser has a network. */
export const isSimulatedOffline = () => !online
