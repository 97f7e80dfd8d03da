/*
 * Turns a record declaration into a database table with typed reads and writes, and brings a
 * database up to date with such declarations. `table` derives the column list once and builds its
 * statements from it; single writes, list writes and transaction steps share the same upsert.
 * Given values pass through the record type, which fills in defaults, then through encryption if
 * there are secrets, and then through `toColumn`. The operations use the engine that `openStore`
 * sets, so the store has to be opened before they are called.
 */
import type { Field, Fields, KeyField, RecordType, ValueOf, Values } from '@/model/fields'
import { run, setEngine, storedName } from './database'
import type { Engine, Statement, Value } from './engine'
import { decrypt, encrypt } from './secret'
import { all, Column, type Columns, count, type Source, same, select, sql } from './sql'
import { toColumn } from './values'

/**
 * Each field maps to its own name if it is a key and to `never` otherwise. Indexing with `keyof F`
 * then leaves the key's name, or `never` for a table without one.
 */
type KeyName<F extends Fields> = { [K in keyof F]: F[K] extends KeyField<unknown> ? K : never }[keyof F]
type Key<F extends Fields> = ValueOf<F[KeyName<F>]>
type Given<F extends Fields> = Partial<Values<F>>

interface Read<F extends Fields> {
  /** Only rows in which each given column has exactly that value. */
  where?: Given<F>
  order?: keyof F
  descending?: boolean
  limit?: number
}

/** Indexes by name: the columns or expressions of each, as SQL writes them. */
type Indexes = { readonly [name: string]: string }

interface Common<F extends Fields> extends Source {
  readonly name: string
  readonly row: RecordType<F>
  readonly indexes: Indexes
  /** Missing fields get the record's defaults. Returns the new row's key. */
  Create(row: Given<F>): Promise<Key<F>>
  /** Replaces the whole row of that key. */
  CreateOrUpdate(row: Given<F>): Promise<Key<F>>
  /** Stores the whole list, or nothing. */
  CreateOrUpdateAll(rows: readonly Given<F>[]): Promise<void>
  DeleteAll(): Promise<void>
  rows(read?: Read<F>): Promise<Values<F>[]>
  first(read?: Read<F>): Promise<Values<F> | undefined>
  count(where?: Given<F>): Promise<number>
}

interface Keyed<F extends Fields> {
  /** Writes every column, so pass a whole row. */
  Update(row: Values<F>): Promise<void>
  Delete(key: Key<F>): Promise<void>
  Get(key: Key<F>): Promise<Values<F> | undefined>
  /** The same writes, to be run together by `transaction`. */
  readonly steps: {
    CreateOrUpdateAll(rows: readonly Given<F>[]): Statement
    Delete(...keys: Key<F>[]): Statement
    DeleteAll(): Statement
  }
}

/**
 * Without a key field, the intersection with `unknown` adds nothing, so Get, Update, Delete and
 * steps are missing from the type just as `table` leaves them out at run time.
 */
type Table<F extends Fields> = Columns<F> & Common<F> & ([KeyName<F>] extends [never] ? unknown : Keyed<F>)
// biome-ignore lint/suspicious/noExplicitAny: stands for every table
export type AnyTable = Common<any>

/**
 * SQLite does not enforce the lengths; it derives only a column's affinity from these names.
 * DATETIME has numeric affinity, yet a text such as '2026-12-26 00:00:00' stays text because it
 * does not look like a number.
 */
const COLUMN: { [kind: string]: (field: Field) => string } = {
  Text: ({ length }) => (length ? `TEXT(${length})` : 'TEXT'),
  Email: ({ length }) => (length ? `TEXT(${length})` : 'TEXT'),
  Integer: () => 'INTEGER',
  LongInteger: () => 'BIGINT',
  Decimal: ({ length, decimals }) => `REAL(${length},${decimals})`,
  Boolean: () => 'BOOLEAN',
  DateTime: () => 'DATETIME',
  Date: () => 'DATETIME',
  BinaryData: () => 'BLOB',
}
/**
 * Kinds that are absent here default to 0. The writes below name every column, so these defaults
 * matter for rows that exist when a column is added.
 */
const DEFAULT: { [kind: string]: string } = {
  Text: "''",
  Email: "''",
  DateTime: "'1900-01-01 00:00:00'",
  Date: "'1900-01-01 00:00:00'",
  BinaryData: 'NULL',
}

