/*
 * Fetches files into memory as blobs and hands out object URLs as their paths. `download` records
 * each URL in `downloads`, `openFile` saves the blob through a temporary link, and
 * `removeDownloads` revokes them all, so paths handed out earlier stop working.
 */
import type { Services } from '@/device/services'
import { isSimulatedOffline } from './device'

let downloads: string[] = []

/** A browser has no folder for the app, so the file stays in memory until the page is closed. */
export const download: Services['download'] = async (address, name, onProgress) => {
  if (isSimulatedOffline()) throw new TypeError('Failed to fetch')
  const response = await fetch(address, { credentials: 'include' })
  if (!response.ok) return
  const total = Number(response.headers.get('content-length'))
  const reader = (response.body as ReadableStream<Uint8Array<ArrayBuffer>>).getReader()
  const chunks: Uint8Array<ArrayBuffer>[] = []
  let loaded = 0
  for (let read = await reader.read(); !read.done; read = await reader.read()) {
    chunks.push(read.value)
    loaded += read.value.length
    // With a total of 200 and 50 bytes loaded, this reports 0.25. Without the header,
    // `Number(null)` gives 0, so only the final 1 is reported.
    if (total > 0) onProgress(Math.min(1, loaded / total))
  }
  onProgress(1)
  const path = URL.createObjectURL(new Blob(chunks, { type: response.headers.get('content-type') ?? '' }))
  downloads.push(path)
  return { name, path }
}

export const openFile: Services['openFile'] = async ({ name, path }) => {
  Object.assign(document.createElement('a'), { href: path, download: name }).click()
}

export const removeDownloads: Services['removeDownloads'] = async () => {
  for (const path of downloads) URL.revokeObjectURL(path)
  downloads = []
}
