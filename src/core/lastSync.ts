import { NULL_DATE_TIME } from '../model/fields'
import { now } from '../runtime/clock'
import { inOneStep, same, sql } from '../store/sql'
import { LocalLastSyncDate } from '../store/tables'

/**
 * When each unit of the catalogue was last pulled. Units are the codes of `SyncFunctions`; the empty text is
 * one of them.
 */

/** Notes a pull that has succeeded: `at` is the server's time from before it, so that changes made meanwhile come again. */
export async function Insert_LastSyncDate(SyncFunction: string, at = now()): Promise<void> {
  const { Id } = LocalLastSyncDate
  // In one statement, as two units may end at the same moment.
  await inOneStep(sql`INSERT OR REPLACE INTO ${LocalLastSyncDate} ("Id", "Function", "DateTime") SELECT
    COALESCE((SELECT ${Id} FROM ${LocalLastSyncDate} WHERE ${same(LocalLastSyncDate.Function, SyncFunction)}), (SELECT MAX(${Id}) FROM ${LocalLastSyncDate}) + 1, 1),
    ${SyncFunction}, ${at}`)
}

/** The null date for a unit that was never pulled. */
export async function Func_GetLastDateSync(SyncFunction: string): Promise<string> {
  const latest = await LocalLastSyncDate.first({ where: { Function: SyncFunction }, order: 'DateTime', descending: true })
  return latest?.DateTime ?? NULL_DATE_TIME
}

export async function Func_GetIsSync(SyncFunction: string): Promise<boolean> {
  return (await LocalLastSyncDate.first({ where: { Function: SyncFunction } }))?.IsSyncing ?? false
}
