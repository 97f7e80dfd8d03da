import type { AnyRecord, Fields, RecordType, Values } from '@/model/fields'
import { currentEngine } from './database'
import type { Statement } from './engine'
import type { Exchange, Outcome } from './exchange'
import { Column, type Columns, type Source, transaction } from './sql'
import type { PulledColumn } from './staging'
import type { AnyTable } from './table'
import { toColumn } from './values'

/** Pulled rows in a temporary table, with the same columns as the real one. They can be read with SQL before they are stored. */
export type Pulled<F extends Fields> = Columns<F> &
  Source & {
    readonly count: number
    /** The steps that move the rows into their table. Pass them to `transaction`. */
    store(): Statement[]
    /** The steps that drop the rows. */
    discard(): Statement[]
  }

/** Maps the server's fields to a table's columns. By default a column takes the field of the same name. */
export interface ColumnMapping<F extends Fields, S extends Fields> {
  /** Column and the server's field that fills it; `null` leaves the column at its default. */
  from?: { readonly [K in keyof F]?: (keyof S & string) | null }
  /** Columns with the same value in every row. */
  set?: Partial<Values<F>>
}

function pathToList(outputs: AnyRecord): { path: string[]; row: AnyRecord } {
  for (const [name, field] of outputs.all) {
    const key = field.json ?? name
    if (field.kind === 'List') return { path: [key], row: field.of as AnyRecord }
    if (field.kind === 'Record') {
      const { path, row } = pathToList(field.of as AnyRecord)
      if (path.length > 0) return { path: [key, ...path], row }
    }
  }
  return { path: [], row: outputs }
}

export async function pull<F extends Fields>(
  request: Exchange & { answer?: Outcome },
  outputs: AnyRecord,
  table: AnyTable & { row: RecordType<F> },
  { from = {}, set = {} }: ColumnMapping<F, Fields>,
): Promise<{ answer: Outcome; pulled: Pulled<F> }> {
  const { path, row } = pathToList(outputs)
  const sources = new Map(row.all)
  const fresh = { ...table.row(), ...set } as Record<string, unknown>
  const columns = table.row.all.map(([name, target]): PulledColumn => {
    const given = name in set ? null : (from as Record<string, string | null>)[name]
    const source = given === null ? undefined : sources.get(given ?? name)
    const value = target.key === 'auto' && fresh[name] === 0 ? null : toColumn(target, fresh[name])
    return { name, target, ...(source && { source: { ...source, json: source.json ?? given ?? name } }), value }
  })
  const engine = await currentEngine()
  const { answer, staged, count } = await engine.pull({ ...request, table: table.table, list: path, columns })
  const drop: Statement = { sql: `DROP TABLE IF EXISTS temp."${staged}"`, rows: [[]] }
  const names = columns.map(({ name }) => `"${name}"`).join(', ')
  const own = Object.fromEntries(table.row.all.map(([name, field]) => [name, new Column(staged, name, field)]))
  const pulled = {
    ...own,
    table: staged,
    row: table.row,
    count,
    store: () => [{ sql: `INSERT OR REPLACE INTO "${table.table}" (${names}) SELECT ${names} FROM temp."${staged}"`, rows: [[]] }, drop],
    discard: () => [drop],
  }
  return { answer, pulled: pulled as unknown as Pulled<F> }
}

/** Runs `work`, then drops the temporary table, also after an error. */
export async function withPulled<T>(pulled: { discard(): Statement[] }, work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } finally {
    await transaction(pulled.discard())
  }
}
