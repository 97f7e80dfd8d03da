import { reaction } from 'mobx'
import { currentEngine } from '@/store/database'
import { readPreviews } from '@/store/previewFile'
import { handled, inBackground } from './errors'
import { userId } from './member'
import { after } from './timers'

/**
 * Opening the database is the slowest part of a start. Meanwhile, a query with a `preview` name shows what it read in
 * the last run. Previews belong to one member and are only drawn: no action may rely on them.
 */

interface Saved {
  readonly member: number
  /** The address of this code, which changes with every update. An older version's values may have another shape. */
  readonly build: string
  readonly values: { readonly [name: string]: unknown }
}

let fromLastRun: Saved['values'] = {}
let forNextRun = new Map<string, unknown>()
/** The database is open, so it is known who is signed in. */
let hasStarted = false

export async function loadPreviews(): Promise<void> {
  const saved = await handled('Previews.Load', async () => (await readPreviews()) as Partial<Saved>)
  if (!hasStarted && saved?.member === userId() && saved.build === import.meta.url) fromLastRun = saved.values ?? {}
}

export const previewOf = (name: string) => fromLastRun[name]

function save(): void {
  const saved: Saved = { member: userId(), build: import.meta.url, values: Object.fromEntries(forNextRun) }
  inBackground('Previews.Save', async () => (await currentEngine()).savePreviews(saved))
}

function forget(): void {
  forNextRun = new Map()
  save()
}

export function keepPreview(name: string, value: unknown): void {
  if (userId() === 0) return
  forNextRun.set(name, value)
  if (hasStarted) after(1000, save, 'Previews.Save')
}

/** Call it when the database is open and the member is known. */
export function endPreviews(): void {
  fromLastRun = {}
  hasStarted = true
  // The member may have signed out while the database was opening.
  if (userId() === 0) forget()
  if (forNextRun.size > 0) after(1000, save, 'Previews.Save')
  reaction(userId, forget)
}
