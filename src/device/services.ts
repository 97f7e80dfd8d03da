import type { Exchange, Outcome } from '@/store/exchange'

/**
 * What the app needs of a phone. `native/` provides it with plug-ins and `simulated/` for a browser; the build puts
 * one of them behind `#services`. The other files of this folder are what the app imports. They turn a missing or
 * failing service into a harmless result.
 */

export type Stop = () => void

export interface DeviceDetails {
  readonly model: string
  readonly platform: string
  readonly manufacturer: string
  readonly uuid: string
  readonly serial: string
}

export interface Coordinates {
  readonly latitude: number
  readonly longitude: number
}

export interface DownloadedFile {
  readonly name: string
  /** Where the file is on the phone. */
  readonly path: string
}

export interface Report {
  readonly category?: string
  readonly action?: string
  readonly label?: string
  readonly screen?: string
}

export type SocialNetwork = 'Facebook' | 'Google'

export interface SocialSettings {
  readonly GoogleClientId: string
  readonly GoogleIosClientId: string
  readonly FacebookAppId: string
  readonly FacebookClientToken: string
}

export interface Services {
  /** Runs once before the first screen, so that the synchronous functions below have their values. */
  start(): Promise<void>
  isPresent(): boolean
  isPhone(): boolean
  details(): DeviceDetails
  app(): { readonly id: string; readonly version: string; readonly build: string }
  exit(): Promise<void>

  onBackKey(pressed: () => void): Stop
  onResume(resumed: () => void): Stop
  /** A link from outside opens the app. It also reports the link that has started it. */
  onLink(opened: (address: string) => void): void

  isOnline(): boolean
  onNetworkChange(changed: () => void): Stop
  /** Sends a server call with the session's cookie. */
  post(request: Exchange, cancel?: AbortSignal): Promise<Outcome>

  hasLocation(): boolean
  position(): Promise<Coordinates | undefined>

  openExternal(address: string): Promise<void>
  /** Shows a page over the app. Without it, the app shows the page in a frame. */
  openInApp?(address: string, events: { onAddress(address: string): void; onClose(): void }): Promise<Stop>
  /** Removes the in-app browser's cookies and cache. */
  clearInApp?(): Promise<void>

  /** Gives `undefined` if the server refuses, and throws if the file does not arrive. */
  download(address: string, name: string, onProgress: (share: number) => void): Promise<DownloadedFile | undefined>
  openFile(file: DownloadedFile): Promise<void>
  removeDownloads(): Promise<void>

  /** The notifications are the push service's own JSON data. */
  startPush(appId: string, events: { onOpened(result: object): void; onReceived(notification: object): void }): Promise<void>
  /** With 0, the phone gets no member's notifications. */
  setPushUser(userId: number): Promise<void>
  setPushSubscription(on: boolean): Promise<void>

  startTracker(id: string): Promise<void>
  report(entry: Report): Promise<void>

  /** Whether the settings have the ids that the network's sign-in needs on this phone. */
  hasSignIn(network: SocialNetwork, settings: SocialSettings): Promise<boolean>
  /** These three throw when the member cancels or the network refuses. */
  facebookLogin(settings: SocialSettings, permissions: readonly string[]): Promise<void>
  facebookProfile(fields: readonly string[]): Promise<object>
  googleLogin(settings: SocialSettings, scopes: readonly string[]): Promise<{ email: string }>

  /** The key for the database's encrypted values, from a protected store. */
  databaseKey(): Promise<CryptoKey>
}
