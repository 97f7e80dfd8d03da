import { NULL_DATE_TIME } from '../model/fields'
import { now } from '../runtime/clock'
import { LocalLastSyncDate } from '../store/tables'

/**
 * When each unit of the catalogue was last pulled. Units are the codes of `SyncFunctions`; the empty text is
 * one of them.
 */

/** Notes a pull that has succeeded: `at` is the server's time from before it, so that changes made meanwhile come again. */
export async function Insert_LastSyncDate(SyncFunction: string, at = now()): Promise<void> {
  const [highest] = await LocalLastSyncDate.rows({ order: 'Id', descending: true, limit: 1 })
  const known = await LocalLastSyncDate.first({ where: { Function: SyncFunction } })
  await LocalLastSyncDate.CreateOrUpdate({ Id: known?.Id ?? (highest?.Id ?? 0) + 1, Function: SyncFunction, DateTime: at })
}

/** The null date for a unit that was never pulled. */
export async function Func_GetLastDateSync(SyncFunction: string): Promise<string> {
  const latest = await LocalLastSyncDate.first({ where: { Function: SyncFunction }, order: 'DateTime', descending: true })
  return latest?.DateTime ?? NULL_DATE_TIME
}

export async function Func_GetIsSync(SyncFunction: string): Promise<boolean> {
  return (await LocalLastSyncDate.first({ where: { Function: SyncFunction } }))?.IsSyncing ?? false
}
