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
  /** Keeps a value that the next start can read before the database is open. */
  savePreviews(value: unknown): Promise<void>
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
  // The log moves to the database often, or that of one long list could take the last room on the phone. Afterwards it gives
  // back what small changes do not need. What is deleted is overwritten.
  db.exec('PRAGMA wal_autocheckpoint=50; PRAGMA journal_size_limit=2000000; PRAGMA secure_delete=on')
  return db
}

/** A database that lives as long as the process, for tests. */
export async function memoryEngine(): Promise<Engine> {
  const sqlite = await init()
  const db = withPragmas(new sqlite.oo1.DB(':memory:'))
  return {
    run: async statements => runAll(db, statements),
    pull: request => pullInto(db, request),
    savePreviews: async () => {},
    close: async () => db.close(),
  }
}

const FILE = '/tavo.sqlite3'
/** The database, its log, and what SQLite needs besides. */
const FILES = 6

let pool: SAHPoolUtil | undefined

const SQLITE = { IOERR: 10, CORRUPT: 11, CANTOPEN: 14, NOTADB: 26 }
const isOneOf = (error: unknown, codes: number[]) =>
  error instanceof Error && 'resultCode' in error && codes.includes(Number(error.resultCode) & 0xff)

/** SQLite says that the file is damaged. */
export const isDamaged = (error: unknown) => isOneOf(error, [SQLITE.CORRUPT, SQLITE.NOTADB])

/** What browsers call it when there is no room. Chromium gives the last one when it cannot even find the files. */
const FULL = ['QuotaExceededError', 'StorageFull', 'InvalidStateError']

/** Nothing more can be written. SQLite says the same when the browser has closed the files. */
export const isFull = (error: unknown) =>
  isOneOf(error, [SQLITE.IOERR, SQLITE.CANTOPEN]) || (error instanceof Error && FULL.includes(error.name))

/** Whether the files are still open. On a full phone they are. To open them again would delete a running sync's temporary tables. */
export function isReadable(db: Database): boolean {
  try {
    // SQLite reads from the file only what it has not kept in memory.
    db.exec('PRAGMA shrink_memory; SELECT 1 FROM sqlite_schema')
    return true
  } catch {
    return false
  }
}

/**
 * SQLite first tries the storage with a new file. A phone that is full refuses that, although the database is there and
 * can be read. So the first request for the storage's folder gets one that only pretends. This relies on the pinned version
 * of SQLite; `tests/storage.test.ts` notices another order.
 */
function skipTrialFile(): void {
  const trial = { getFileHandle: async () => ({ createSyncAccessHandle: async () => ({ close() {} }) }), removeEntry: async () => {} }
  const getDirectory = async () => {
    Reflect.deleteProperty(navigator.storage, 'getDirectory')
    return trial
  }
  Object.assign(navigator.storage, { getDirectory })
}

/** Opens the phone's database. The worker's lock makes sure that only one window does. */
export async function openFile(): Promise<Database> {
  const options = {
    name: 'tavo',
    initialCapacity: FILES,
    // Without the first option, a failed opening deletes the whole database. The second allows another try.
    preserveOnInitFailure: true,
    forceReinitIfPreviouslyFailed: true,
  }
  if (pool) await pool.unpauseVfs()
  else {
    const sqlite = await init()
    skipTrialFile()
    pool = await sqlite.installOpfsSAHPoolVfs(options)
  }
  // A first start with a full storage leaves too few files.
  await pool.reserveMinimumCapacity(FILES)
  const db = new pool.OpfsSAHPoolDb(FILE)
  try {
    return withPragmas(db)
  } catch (error) {
    db.close()
    throw error
  }
}

export function closeFile(db: Database): void {
  db.close()
  pool?.pauseVfs()
}

/** Replaces the damaged database, which must be closed, by a new one with what can still be read of these tables. */
export async function rebuildFile(tables: readonly string[]): Promise<void> {
  await pool?.unpauseVfs()
  if (!pool) return
  const damaged = new pool.OpfsSAHPoolDb(FILE)
  const kept = tables.flatMap(name => readableRows(damaged, name))
  damaged.close()
  for (const file of pool.getFileNames()) pool.unlink(file)
  const db = await openFile()
  runAll(db, kept)
  closeFile(db)
}

/** The statements that make the table again, with the rows up to the first damaged one. */
function readableRows(db: Database, table: string): Statement[] {
  const rows: Value[][] = []
  let create: unknown
  try {
    // With a writable schema, SQLite reads also a file that is too short.
    db.exec('PRAGMA locking_mode=exclusive; PRAGMA writable_schema=on')
    create = db.selectValue('SELECT sql FROM sqlite_master WHERE name = ?', [table])
    db.exec({ sql: `SELECT * FROM "${table}"`, rowMode: 'array', resultRows: rows })
  } catch (error) {
    console.warn(error)
  }
  if (typeof create !== 'string' || !rows[0]) return []
  return [
    { sql: create, rows: [[]] },
    { sql: `INSERT OR IGNORE INTO "${table}" VALUES (${rows[0].map(() => '?')})`, rows },
  ]
}
