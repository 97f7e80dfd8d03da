/**
 * Fields and records: the declarations from which types, defaults, JSON, tables and addresses follow.
 *
 * A record is an immutable value. `PopupRec()` is a fresh one, `PopupRec({ Hidden: false })` one with
 * some fields given, and `{ ...popup, Hidden: true }` another one made from it.
 */

export type Kind =
  | 'Text'
  | 'Email'
  | 'PhoneNumber'
  | 'Integer'
  | 'LongInteger'
  | 'Decimal'
  | 'Boolean'
  | 'Date'
  | 'DateTime'
  | 'BinaryData'
  | 'Record'
  | 'List'

export interface Field<T = unknown> {
  readonly kind: Kind
  /** The default value. */
  readonly initial: T
  /** The key in JSON text, where it is not the field's name. */
  readonly json?: string
  /** The maximum length of a text, or the total digits of a decimal. */
  readonly length?: number
  /** Digits behind the point. */
  readonly decimals?: number
  /** The record type of a record, or of a list's elements. */
  readonly of?: AnyRecord
  /** In a table: the primary key. An `auto` key is numbered by the database when the record holds 0. */
  readonly key?: 'given' | 'auto'
  /** In a table: the id of a row elsewhere; "none" is stored as NULL. */
  readonly reference?: boolean
  /** Encrypted in a table, blanked in the request log, and never read from a link's address. */
  readonly secret?: boolean
  /** The server requires a value. The app does not check it. */
  readonly mandatory?: boolean
}

export interface KeyField<T> extends Field<T> {
  readonly key: 'given' | 'auto'
}

export type Fields = { readonly [name: string]: Field | AnyRecord }

/** The value of a field; a record type used as a field holds one record. */
export type ValueOf<F> = F extends () => infer V ? V : F extends Field<infer T> ? T : never
export type Values<F extends Fields> = { readonly [K in keyof F]: ValueOf<F[K]> }

/** Makes a type without fields refuse all fields. A plain empty object type would accept any. */
export type Exact<V> = [keyof V] extends [never] ? Record<string, never> : V

export interface RecordType<F extends Fields, V = Values<F>> {
  (given?: Partial<Values<F>>): V
  readonly fields: F
  /** The fields in order, with nested record types turned into fields. */
  readonly all: readonly (readonly [name: string, field: Field])[]
}

// biome-ignore lint/suspicious/noExplicitAny: stands for every record type
export type AnyRecord = RecordType<any>
export type Rec<R extends AnyRecord> = ReturnType<R>

export const NULL_DATE = '1900-01-01'
export const NULL_DATE_TIME = '1900-01-01 00:00:00'

type Options = Pick<Field, 'json' | 'length' | 'decimals' | 'secret'>

export const text = (initial = '', options?: Options): Field<string> => ({ kind: 'Text', initial, ...options })
/** A text that is never read from a link, never logged, and encrypted in a table. */
export const secret = () => text('', { secret: true })
export const email = (options?: Options): Field<string> => ({ kind: 'Email', initial: '', ...options })
export const phoneNumber = (): Field<string> => ({ kind: 'PhoneNumber', initial: '' })
export const integer = (initial = 0): Field<number> => ({ kind: 'Integer', initial })
export const longInteger = (initial = 0): Field<number> => ({ kind: 'LongInteger', initial })
export const decimal = (length = 15, decimals = 5): Field<number> => ({ kind: 'Decimal', initial: 0, length, decimals })
export const boolean = (initial = false): Field<boolean> => ({ kind: 'Boolean', initial })
/** `2026-12-26` */
export const date = (): Field<string> => ({ kind: 'Date', initial: NULL_DATE })
/** `2026-12-26 08:19:00`, wall clock */
export const dateTime = (): Field<string> => ({ kind: 'DateTime', initial: NULL_DATE_TIME })
export const binaryData = (): Field<Uint8Array> => ({ kind: 'BinaryData', initial: new Uint8Array() })
export const list = <F extends Fields, V extends Values<F>>(of: RecordType<F, V>): Field<readonly V[]> => ({
  kind: 'List',
  initial: [],
  of,
})

/** A table's key, always given by the writer. */
export const key = <T>(field: Field<T>): KeyField<T> => ({ ...field, key: 'given' })
/** A table's key, numbered by the database where the record holds 0. */
export const autoKey = <T>(field: Field<T>): KeyField<T> => ({ ...field, key: 'auto' })
export const reference = <F extends Field>(field: F): F => ({ ...field, reference: true })
export const mandatory = <F extends Field>(field: F): F => ({ ...field, mandatory: true })

/** Gives a field another key in JSON text. */
export const json = <T>(key: string, field: Field<T>): Field<T> => ({ ...field, json: key })
/** A record type as a field, for where the field needs options. */
export const nested = <F extends Fields>(of: RecordType<F>) => full(of) as Field<Values<F>>

function full(field: Field | AnyRecord): Field {
  return typeof field === 'function' ? { kind: 'Record', initial: field(), of: field } : field
}

export function record<F extends Fields>(fields: F): RecordType<F> {
  const all = Object.entries(fields).map(([name, field]) => [name, full(field)] as const)
  const fresh = Object.freeze(Object.fromEntries(all.map(([name, field]) => [name, field.initial]))) as Values<F>
  return Object.assign((given?: Partial<Values<F>>) => (given ? { ...fresh, ...given } : fresh), { fields, all })
}
