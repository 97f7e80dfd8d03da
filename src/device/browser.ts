import { services } from '#services'
import { succeeded } from './listeners'

/** The origin of an http or https address. It is empty for any other text. */
export function webOrigin(address: string): string {
  try {
    const { protocol, origin } = new URL(address)
    return /^https?:$/.test(protocol) ? origin : ''
  } catch {
    return ''
  }
}

/** Only http and https addresses may be opened. */
export const isWebAddress = (address: string) => webOrigin(address) !== ''

/** Opens a web page outside the app, and returns whether that worked. */
export const openInSystemBrowser = async (address: string) => isWebAddress(address) && succeeded(services.openExternal(address))

/** The phone's own in-app browser. It is `undefined` in a browser, where pages are shown in a frame. */
export const openInAppBrowser = services.openInApp

/** Signs out of all sites in the phone's in-app browser. On Android the app's own cookie goes too, so call it only at a sign-out. */
export const clearInAppBrowser = () => services.clearInApp && succeeded(services.clearInApp())

/** The frame's current address. It is empty for another origin, because the browser hides it. */
export function addressIn(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? ''
  } catch {
    return ''
  }
}
