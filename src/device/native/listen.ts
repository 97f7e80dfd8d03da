import type { PluginListenerHandle } from '@capacitor/core'
import { succeeded } from '@/device/listeners'
import type { Stop } from '@/device/services'

/** Returns the stop for a plug-in's listener, which is added asynchronously. */
export function stopOf(adding: Promise<PluginListenerHandle>): Stop {
  void succeeded(adding)
  return () => void succeeded(adding.then(listener => listener.remove()))
}