/** A column as the create and the add-column statement declare it. */
function columnForm(name: string, field: Field): string {
  const type = (COLUMN[field.kind] as (field: Field) => string)(field)
  // SQLite accepts AUTOINCREMENT only on a column declared exactly INTEGER, so the field's own
  // type, such as BIGINT, is not used here.
  if (field.key === 'auto') return `"${name}" INTEGER PRIMARY KEY AUTOINCREMENT NOT NULL`
  // SQLite allows NULL in a text primary key unless NOT NULL is declared. As there is no DEFAULT
  // either, INSERT OR REPLACE fails on a NULL key instead of putting a default in its place.
  if (field.key) return `"${name}" ${type} PRIMARY KEY NOT NULL`
  // `toColumn` writes an empty reference as NULL, so an added reference column has to start as
  // NULL to mean the same.
  return `"${name}" ${type} DEFAULT ${field.reference ? 'NULL' : (DEFAULT[field.kind] ?? '0')}`
}

const quoted = (names: readonly string[]) => names.map(name => `"${name}"`).join(', ')

/** A table of the phone's database: all its statements follow from its row's declaration. */
export function table<F extends Fields>(name: string, row: RecordType<F>, indexes: Indexes = {}): Table<F> {
  const physical = storedName(name)
  const columns = Object.fromEntries(row.all.map(([column, field]) => [column, new Column(physical, column, field)]))
  const source = { table: physical, row }
  const names = row.all.map(([column]) => column)
  const secrets = row.all.filter(([, field]) => field.secret).map(([column]) => column)
  const [keyName, keyField] = row.all.find(([, field]) => field.key) ?? []
  // Steps and pulls bind their values synchronously and cannot encrypt them. Only tables with a key have steps.
  if (keyName && secrets.length > 0) throw new Error(`${name} has a key, so it cannot keep secrets.`)

  // One statement with one list of values per row. Names and values both follow the order of
  // `row.all`, which is what matches each value to its column.
  const upsert = (verb: string, rows: readonly Given<F>[]): Statement => ({
    sql: `${verb} INTO "${physical}" (${quoted(names)}) VALUES (${names.map(() => '?').join(', ')})`,
    rows: rows.map(given => {
      const record = row(given) as Record<string, unknown>
      // A NULL in the automatic key makes SQLite choose the number. A stored 0 would be an
      // ordinary key that the next unnumbered row collides with.
      return row.all.map(([column, field]) => (field.key === 'auto' && record[column] === 0 ? null : toColumn(field, record[column])))
    }),
  })

  // The record's defaults are filled in first, so that a secret left out is also stored encrypted
  // and can be decrypted like the others.
  async function withEncryptedSecrets(given: Given<F>): Promise<Given<F>> {
    if (secrets.length === 0) return given
    const record: Record<string, unknown> = { ...row(given) }
    for (const secret of secrets) record[secret] = await encrypt(record[secret] as string)
    return record as Given<F>
  }

  // Returns the number that SQLite chose if the automatic key was 0, and otherwise the key as
  // given: Create({}) in an empty table gives 1, CreateOrUpdate({ Id: 7 }) gives 7. Without a key
  // field the result is undefined.
  async function write(verb: string, given: Given<F>): Promise<unknown> {
    const [result] = await run([upsert(verb, [await withEncryptedSecrets(given)])])
    const key = keyName && (row(given) as Record<string, unknown>)[keyName]
    return keyField?.key === 'auto' && key === 0 ? result?.key : key
  }

  const condition = (where: Given<F> = {}) => all(...Object.entries(where).map(([column, value]) => same(columns[column] as Column, value)))

  // These only build statements and run nothing, so `transaction` can combine those of several
  // tables.
  const steps = {
    CreateOrUpdateAll: (rows: readonly Given<F>[]) => upsert('INSERT OR REPLACE', rows),
    // The statement is repeated for each key: Delete(3, 5) binds 3 and then 5.
    Delete: (...keys: unknown[]): Statement => ({
      sql: `DELETE FROM "${physical}" WHERE "${keyName}" = ?`,
      rows: keys.map(key => [key as Value]),
    }),
    // One empty list of values means a single run with nothing to bind.
    DeleteAll: (): Statement => ({ sql: `DELETE FROM "${physical}"`, rows: [[]] }),
  }

  const operations: Common<F> & Partial<Keyed<F>> = {
    name,
    ...source,
    indexes,
    Create: given => write('INSERT', given) as Promise<Key<F>>,
    CreateOrUpdate: given => write('INSERT OR REPLACE', given) as Promise<Key<F>>,
    CreateOrUpdateAll: async rows => {
      // All secrets are encrypted before the one statement is built, because `upsert` cannot wait
      // for them.
      if (rows.length > 0) await run([steps.CreateOrUpdateAll(await Promise.all(rows.map(withEncryptedSecrets)))])
    },
    DeleteAll: async () => {
      await run([steps.DeleteAll()])
    },
    rows: async ({ where, order, descending, limit } = {}) => {
      const sorted = order ? sql` ORDER BY ${columns[order as string] as Column}` : sql``
      const found = await select(
        { found: source },
        sql`FROM ${source} WHERE ${condition(where)}${sorted}${descending ? sql` DESC` : sql``}`,
        limit,
      )
      const records = found.map(({ found }) => found as Values<F>)
      if (secrets.length === 0) return records
      return Promise.all(
        records.map(async record => {
          const open: Record<string, unknown> = { ...record }
          for (const secret of secrets) open[secret] = await decrypt(open[secret] as string)
          return open as Values<F>
        }),
      )
    },
    // The limit comes after the spread, so it overrides one given by the caller. Without an order,
    // it is not defined which of several matching rows is returned.
    first: async read => (await operations.rows({ ...read, limit: 1 }))[0],
    count: where => count(sql`FROM ${source} WHERE ${condition(where)}`),
  }
  if (keyName) {
    // The key is left out of SET and bound last, for WHERE: `SET "Owner" = ?, "Title" = ? WHERE
    // "Id" = ?`. If no row has that key, nothing changes.
    const others = row.all.filter(([, field]) => !field.key)
    Object.assign(operations, {
      steps,
      Update: async (given: Given<F>) => {
        const record = row(await withEncryptedSecrets(given)) as Record<string, unknown>
        const set = others.map(([column]) => `"${column}" = ?`).join(', ')
        const values = others.map(([column, field]) => toColumn(field, record[column]))
        await run([{ sql: `UPDATE "${physical}" SET ${set} WHERE "${keyName}" = ?`, rows: [[...values, record[keyName] as Value]] }])
      },
      Delete: async (key: unknown) => {
        await run([steps.Delete(key)])
      },
      Get: (key: unknown) => operations.first({ where: { [keyName]: key } as Given<F> }),
    })
  }
  // Operations are spread last, so a column called `rows` or `name` would be hidden by the
  // operation of that name.
  return { ...columns, ...operations } as unknown as Table<F>
}

