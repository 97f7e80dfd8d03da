import type { Part } from '@/runtime/part'
import type { Query, QueryOptions } from '@/runtime/query'
import { onStored } from '@/store/database'
import type { AnyTable } from '@/store/table'

/**
 * Reads a block's picture from the phone. `read` gives `undefined` for one that the sync has not fetched yet. It is
 * then read again whenever one of the tables is stored.
 */
export function storedPicture(
  block: Part,
  tables: readonly AnyTable[],
  read: () => Promise<Uint8Array | undefined>,
  options?: QueryOptions,
): Query<Uint8Array | undefined> {
  const picture = block.load(read, options)
  for (const table of tables) block.onLeave(onStored(table, () => !picture.value && picture.reload()))
  return picture
}
