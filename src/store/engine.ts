import init, { type Database, type SAHPoolUtil } from '@sqlite.org/sqlite-wasm'

import { type PullOutcome, type PullRequest, pullInto } from './staging'

export type Value = null | number | string | Uint8Array

/** One SQL text, run once for each row of arguments. */
export interface Statement {
  readonly sql: string
  readonly rows: readonly (readonly Value[])[]
}

export interface Result {
  readonly rows: Value[][]
  /** Key of the last row that the statement inserted. */
  readonly key: number
}

export interface Engine {
  /** Runs statements in one transaction: all of them take effect, or none. */
  run(statements: readonly Statement[]): Promise<Result[]>
  /** Fetches a long list into a temporary table. */
  pull(request: PullRequest): Promise<PullOutcome>
  close(): Promise<void>
}

function exactValue(value: unknown): Value {
  if (typeof value === 'bigint') throw new RangeError(`The database holds ${value}, which is no exact whole number here`)
  return value as Value
}

function execute(db: Database, { sql, rows }: Statement): Result {
  const statement = db.prepare(sql)
  try {
    const found: Value[][] = []
    for (const args of rows) {
      if (args.length > 0) statement.bind(args as Value[])
      while (statement.step()) found.push((statement.get([]) as unknown[]).map(exactValue))
      statement.reset()
    }
    return { rows: found, key: /^\s*SELECT/.test(sql) ? 0 : Number(db.selectValue('SELECT last_insert_rowid()')) }
  } finally {
    statement.finalize()
  }
}

export function runAll(db: Database, statements: readonly Statement[]): Result[] {
  const only = statements[0]
  if (only && statements.length === 1 && only.rows.length === 1) return [execute(db, only)]
  return db.transaction(() => statements.map(statement => execute(db, statement)))
}

function withPragmas(db: Database): Database {
  // Large pages and the write-ahead log make replacing thousands of rows two to three times faster.
  db.exec('PRAGMA page_size=32768; PRAGMA locking_mode=exclusive; PRAGMA journal_mode=wal; PRAGMA temp_store=memory')
  return db
}

/** A database that lives as long as the process, for tests. */
export async function memoryEngine(): Promise<Engine> {
  const sqlite = await init()
  const db = withPragmas(new sqlite.oo1.DB(':memory:'))
  return {
    run: async statements => runAll(db, statements),
    pull: request => pullInto(db, request),
    close: async () => db.close(),
  }
}

let pool: SAHPoolUtil | undefined

/** Opens the phone's database. The worker's lock makes sure that only one window does. */
export async function openFile(): Promise<Database> {
  const sqlite = await init()
  const options = {
    name: 'tavo',
    // Without the first option, a failed opening deletes the whole database. The second allows another try.
    preserveOnInitFailure: true,
    forceReinitIfPreviouslyFailed: true,
  }
  pool = await sqlite.installOpfsSAHPoolVfs(options)
  return withPragmas(new pool.OpfsSAHPoolDb('/tavo.sqlite3'))
}

export function closeFile(db: Database): void {
  db.close()
  pool?.pauseVfs()
}
