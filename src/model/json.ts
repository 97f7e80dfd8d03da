import { type AnyRecord, type Field, type Fields, NULL_DATE, NULL_DATE_TIME, type RecordType, type Values } from './fields'

const DATE = /^\d{4}-\d\d-\d\d$/
const DATE_TIME = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/

export function bytesToBase64(bytes: Uint8Array): string {
  let binary = ''
  for (let at = 0; at < bytes.length; at += 0x8000) binary += String.fromCharCode(...bytes.subarray(at, at + 0x8000))
  return btoa(binary)
}

export function base64ToBytes(text: string): Uint8Array {
  const native = (Uint8Array as { fromBase64?: (text: string) => Uint8Array }).fromBase64
  if (native) return native.call(Uint8Array, text)
  const binary = atob(text)
  const bytes = new Uint8Array(binary.length)
  for (let at = 0; at < binary.length; at++) bytes[at] = binary.charCodeAt(at)
  return bytes
}

/** A record as JSON data: every field under its JSON name. */
export function toJson(type: AnyRecord, value: object): Record<string, unknown> {
  const out: Record<string, unknown> = {}
  for (const [name, field] of type.all) out[field.json ?? name] = fieldToJson(field, (value as Record<string, unknown>)[name])
  return out
}

function fieldToJson(field: Field, value: unknown): unknown {
  if (field.kind === 'Record') return toJson(field.of as AnyRecord, value as object)
  if (field.kind === 'List') return (value as object[]).map(element => toJson(field.of as AnyRecord, element))
  if (field.kind === 'BinaryData') return bytesToBase64(value as Uint8Array)
  return value
}

/** A record from parsed JSON. Fields that are missing or of another type get their defaults. */
export function fromJson<F extends Fields>(type: RecordType<F>, json: unknown): Values<F> {
  const given = (json ?? {}) as Record<string, unknown>
  const out: Record<string, unknown> = {}
  for (const [name, field] of type.all) out[name] = fieldFromJson(field, given[field.json ?? name], name)
  return out as Values<F>
}

export function fieldFromJson(field: Field, json: unknown, name: string): unknown {
  switch (field.kind) {
    case 'Record':
      return fromJson(field.of as AnyRecord, json)
    case 'List':
      return Array.isArray(json) ? json.map(element => fromJson(field.of as AnyRecord, element)) : field.initial
    case 'BinaryData':
      return typeof json === 'string' ? readBytes(json) : field.initial
    case 'Integer':
    case 'LongInteger':
      if (typeof json !== 'number') return field.initial
      if (!Number.isSafeInteger(json)) throw new RangeError(`${name} holds ${json}, which is no exact whole number`)
      return json
    case 'Decimal':
      return typeof json === 'number' ? json : field.initial
    case 'Boolean':
      return typeof json === 'boolean' ? json : field.initial
    case 'Date':
      return typeof json === 'string' && DATE.test(json) ? json : NULL_DATE
    case 'DateTime':
      return typeof json === 'string' && DATE_TIME.test(json) ? json : NULL_DATE_TIME
    default:
      return typeof json === 'string' ? json : field.initial
  }
}

/** Returns no bytes for damaged base64, so one bad picture does not fail a whole list. */
function readBytes(text: string): Uint8Array {
  try {
    return base64ToBytes(text)
  } catch {
    return new Uint8Array()
  }
}

/** Parsed JSON, or `undefined` if the text is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** A record from JSON text. Invalid JSON gives the defaults, which callers treat as a refusal. */
export const parseRecord = <F extends Fields>(type: RecordType<F>, text: string): Values<F> => fromJson(type, parseJson(text))

/** Reads the list under `name` in a JSON text. The member service writes one element as an object and several as an array. */
export function parseOneOrMany<F extends Fields>(type: RecordType<F>, text: string, name: string): readonly Values<F>[] {
  return oneOrMany(type, (parseJson(text) as Record<string, unknown> | null | undefined)?.[name])
}

/** The same for JSON that is parsed already. */
export function oneOrMany<F extends Fields>(type: RecordType<F>, found: unknown): readonly Values<F>[] {
  if (Array.isArray(found)) return found.map(element => fromJson(type, element))
  return found && typeof found === 'object' ? [fromJson(type, found)] : []
}
