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

/** Runs the statements in one transaction. */
export async function run(statements: readonly Statement[]): Promise<Result[]> {
  if (statements.length === 0) return []
  try {
    return await (await engine).run(statements)
  } catch (error) {
    throw new DatabaseError(error instanceof Error ? error.message : String(error), { cause: error })
  }
}

/** For a look into the tables while developing. */
export async function look(text: string, args: readonly Value[] = []): Promise<Value[][]> {
  const [result] = await run([{ sql: text, rows: [args] }])
  return result?.rows ?? []
}
