import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { Device } from '@capacitor/device'
import { Keyboard } from '@capacitor/keyboard'
import { Network } from '@capacitor/network'
import { listeners, succeeded } from '@/device/listeners'
import type { Coordinates, DeviceDetails, Services } from '@/device/services'
import { stopOf } from './listen'

let details: DeviceDetails = { model: '', platform: '', manufacturer: '', uuid: '', serial: '' }
let app = { id: '', version: '', build: '' }
let isConnected = navigator.onLine
const networkChanged = listeners()
const backKey = listeners()

async function loadDetails(): Promise<void> {
  const [{ identifier }, { model, platform, manufacturer }] = await Promise.all([Device.getId(), Device.getInfo()])
  // Apps no longer get the serial number, so the device id is sent in its place.
  details = { model, platform, manufacturer, uuid: identifier, serial: identifier }
}

async function loadApp(): Promise<void> {
  const { id, version, build } = await App.getInfo()
  app = { id, version, build }
}

async function watchNetwork(): Promise<void> {
  const update = ({ connected }: { connected: boolean }) => {
    if (connected === isConnected) return
    isConnected = connected
    networkChanged.emit()
  }
  await Network.addListener('networkStatusChange', update)
  update(await Network.getStatus())
}

/** The plug-in's own default does nothing on the first screen, where people expect to leave the app. */
async function watchBackKey(): Promise<void> {
  await App.addListener('backButton', ({ canGoBack }) => {
    if (backKey.emit()) return
    if (canGoBack) history.back()
    else void succeeded(App.minimizeApp())
  })
}

/** The keyboard plug-in hides the bar with "Done" on iOS. A number pad has no other key that closes it. */
async function showKeyboardBar(): Promise<void> {
  if (Capacitor.getPlatform() === 'ios') await Keyboard.setAccessoryBarVisible({ isVisible: true })
}

const LAUNCH_HANDLED = 'tavo.launchHandled'

/** The link that starts the app can come twice: as the launch address and as an event. A mailed link works only once. */
function onLink(opened: (address: string) => void): void {
  let last = { address: '', at: 0 }
  const report = ({ url: address }: { url: string }) => {
    if (address !== last.address || Date.now() - last.at > 3000) opened(address)
    last = { address, at: Date.now() }
  }
  void succeeded(App.addListener('appUrlOpen', report))
  // The phone repeats the launch address after a reload of the page.
  if (sessionStorage.getItem(LAUNCH_HANDLED)) return
  sessionStorage.setItem(LAUNCH_HANDLED, 'yes')
  void succeeded(App.getLaunchUrl().then(launch => launch?.url && report(launch)))
}

function position(): Promise<Coordinates | undefined> {
  return new Promise(resolve => {
    const found = ({ coords: { latitude, longitude } }: GeolocationPosition) => resolve({ latitude, longitude })
    navigator.geolocation.getCurrentPosition(found, () => resolve(undefined), { timeout: 5000, maximumAge: 3000, enableHighAccuracy: true })
  })
}

export const appServices = {
  start: async () => void (await Promise.all([loadDetails(), loadApp(), watchNetwork(), watchBackKey(), showKeyboardBar()].map(succeeded))),
  isPresent: () => true,
  isPhone: () => Math.min(screen.width, screen.height) < 600,
  details: () => details,
  app: () => app,
  exit: () => App.exitApp(),
  onBackKey: backKey.add,
  onResume: resumed => stopOf(App.addListener('resume', resumed)),
  onLink,
  isOnline: () => isConnected,
  onNetworkChange: networkChanged.add,
  hasLocation: () => 'geolocation' in navigator,
  position,
} satisfies Partial<Services>
