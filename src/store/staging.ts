import type { Database } from '@sqlite.org/sqlite-wasm'
import type { Field } from '@/model/fields'
import { fieldFromJson } from '@/model/json'
import type { Value } from './engine'
import { type Answer, type Exchange, exchange, type Outcome } from './exchange'
import { toColumn } from './values'

/**
 * Fetches long lists in the database's worker and inserts them into a temporary table in batches, so neither the page
 * nor other queries are blocked.
 */

export interface PulledColumn {
  readonly name: string
  readonly target: Field
  /** Field of the server's row that fills the column; without one it holds `value`. */
  readonly source?: Field & { json: string }
  readonly value: Value
}

export interface PullRequest extends Exchange {
  /** The answer, if the page has fetched it already. Otherwise the worker sends the request, without the session's cookie. */
  readonly answer?: Outcome
  readonly table: string
  /** The keys that lead to the list in the answer's outputs. */
  readonly list: readonly string[]
  readonly columns: readonly PulledColumn[]
}

export type PullOutcome = { answer: Outcome; staged: string; count: number }

const BATCH_SIZE = 250
let lastStaged = 0

function converted(value: unknown, { kind }: Field): unknown {
  if (kind === 'Text' || kind === 'Email') return typeof value === 'string' ? value : String(value)
  if (kind === 'Integer' || kind === 'LongInteger') return Math.trunc(Number(value)) || 0
  if (kind === 'Decimal') return Number(value) || 0
  return value
}

function bound(json: Record<string, unknown>, { source, target, value }: PulledColumn): Value {
  if (!source) return value
  const found = converted(fieldFromJson(source, json[source.json], source.json), target)
  return target.key === 'auto' && found === 0 ? null : toColumn(target, found)
}

/** Removes the list from the answer and returns it. */
function takeList(answer: Answer, path: readonly string[]): Record<string, unknown>[] {
  let holder = answer.outputs as Record<string, unknown> | undefined
  for (const step of path.slice(0, -1)) holder = holder?.[step] as Record<string, unknown> | undefined
  const last = path.at(-1) as string
  const list = holder?.[last]
  if (holder) delete holder[last]
  return Array.isArray(list) ? list : []
}

/** Runs in the worker. */
export async function pullInto(db: Database, request: PullRequest): Promise<PullOutcome> {
  // Without the cookie the server names no user, and that must not sign the member out.
  const answer: Outcome = request.answer ?? { ...(await exchange(request, 'omit')), user: undefined }
  if ('failure' in answer || answer.error) return { answer, staged: '', count: 0 }
  const rows = takeList(answer, request.list)
  lastStaged += 1
  const staged = `staged_${lastStaged}`
  // Select the columns by name. In a table that got columns added later, their order differs.
  db.exec(
    `CREATE TEMP TABLE "${staged}" AS SELECT ${request.columns.map(({ name }) => `"${name}"`).join(', ')} FROM "${request.table}" WHERE 0`,
  )
  const insert = `INSERT INTO "${staged}" VALUES (${request.columns.map(() => '?').join(', ')})`
  try {
    for (let at = 0; at < rows.length; at += BATCH_SIZE) {
      const statement = db.prepare(insert)
      try {
        for (const row of rows.slice(at, at + BATCH_SIZE)) statement.bind(request.columns.map(column => bound(row, column))).stepReset()
      } finally {
        statement.finalize()
      }
      // Let other statements run between the batches.
      await new Promise(resolve => setTimeout(resolve, 0))
    }
  } catch (error) {
    db.exec(`DROP TABLE "${staged}"`)
    throw error
  }
  return { answer, staged, count: rows.length }
}
