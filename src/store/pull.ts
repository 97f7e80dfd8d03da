import type { AnyRecord, Fields, RecordType, Values } from '../model/fields'
import { runningEngine } from './database'
import type { Statement } from './engine'
import type { Exchange, Outcome } from './exchange'
import { Column, type Columns, inOneStep, type Source } from './sql'
import type { PulledColumn } from './staging'
import type { AnyTable } from './table'
import { toColumn } from './values'

/** Rows that have come and are not stored yet: a table to read from, with the columns of the real one. */
export type Pulled<F extends Fields> = Columns<F> &
  Source & {
    readonly count: number
    /** Puts all of them into their table; to be run by `inOneStep`, alone or with other steps. */
    store(): Statement[]
    /** Lets go of them without storing. */
    discard(): Statement[]
  }

/** How a pulled row fills a table's row: columns take the field of the same name unless told otherwise. */
export interface Filling<F extends Fields, S extends Fields> {
  /** Column and the server's field that fills it; `null` leaves the column at its default. */
  from?: { readonly [K in keyof F]?: (keyof S & string) | null }
  /** Columns with the same value in every row. */
  set?: Partial<Values<F>>
}

function wayTo(outputs: AnyRecord): { way: string[]; row: AnyRecord } {
  for (const [name, field] of outputs.all) {
    const key = field.json ?? name
    if (field.kind === 'List') return { way: [key], row: field.of as AnyRecord }
    if (field.kind === 'Record') {
      const { way, row } = wayTo(field.of as AnyRecord)
      if (way.length > 0) return { way: [key, ...way], row }
    }
  }
  return { way: [], row: outputs }
}

export async function pull<F extends Fields>(
  request: Exchange,
  outputs: AnyRecord,
  table: AnyTable & { row: RecordType<F> },
  { from = {}, set = {} }: Filling<F, Fields>,
): Promise<{ answer: Outcome; pulled: Pulled<F> }> {
  const { way, row } = wayTo(outputs)
  const sources = new Map(row.all)
  const fresh = { ...table.row(), ...set } as Record<string, unknown>
  const columns = table.row.all.map(([name, target]): PulledColumn => {
    const given = name in set ? null : (from as Record<string, string | null>)[name]
    const source = given === null ? undefined : sources.get(given ?? name)
    const value = target.key === 'auto' && fresh[name] === 0 ? null : toColumn(target, fresh[name])
    return { name, target, ...(source && { source: { ...source, json: source.json ?? given ?? name } }), value }
  })
  const engine = await runningEngine()
  const { answer, staged, count } = await engine.pull({ ...request, table: table.table, list: way, columns })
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

/** Works with pulled rows and lets go of them, also where it fails. */
export async function withPulled<T>(pulled: { discard(): Statement[] }, work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } finally {
    await inOneStep(pulled.discard())
  }
}
