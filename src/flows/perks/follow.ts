import type { Part } from '@/runtime/part'
import type { Query } from '@/runtime/query'
import { onStored } from '@/store/database'
import type { AnyTable } from '@/store/table'

/** Reads a query again after each write to one of the tables, until the screen is left. */
export function follow(part: Part, query: Query<unknown>, tables: readonly AnyTable[]): void {
  for (const table of tables) part.onLeave(onStored(table, () => query.reload()))
}
