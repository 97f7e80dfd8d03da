import { type AnyRecord, type Field, type Kind, NULL_DATE, NULL_DATE_TIME } from '@/model/fields'
import type { Value } from './engine'

const ZERO_TIME = ' 00:00:00'

/** The value that NULL is read as. It is the type's default, not the record's. */
const NULL_VALUES: { readonly [K in Kind]?: unknown } = {
  Text: '',
  Email: '',
  Integer: 0,
  LongInteger: 0,
  Decimal: 0,
  Boolean: false,
  Date: NULL_DATE,
  DateTime: NULL_DATE_TIME,
  BinaryData: new Uint8Array(),
}

/** A field's value as its column holds it. */
export function toColumn(field: Field, value: unknown): Value {
  if (field.reference && (value === 0 || value === '')) return null
  if (field.kind === 'Boolean') return value ? 1 : 0
  if (field.kind === 'Date') return value + ZERO_TIME
  if (typeof value === 'number' && field.kind !== 'Decimal' && !Number.isSafeInteger(value)) {
    throw new RangeError(`${value} is no exact whole number`)
  }
  return value as Value
}

export function fromColumn(field: Field, value: Value | undefined): unknown {
  if (value === null || value === undefined) return NULL_VALUES[field.kind]
  if (field.kind === 'Boolean') return value === 1
  if (field.kind === 'Date') return String(value).slice(0, 10)
  if (field.kind === 'Text' || field.kind === 'Email') return String(value)
  return value
}

/** One record from consecutive columns, the first of them at `from`. */
export function rowToRecord(type: AnyRecord, row: readonly Value[], from = 0): Record<string, unknown> {
  const out: Record<string, unknown> = {}
  let at = from
  for (const [name, field] of type.all) out[name] = fromColumn(field, row[at++])
  return out
}