/** Opens the store: creates the tables, columns and indexes that the database lacks; what is stored stays as it is. */
export async function openStore(engine: Engine, tables: readonly AnyTable[]): Promise<void> {
  const version = schemaVersion(tables)
  const [stored] = await engine.run([{ sql: 'PRAGMA user_version', rows: [[]] }])
  if (stored?.rows[0]?.[0] !== version) await upgrade(engine, tables, version)
  // Set only after the upgrade, so that no operation reaches an engine whose tables are not ready.
  setEngine(engine)
}

/** A hash of the declarations. Comparing it is much faster than reading all columns at every start. */
function schemaVersion(tables: readonly AnyTable[]): number {
  // Only table names, column names and index texts count, in their order. Changing just a field's
  // kind or default therefore starts no upgrade.
  const text = JSON.stringify(tables.map(({ table, row, indexes }) => [table, Object.keys(row.fields), indexes]))
  // Starts at 1 and works in signed 32 bits, the range of `user_version`. For no tables the text
  // is '[]': 1 * 31 + 91 = 122, then 122 * 31 + 93 = 3875.
  return [...text].reduce((hash, character) => (Math.imul(hash, 31) + character.charCodeAt(0)) | 0, 1)
}

async function upgrade(engine: Engine, tables: readonly AnyTable[], version: number): Promise<void> {
  const [present] = await engine.run([
    {
      sql: `SELECT UPPER(t.name), c.name FROM "MAIN".sqlite_master t JOIN pragma_table_info(t.name) c WHERE t.type = 'table'`,
      rows: [[]],
    },
  ])
  // Table names are compared in upper case, so a table created as tavo_i3s_given is recognised as
  // TAVO_I3S_GIVEN.
  const known = new Map<string, Set<string>>()
  for (const [table, column] of present?.rows ?? []) {
    const columns = known.get(table as string) ?? new Set()
    known.set(table as string, columns.add(column as string))
  }
  const missing = tables.flatMap(({ table, row }) => {
    const columns = known.get(table)
    if (!columns) return `CREATE TABLE "MAIN"."${table}" (${row.all.map(([name, field]) => columnForm(name, field)).join(', ')})`
    // Key columns are skipped because SQLite cannot add a primary key to an existing table.
    // Columns that are no longer declared stay, with their contents.
    return row.all
      .filter(([name, field]) => !field.key && !columns.has(name))
      .map(([name, field]) => `ALTER TABLE "MAIN"."${table}" ADD ${columnForm(name, field)}`)
  })
  // An existing index of the same name is kept even if its columns have changed, so a changed
  // index needs a new name.
  const indexes = tables.flatMap(({ table, indexes }) =>
    Object.entries(indexes).map(([name, columns]) => `CREATE INDEX IF NOT EXISTS "MAIN"."${table}_${name}" ON "${table}" (${columns})`),
  )
  // Indexes come after the columns they may need, and the version comes last because it vouches
  // for everything before it.
  await engine.run([...missing, ...indexes, `PRAGMA user_version = ${version}`].map(text => ({ sql: text, rows: [[]] })))
}
