import { services } from '#services'
import { succeeded } from './listeners'
import type { DownloadedFile } from './services'

export type { DownloadedFile } from './services'

/**
 * Downloads a file with the session's cookie. `address` is absolute or, in a browser, a path. `onProgress` gets the
 * share that has arrived, from 0 to 1. Throws if there is no connection or the server refuses.
 */
export function download(address: string, name: string, onProgress: (share: number) => void = () => {}): Promise<DownloadedFile> {
  // The name becomes part of a path.
  return services.download(address, name.replace(/[^\w.-]|^\./g, '_'), onProgress)
}

/** Opens a downloaded file in the app that the phone has for it, and returns whether that worked. */
export const openFile = (file: DownloadedFile) => succeeded(services.openFile(file))
