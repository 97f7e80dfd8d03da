import type { Engine, Result, Statement, Value } from './engine'

/** A statement that the database refused; the table stays as it was. */
export class DatabaseError extends Error {
  override name = 'DatabaseError'
}

let opened: (engine: Engine) => void
let engine = new Promise<Engine>(resolve => {
  opened = resolve
})

/** Everything that was asked of the database before it opened runs now. */
export function setEngine(ready: Engine): void {
  opened(ready)
  engine = Promise.resolve(ready)
}

export const runningEngine = () => engine

const listeners = new Set<{ table: string; changed: () => unknown }>()
const WRITES = /^(?:INSERT(?: OR \w+)? INTO|UPDATE|DELETE FROM) "(\w+)"/

/** Hears of every write to a table once it is stored. Hands back its stop. */
export function onStored({ table }: { table: string }, changed: () => unknown): () => void {
  const listener = { table, changed }
  listeners.add(listener)
  return () => listeners.delete(listener)
}

function tell(statements: readonly Statement[]): void {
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
    throw new DatabaseError(error instanceof Error ? error.message : String(error), { cause: error })
  }
  tell(statements)
  return results
}

/** For a look into the tables while developing. */
export async function look(text: string, args: readonly Value[] = []): Promise<Value[][]> {
  const [result] = await run([{ sql: text, rows: [args] }])
  return result?.rows ?? []
}
