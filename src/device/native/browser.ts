import { AppLauncher } from '@capacitor/app-launcher'
import { InAppBrowser } from '@capgo/inappbrowser'
import { succeeded } from '@/device/listeners'
import type { Services } from '@/device/services'
import { stopOf } from './listen'

export const openExternal: Services['openExternal'] = async url => {
  if (!(await AppLauncher.openUrl({ url })).completed) throw new Error('No app has opened the address.')
}

export const openInApp: NonNullable<Services['openInApp']> = async (url, { onAddress, onClose }) => {
  let isOpen = true
  const closed = () => {
    isOpen = false
    onClose()
  }
  const stops = [
    stopOf(InAppBrowser.addListener('urlChangeEvent', event => onAddress(event.url))),
    stopOf(InAppBrowser.addListener('closeEvent', closed)),
  ]
  const stopListening = () => {
    for (const stop of stops) stop()
  }
  try {
    await InAppBrowser.openWebView({
      url,
      title: new URL(url).host,
      toolbarColor: '#fbf6f3',
      toolbarTextColor: '#2a1726',
      enableZoom: true,
      // Without this, Android's back key closes the browser in the middle of a form with several pages.
      activeNativeNavigationForWebview: true,
    })
  } catch (error) {
    stopListening()
    throw error
  }
  return () => {
    stopListening()
    if (isOpen) void succeeded(InAppBrowser.close())
  }
}

/** The plug-in can also clear by address, but on Android that only overwrites some of the cookies. */
export async function clearInApp(): Promise<void> {
  await Promise.all([InAppBrowser.clearAllCookies(), InAppBrowser.clearCache()])
}
