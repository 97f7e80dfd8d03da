import { reaction } from 'mobx'
import { withStore } from '@/store/keyValue'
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
  readonly values: Map<string, unknown>
}

const STORE = 'tavo-previews'

let fromLastRun = new Map<string, unknown>()
let forNextRun = new Map<string, unknown>()
/** The database is open, so it is known who is signed in. */
let hasStarted = false

export async function loadPreviews(): Promise<void> {
  const saved = await handled('Previews.Load', () => withStore<Saved | undefined>(STORE, store => store.get('last')))
  if (!hasStarted && saved?.member === userId() && saved.build === import.meta.url) fromLastRun = saved.values
}

export const previewOf = (name: string) => fromLastRun.get(name)

function save(): void {
  const saved: Saved = { member: userId(), build: import.meta.url, values: forNextRun }
  inBackground('Previews.Save', () => withStore(STORE, store => store.put(saved, 'last')))
}

function forget(): void {
  forNextRun = new Map()
  save()
}

export function keepPreview(name: string, value: unknown): void {
  if (userId() === 0) return
  forNextRun.set(name, value)
  if (hasStarted) after(1000, save, STORE)
}

/** Call it when the database is open and the member is known. */
export function endPreviews(): void {
  fromLastRun = new Map()
  hasStarted = true
  // The member may have signed out while the database was opening.
  if (userId() === 0) forget()
  if (forNextRun.size > 0) after(1000, save, STORE)
  reaction(userId, forget)
}
