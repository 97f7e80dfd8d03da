import type { SchedulePictures } from '@/cache/pictureBatches'
import { isOnline } from '@/device/network'
import { SyncFunctions } from '@/model/state'
import { MemberChanged, trace } from '@/runtime/errors'
import { after } from '@/runtime/timers'
import { LocalPerksTransactions } from '@/store/tables'
import { OfflineDataSync } from './dispatcher'

/**
 * Runs the sync in the background, in three queues: the catalogue's rows, its pictures, and the queued redemptions.
 * Pictures start when no rows are waiting. Redemptions never wait for the catalogue.
 */

interface SyncListener {
  start?(SyncUnit: string): unknown
  /** The unit's rows are stored. Their pictures may come later. */
  complete?(SyncUnit: string): unknown
  error?(SyncUnit: string, ErrorMessage: string): unknown
}

type Job = () => Promise<unknown>

/** Runs jobs one after another. A job replaces a waiting one with the same key. */
class Queue {
  readonly waiting = new Map<string, Job>()
  running: Promise<void> | undefined

  add(key: string, job: Job): void {
    this.waiting.set(key, job)
    this.running ??= this.runAll()
  }

  private async runAll(): Promise<void> {
    for (const [key, job] of this.waiting) {
      this.waiting.delete(key)
      await job().catch(error => trace('SyncRunner', error))
    }
    this.running = undefined
  }
}

/** `OnApplicationResume` queues its units itself, so `SyncOnResume` is off. Nothing reads `SyncOnLogin`. */
export const OfflineDataSyncConfiguration = {
  SyncOnOnline: true,
  SyncOnLogin: true,
  SyncOnResume: false,
  RetryOnError: true,
  RetryIntervalInSeconds: 30,
}

const rows = new Queue()
const pictures = new Queue()
const redemptions = new Queue()
const listeners = new Set<SyncListener>()

/** Listens to every unit, whoever has triggered it. */
export function onSync(listener: SyncListener): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Queues a unit and returns at once. The empty text means the whole catalogue. */
export function TriggerOfflineDataSync(SyncUnit = '', DiscardPendingSyncUnits = false): void {
  if (DiscardPendingSyncUnits) rows.waiting.clear()
  if (SyncUnit === SyncFunctions.SyncPerksRedeemedTransactions) redemptions.add(SyncUnit, () => sendRedemptions(SyncUnit))
  else rows.add(SyncUnit, () => runUnit(SyncUnit))
}

/** Resolves when nothing waits or runs. */
export async function syncSettled(): Promise<void> {
  await Promise.all([rows.running, redemptions.running])
  await pictures.running
}

const afterAllRows: SchedulePictures = async (key, job) => {
  pictures.add(key, async () => {
    await rows.running
    // A change of member ends the job, but the catalogue's pictures are for everybody.
    await job().catch(error => (error instanceof MemberChanged ? job() : Promise.reject(error)))
  })
}

function retryLater(unit: string): void {
  const { RetryOnError, RetryIntervalInSeconds } = OfflineDataSyncConfiguration
  if (RetryOnError) after(RetryIntervalInSeconds * 1000, () => TriggerOfflineDataSync(unit), `sync ${unit}`)
}

async function sendRedemptions(unit: string): Promise<void> {
  await runUnit(unit)
  // On a weak connection the phone stays "online", so no change of network would start the next try.
  if (isOnline() && (await LocalPerksTransactions.count()) > 0) retryLater(unit)
}

async function runUnit(unit: string): Promise<void> {
  for (const listener of [...listeners]) listener.start?.(unit)
  try {
    await OfflineDataSync(unit, afterAllRows)
    for (const listener of [...listeners]) listener.complete?.(unit)
  } catch (error) {
    // A unit handles its ordinary failures itself. What arrives here, such as a change of member, is worth a retry.
    const message = error instanceof Error ? error.message : String(error)
    for (const listener of [...listeners]) listener.error?.(unit, message)
    retryLater(unit)
  }
}
