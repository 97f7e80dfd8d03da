import { base64ToBytes, bytesToBase64 } from '@/model/json'

/**
 * One value in a file beside the database, which the page can read before the database is open. Not in IndexedDB: when
 * that finds no room to write, Chromium deletes all that the app has stored.
 */

const NAME = 'previews'

const BYTES = 'base64 '
const toText = (_: string, value: unknown) => (value instanceof Uint8Array ? BYTES + bytesToBase64(value) : value)
const fromText = (_: string, value: unknown) =>
  typeof value === 'string' && value.startsWith(BYTES) ? base64ToBytes(value.slice(BYTES.length)) : value

async function write(value: unknown): Promise<void> {
  const root = await navigator.storage.getDirectory()
  const file = await (await root.getFileHandle(NAME, { create: true })).createSyncAccessHandle()
  try {
    // A write that is cut short must not leave the end of an older text behind a new beginning.
    file.truncate(0)
    file.write(new TextEncoder().encode(JSON.stringify(value, toText)))
  } finally {
    file.close()
  }
}

let lastWrite = Promise.resolve()

/** Runs in the worker, one write after the other, because only one can open the file. */
export function writePreviews(value: unknown): Promise<void> {
  lastWrite = lastWrite.catch(() => {}).then(() => write(value))
  return lastWrite
}

/** Fails if nothing was written yet, or only a part of it. */
export async function readPreviews(): Promise<unknown> {
  const root = await navigator.storage.getDirectory()
  const file = await (await root.getFileHandle(NAME)).getFile()
  return JSON.parse(await file.text(), fromText)
}
