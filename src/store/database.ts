import type { Engine, Result, Statement, Value } from './engine'

/** A statement that the database refused; the table stays as it was. */
class DatabaseError extends Error {
  override name = 'DatabaseError'
}

/** The phone has no room for what a statement writes. */
export class StorageFull extends DatabaseError {
  override name = 'StorageFull'
}

let opened: (engine: Engine) => void
let engine = new Promise<Engine>(resolve => {
  opened = resolve
})

/** Statements that were sent before the database opened run now. */
export function setEngine(ready: Engine): void {
  opened(ready)
  engine = Promise.resolve(ready)
}

export const currentEngine = () => engine

/** The name that a table has in the database. */
export const storedName = (name: string) => `TAVO_I3S_${name.toUpperCase()}`

const listeners = new Set<{ table: string; changed: () => unknown }>()
const WRITES = /^(?:INSERT(?: OR \w+)? INTO|UPDATE|DELETE FROM) "(\w+)"/

/** Calls `changed` after every write to a table. Returns its stop. */
export function onStored({ table }: { table: string }, changed: () => unknown): () => void {
  const listener = { table, changed }
  listeners.add(listener)
  return () => listeners.delete(listener)
}

function notifyListeners(statements: readonly Statement[]): void {
  if (listeners.size === 0) return
  const written = new Set(statements.map(({ sql }) => WRITES.exec(sql)?.[1]))
  for (const { table, changed } of [...listeners]) if (written.has(table)) changed()
}

/** Runs the statements in one transaction. */
export async function run(statements: readonly Statement[]): Promise<Result[]> {
  if (statements.length === 0) return []
  let results: Result[]
  try {
    results = await (await engine).run(statements)
  } catch (error) {
    const { name, message } = error instanceof Error ? error : new Error(String(error))
    throw new (name === 'StorageFull' ? StorageFull : DatabaseError)(message, { cause: error })
  }
  notifyListeners(statements)
  return results
}

/** What was deleted can be read in the write-ahead log until this has run. */
export const emptyLog = () => run([{ sql: 'PRAGMA wal_checkpoint(TRUNCATE)', rows: [[]] }])

/** For the console and for tests. Tables can be named as in the code: `SELECT * FROM LocalCoupons`. */
export async function debugQuery(text: string, args: readonly Value[] = []): Promise<Value[][]> {
  const sql = text.replace(/\b(FROM|JOIN|INTO|UPDATE) (Local\w+)/gi, (_, word, name) => `${word} "${storedName(name)}"`)
  const [result] = await run([{ sql, rows: [args] }])
  return result?.rows ?? []
}
