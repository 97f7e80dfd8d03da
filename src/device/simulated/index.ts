/*
 * Implements `Services` for a browser by reading and changing the shared `device` object, whose
 * listener lists stand in for the phone's events. `start` puts that object on `window`, so a
 * change made in the console shows at the next call. Server calls go through `exchange` unless the
 * simulated phone is offline. The account chooser and the notifications load on first use.
 */
import type { Services, SocialNetwork, Stop } from '@/device/services'
import { exchange } from '@/store/exchange'
import { newKey } from '@/store/secret'
import type { SocialAccount } from './accounts'
import { device, isSimulatedOffline, network, pressed, resumed } from './device'
import { download, openFile, removeDownloads } from './files'

/**
 * The simulated subscription already exists when its `Stop` arrives here as `stopSimulated`. The
 * returned function ends both, so a caller has only one to keep.
 */
function withWindowEvents(target: EventTarget, names: readonly string[], listener: () => void, stopSimulated: Stop): Stop {
  for (const name of names) target.addEventListener(name, listener)
  return () => {
    for (const name of names) target.removeEventListener(name, listener)
    stopSimulated()
  }
}

async function choose(network: SocialNetwork): Promise<SocialAccount> {
  const account = await (await import('./accounts')).chooseAccount(network)
  if (!account) throw new Error('The member has cancelled.')
  return account
}

/**
 * Set by `facebookLogin` and read by `facebookProfile`, which rejects until a login has succeeded.
 * A later cancelled login keeps the earlier account, because `choose` throws before the
 * assignment.
 */
let facebookUser: SocialAccount | undefined

/** The services of the simulated phone. */
export const services: Services = {
  start: async () => void Object.assign(window, { device }),
  isPresent: () => device.present,
  isPhone: () => device.isPhone,
  details: () => ({
    model: device.model,
    platform: device.platform,
    manufacturer: device.manufacturer,
    uuid: device.hardwareId,
    serial: device.hardwareId,
  }),
  app: () => (device.present ? { id: 'com.orla.tavo', version: device.version, build: '1' } : { id: '', version: '', build: '' }),
  exit: async () => location.replace('about:blank'),

  onBackKey: pressed.add,
  // `visibilitychange` also fires when the page gets hidden, so `document.hidden ||` lets only the
  // return through.
  onResume: listener => withWindowEvents(document, ['visibilitychange'], () => document.hidden || listener(), resumed.add(listener)),
  // In a browser, a link is simply the page's address.
  onLink: () => {},

  isOnline: () => device.online,
  onNetworkChange: listener => withWindowEvents(window, ['online', 'offline'], listener, network.add(listener)),
  post: async (request, cancel) => (isSimulatedOffline() ? { failure: 'unreachable' } : exchange(request, 'include', cancel)),

  hasLocation: () => true,
  position: async () => device.position,

  openExternal: async address => void window.open(address, '_blank', 'noopener'),
  download,
  openFile,
  removeDownloads,

  startPush: async (_, events) => (await import('./notifications')).startNotifications(events),
  // The local server knows the member from the session.
  setPushUser: async () => {},
  async setPushSubscription(on) {
    device.isSubscribed = on
  },

  startTracker: async () => {},
  async report(entry) {
    // Keeps at most 200 reports: the last 199 old ones and the new one.
    device.reports = [...device.reports.slice(-199), entry]
  },

  hasSignIn: async () => true,
  async facebookLogin() {
    facebookUser = await choose('Facebook')
  },
  facebookProfile: async () => facebookUser ?? Promise.reject(new Error('Nobody is signed in to Facebook.')),
  googleLogin: () => choose('Google'),

  // Another key at each start: what is encrypted is fetched again when it cannot be read.
  databaseKey: newKey,
}
