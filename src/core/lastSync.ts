import { NULL_DATE_TIME } from '@/model/fields'
import { now } from '@/runtime/clock'
import { same, sql, transaction } from '@/store/sql'
import { LocalLastSyncDate } from '@/store/tables'

/**
 * When each unit of the catalogue was last pulled. Units are the codes of `SyncFunctions`; the empty text is
 * one of them.
 */

/** Stores the time of a successful pull. Pass the server's time from before the pull, so changes made meanwhile are fetched next time. */
export async function Insert_LastSyncDate(SyncFunction: string, at = now()): Promise<void> {
  const { Id } = LocalLastSyncDate
  // One statement, because two units may finish at the same moment.
  await transaction(sql`INSERT OR REPLACE INTO ${LocalLastSyncDate} ("Id", "Function", "DateTime") SELECT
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

/** The step that forgets when these units were pulled, so their next pull is a full one. */
export const Delete_LastSyncDate = (...SyncFunctions: string[]) =>
  sql`DELETE FROM ${LocalLastSyncDate} WHERE ${LocalLastSyncDate.Function} IN ${SyncFunctions}`
