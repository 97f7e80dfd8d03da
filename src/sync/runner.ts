import { SystemError, trace } from '../runtime/errors'
import { after } from '../runtime/timers'
import { OfflineDataSync } from './dispatcher'

/**
 * Runs the sync units in the background, one after another, in the order in which they were asked for. A
 * unit that waits already is not queued twice.
 */

interface SyncListener {
  start?(SyncUnit: string): unknown
  complete?(SyncUnit: string): unknown
  error?(SyncUnit: string, ErrorMessage: string): unknown
}

const RETRY_AFTER = 30_000

const waiting: string[] = []
const listeners = new Set<SyncListener>()
let running: Promise<void> | undefined

/** Hears of every unit, whoever asked for it. */
export function onSync(listener: SyncListener): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Asks for a unit and returns at once; the empty text stands for the whole catalogue. */
export function TriggerOfflineDataSync(SyncUnit = '', DiscardPendingSyncUnits = false): void {
  if (DiscardPendingSyncUnits) waiting.length = 0
  if (!waiting.includes(SyncUnit)) waiting.push(SyncUnit)
  running ??= runAll()
}

/** Resolves when no unit waits or runs. */
export const syncSettled = async () => running

async function runAll(): Promise<void> {
  for (let unit = waiting.shift(); unit !== undefined; unit = waiting.shift()) await runUnit(unit)
  running = undefined
}

async function runUnit(unit: string): Promise<void> {
  for (const listener of [...listeners]) listener.start?.(unit)
  try {
    await OfflineDataSync(unit)
    for (const listener of [...listeners]) listener.complete?.(unit)
  } catch (error) {
    // Ordinary failures end inside the unit. What gets here, such as a change of member, is worth another try.
    if (!(error instanceof SystemError)) trace('SyncRunner', error)
    const message = error instanceof Error ? error.message : String(error)
    for (const listener of [...listeners]) listener.error?.(unit, message)
    after(RETRY_AFTER, () => TriggerOfflineDataSync(unit), `sync ${unit}`)
  }
}
