/**
 * The phone around the web view. A build for phones uses the real one; in a browser a
 * simulated Android phone stands in, which the console can drive: `device.back()`, `device.resume()`,
 * `device.online = false`, `device.present = false`.
 */
export type Stop = () => void

/** Listeners of one event, in the order in which they came. */
export function listeners<T extends unknown[]>() {
  const all = new Set<(...args: T) => void>()
  return {
    add(listener: (...args: T) => void): Stop {
      all.add(listener)
      return () => all.delete(listener)
    },
    tell(...args: T): void {
      for (const listener of [...all]) listener(...args)
    },
    last: () => [...all].at(-1),
  }
}

const KEPT_ID = 'tavo.device'

function keptId(): string {
  const kept = globalThis.localStorage?.getItem(KEPT_ID)
  if (kept) return kept
  const id = crypto.randomUUID()
  globalThis.localStorage?.setItem(KEPT_ID, id)
  return id
}

const pressed = listeners()
const resumed = listeners()
const network = listeners()
let online = true

export const device = {
  /** Without it the app runs as in a plain browser: no device session, no back key, no push. */
  present: true,
  isPhone: true,
  hardwareId: keptId(),
  model: 'Simulated phone',
  platform: 'Android',
  manufacturer: 'TAVO',
  /** Where the phone is; `undefined` when the member does not let the app know. */
  position: { latitude: 14.5507, longitude: 121.0262 } as { latitude: number; longitude: number } | undefined,
  get online(): boolean {
    return online && globalThis.navigator?.onLine !== false
  },
  set online(value: boolean) {
    if (value === online) return
    online = value
    network.tell()
  },
  /** Presses the back key. Without a listener the phone goes back by itself. */
  back(): void {
    if (pressed.last()) pressed.tell()
    else globalThis.history?.back()
  },
  /** Brings the app back to the foreground. */
  resume: () => resumed.tell(),
}

/** Calls do not get through then, though the browser would let them. */
export const isCutOff = () => !online

export const simulatedBackKey = pressed.add
export const simulatedResume = resumed.add
export const simulatedNetworkChange = network.add
