import { services } from '#services'
import { succeeded } from './listeners'
import type { DownloadedFile } from './services'

export type { DownloadedFile } from './services'

/**
 * Downloads a file with the session's cookie. `address` is absolute or, in a browser, a path. `onProgress` gets the
 * share that has arrived, from 0 to 1. Gives `undefined` if the server refuses, and throws if the file does not arrive.
 */
export function download(
  address: string,
  name: string,
  onProgress: (share: number) => void = () => {},
): Promise<DownloadedFile | undefined> {
  // The name becomes part of a path.
  return services.download(address, name.replace(/[^\w.-]|^\./g, '_'), onProgress)
}

/** Opens a downloaded file in the app that the phone has for it, and returns whether that worked. */
export const openFile = (file: DownloadedFile) => succeeded(services.openFile(file))

/** Removes all downloaded files from the phone. They hold a member's personal data. */
export const removeDownloads = () => succeeded(services.removeDownloads())
