import {
  type AnyRecord,
  type Exact,
  type Field,
  type Fields,
  integer,
  list,
  longInteger,
  type RecordType,
  record,
  text,
  type Values,
} from './fields'

/**
 * A server operation. Most actions and entity reads answer the same under the module's path and under that of
 * every screen that calls them; the other operations belong to the one screen in their `place`.
 */
export interface Operation<I extends Fields, O extends Fields> {
  readonly kind: 'Action' | 'ss' | 'DataAction' | 'ScreenDataSet'
  readonly name: string
  /** Flow and screen, joined by "/", of an operation that the server has only there. */
  readonly place: string
  /** Set where the operation belongs to another module than the app's own. */
  readonly module?: string
  readonly inputs: RecordType<I>
  readonly outputs: RecordType<O>
  /** Inputs that are the same in every call; the caller does not give them. */
  readonly fixed: Readonly<Record<string, string>>
  /** The fixed inputs are sent after the others, not before them. */
  readonly fixedLast?: boolean
  /** It starts or completes a sign-in. Leaving the calling screen cancels it. */
  readonly signsIn: boolean
  /** It signs in or out. On a phone, such calls are sent one after the other. */
  readonly changesSession?: boolean
  /** A long list that depends on the member. Other long lists are fetched without the session. */
  readonly needsSession?: boolean
  /** The token that each request carries. */
  readonly version: string
}

// biome-ignore lint/suspicious/noExplicitAny: stands for every operation
export type AnyOperation = Operation<any, any>

/** Names and kinds of all fields, nested ones included. */
function shape(type: AnyRecord): string {
  return type.all.map(([name, field]) => `${field.json ?? name}:${field.kind}${field.of ? `(${shape(field.of)})` : ''}`).join(',')
}

const DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'

/** A hash of the text, 22 characters long. */
function token(text: string): string {
  const state = [0x9e3779b9, 0x243f6a88, 0xb7e15162, 0x71374491]
  for (let at = 0; at < text.length; at++) {
    const lane = at & 3
    state[lane] = Math.imul((state[lane] as number) ^ text.charCodeAt(at), 0x5bd1e995)
    state[(lane + 1) & 3] = ((state[(lane + 1) & 3] as number) + ((state[lane] as number) >>> 13)) | 0
  }
  let out = ''
  for (let at = 0; at < 22; at++) {
    const lane = at & 3
    state[lane] = Math.imul((state[lane] as number) ^ ((state[(lane + 3) & 3] as number) >>> 15), 0x2c1b3c6d) + at
    out += DIGITS[((state[lane] as number) >>> 20) & 63]
  }
  return out
}

/** Where an operation is posted to. An action answers the same under the path of any screen, named as `Flow/Screen`. */
export function pathOf({ kind, name, place, module = 'RiROZAd2' }: Pick<AnyOperation, 'kind' | 'name' | 'place' | 'module'>, screen = '') {
  const under = place || screen
  return `/screenservices/${module}/${under && `${under}/`}${kind}${name}`
}

function declare<I extends Fields, O extends Fields>(
  kind: Operation<I, O>['kind'],
  name: string,
  place: string,
  inputs: I,
  outputs: O,
  fixed: Readonly<Record<string, string>> = {},
  module?: string,
): Operation<I, O> {
  const wire = { name, kind, place, module, inputs: record(inputs), outputs: record(outputs), fixed, signsIn: false }
  let version = ''
  return {
    ...wire,
    // It changes with the declaration, so the server can refuse an app that was built for another one. If the real server
    // has tokens of its own, look them up here by `pathOf(wire)`.
    get version() {
      version ||= token(`${pathOf(wire)} ${Object.keys(fixed)} ${shape(wire.inputs)} > ${shape(wire.outputs)}`)
      return version
    },
  }
}

/** An action of the application server, in the app's own module if none is given. */
export const operation = <I extends Fields, O extends Fields>(name: string, inputs: I, outputs: O, module?: string) =>
  declare('Action', name, '', inputs, outputs, {}, module)

/** An action that the server has only under this screen, whoever calls it. */
export const screenAction = <I extends Fields, O extends Fields>(place: string, name: string, inputs: I, outputs: O) =>
  declare('Action', name, place, inputs, outputs)

export const forMember = <O extends AnyOperation>(declared: O): O => ({ ...declared, needsSession: true })

export const withFixedLast = <O extends AnyOperation>(declared: O): O => ({ ...declared, fixedLast: true })

export const sessionChange = <O extends AnyOperation>(declared: O): O => ({ ...declared, changesSession: true })

export const signInStep = <O extends AnyOperation>(declared: O): O => sessionChange({ ...declared, signsIn: true })

/**
 * An action that the application server relays to the member service: it names a request document and a
 * function code, the same in every call.
 */
export const memberService = <I extends Fields, O extends Fields>(name: string, dtd: string, functionCode: string, inputs: I, outputs: O) =>
  declare('Action', name, '', inputs, outputs, { dtd, functionCode })

/** Reads or writes one row of a server's own table. */
export const entityAction = <I extends Fields, O extends Fields>(name: string, inputs: I, outputs: O) =>
  declare('ss', name, '', inputs, outputs)

/** Data that a screen fetches when it opens; `variables` are the fields of the screen that it sends along. */
export const dataAction = <O extends Fields, V extends Fields = Record<never, never>>(
  place: string,
  name: string,
  outputs: O,
  variables = {} as V,
) => declare('DataAction', name, place, variables, outputs)

/** Rows that a screen fetches when it opens, up to a number that it names. */
export const dataSet = <R extends Fields, V extends Fields = Record<never, never>>(
  place: string,
  name: string,
  row: RecordType<R>,
  variables = {} as V,
) => declare('ScreenDataSet', name, place, variables, { List: list(row), Count: longInteger() })

export type Inputs<O extends AnyOperation> = O extends Operation<infer I, infer _> ? Exact<Values<I>> : never
export type Outputs<O extends AnyOperation> = O extends Operation<infer _, infer R> ? Values<R> : never

/** The envelope of content-service replies. Code 101 is success; some replies carry it as text. */
export const contentReply = <R extends Fields, C extends number | string = number>(row: RecordType<R>, code = integer() as Field<C>) =>
  record({ ResponseCode: code, ResponseMessage: text(), ResponseData: list(row) })
