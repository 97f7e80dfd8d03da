import type { AnyRecord, Field, Fields, ValueOf } from '@/model/fields'
import { run } from './database'
import type { Statement, Value } from './engine'
import { fromColumn, rowToRecord, toColumn } from './values'

/** A column, as a value to use in SQL. */
export class Column<T = unknown> {
  readonly text: string
  constructor(
    readonly table: string,
    readonly name: string,
    readonly field: Field<T>,
  ) {
    this.text = `"${table}"."${name}"`
  }
}

export type Columns<F extends Fields> = { readonly [K in keyof F]: Column<ValueOf<F[K]>> }

/** What SQL texts need to know about a table. */
export interface Source {
  readonly table: string
  readonly row: AnyRecord
}

export class Sql {
  constructor(
    readonly text: string,
    readonly args: readonly Value[],
  ) {}
}

type Part = Sql | Column | Source | Value | boolean | readonly (number | string)[]

/**
 * SQL in which tables and columns are named by their declarations and every other value is bound, a list as
 * `(?, ?, ...)`.
 */
export function sql(texts: TemplateStringsArray, ...parts: Part[]): Sql {
  let text = texts[0] as string
  const args: Value[] = []
  parts.forEach((part, at) => {
    if (part instanceof Sql) {
      text += part.text
      args.push(...part.args)
    } else if (part instanceof Column) {
      text += part.text
    } else if (Array.isArray(part)) {
      text += `(${part.map(() => '?').join(', ')})`
      args.push(...part)
    } else if (part !== null && typeof part === 'object' && 'table' in part) {
      text += `"${part.table}"`
    } else {
      text += '?'
      args.push(typeof part === 'boolean' ? Number(part) : (part as Value))
    }
    text += texts[at + 1]
  })
  return new Sql(text, args)
}

/** Compares a column with a value as its table stores it: "none" in a reference is NULL there. */
export function same<T>(column: Column<T>, value: T): Sql {
  return new Sql(`${column.text} IS ?`, [toColumn(column.field, value)])
}

/**
 * Whether a text contains what is searched for, in any letter case. SQLite knows the case of A to Z only, so any other
 * letter is searched for in both forms. `signs` are the characters that stand for others, as GLOB writes them.
 */
export function contains(text: Sql, searched: string, signs: Readonly<Record<string, string>> = {}): Sql {
  const pattern = [...searched.toLowerCase()].map(
    character => signs[character] ?? (/[^ -~]|[*?[]/.test(character) ? `[${character}${character.toUpperCase()}]` : character),
  )
  return sql`LOWER(${text}) GLOB ${`*${pattern.join('')}*`}`
}

/** Joins conditions with AND; those that do not apply are left out. */
export function all(...conditions: (Sql | false | undefined)[]): Sql {
  const applied = conditions.filter(condition => condition instanceof Sql)
  if (applied.length === 0) return new Sql('1', [])
  return new Sql(
    applied.map(({ text }) => `(${text})`).join(' AND '),
    applied.flatMap(({ args }) => args),
  )
}

/** A computed column: the field says how to read it. */
class Computed<T> {
  constructor(
    readonly field: Field<T>,
    readonly value: Sql,
  ) {}
}
export const computed = <T>(field: Field<T>, value: Sql) => new Computed(field, value)

type Shape = { readonly [name: string]: Source | Column | Computed<unknown> }
type Found<S extends Shape> = {
  readonly [K in keyof S]: S[K] extends Column<infer T>
    ? T
    : S[K] extends Computed<infer T>
      ? T
      : S[K] extends Source
        ? ReturnType<S[K]['row']>
        : never
}

/**
 * Reads rows of whole tables, single columns and computed values:
 * `select({ LocalCoupons, Title: LocalCoupons.TITLE }, sql\`FROM ${LocalCoupons} WHERE ...\`)`.
 * A table that a left join found nothing in gives a row of defaults.
 */
export async function select<S extends Shape>(shape: S, from: Sql, limit = 0): Promise<Found<S>[]> {
  const wanted = Object.entries(shape)
  const args: Value[] = []
  const columns = wanted.flatMap(([, part]) => {
    if (part instanceof Column) return part.text
    if (part instanceof Computed) {
      args.push(...part.value.args)
      return `(${part.value.text})`
    }
    return part.row.all.map(([name]) => `"${part.table}"."${name}"`)
  })
  const text = `SELECT ${columns.join(', ')} ${from.text}${limit > 0 ? ` LIMIT ${Math.trunc(limit)}` : ''}`
  const [result] = await run([{ sql: text, rows: [[...args, ...from.args]] }])
  return (result?.rows ?? []).map(row => {
    const out: Record<string, unknown> = {}
    let at = 0
    for (const [name, part] of wanted) {
      if ('field' in part) out[name] = fromColumn(part.field, row[at++])
      else {
        out[name] = rowToRecord(part.row, row, at)
        at += part.row.all.length
      }
    }
    return out as Found<S>
  })
}

export async function count(from: Sql): Promise<number> {
  const [result] = await run([{ sql: `SELECT COUNT(1) ${from.text}`, rows: [from.args] }])
  return Number(result?.rows[0]?.[0] ?? 0)
}

/** Runs the steps in one transaction: `await transaction(LocalPerks.steps.DeleteAll(), sql\`DELETE ...\`)`. */
export async function transaction(...steps: (Statement | Sql | readonly Statement[])[]): Promise<void> {
  await run(steps.flat().map(step => (step instanceof Sql ? { sql: step.text, rows: [step.args] } : step)))
}
