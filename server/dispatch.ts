import type { AnyRecord } from '@/model/fields'
import { fromJson, toJson } from '@/model/json'
import type { AnyOperation, Inputs, Outputs } from '@/model/operation'
import { Refusal } from './refusal'
import type { Session } from './session'
import type { World } from './world'

/** What an answer knows about its call, beside the inputs. */
export interface CallContext {
  readonly world: World
  /** Replaced when a sign-in starts or the member changes. */
  session: Session
  /** Flow and screen that sent the call, joined by "/"; empty for the module's own path. */
  readonly place: string
  /** The row limit of a data set. */
  readonly maxRecords: number
  /** A hash of the path and the body. Equal requests have the same. */
  readonly request: string
  /** How long a tester wants this call to take, in milliseconds. */
  delay?: number
}

/** Waits as long as a tester wants, once. Some answers call it between using up a proof and making the change, as a slow service would. */
export async function takeTime(context: CallContext): Promise<void> {
  const { delay } = context
  context.delay = undefined
  if (delay) await new Promise(resolve => setTimeout(resolve, delay))
}

export interface Answer {
  readonly operation: AnyOperation
  readonly handle: (inputs: never, context: CallContext) => unknown
}

/** Says how the server answers an operation. Outputs that the handler leaves out get their defaults. */
export const answer = <O extends AnyOperation>(
  operation: O,
  handle: (inputs: Inputs<O>, context: CallContext) => Partial<Outputs<O>> | Promise<Partial<Outputs<O>>> | undefined,
): Answer => ({ operation, handle })

/** The outputs of a data set: as many rows as the call allows, and the number of all rows. */
export const firstRows = <T>(rows: readonly T[], { maxRecords }: CallContext) => ({
  List: rows.slice(0, maxRecords || undefined),
  Count: rows.length,
})

/** Most actions are found by their name under any path. What belongs to one screen is found only there. */
export function answerFinder(answers: readonly Answer[]): (path: string) => Answer {
  const known = new Map<string, Answer>()
  for (const found of answers) {
    const { module, kind, name } = found.operation
    const place = module ?? found.operation.place
    const path = `${place && `${place}/`}${kind}${name}`
    if (known.has(path)) throw new Error(`The operation ${path} is answered twice.`)
    known.set(path, found)
  }
  return path => {
    const found = known.get(path) ?? known.get(path.slice(path.lastIndexOf('/') + 1))
    if (!found) throw new Refusal('UnknownOperation', `The server has no operation at "${path}".`, 404)
    return found
  }
}

export interface RequestBody {
  version?: unknown
  inputs?: object
  variables?: object
  maxRecords?: unknown
}

/** The row limit that a request names; 0 is none. */
export function rowLimit({ maxRecords = 0 }: RequestBody): number {
  if (typeof maxRecords !== 'number' || !Number.isSafeInteger(maxRecords) || maxRecords < 0)
    throw new Refusal('WrongInput', 'The row limit must be a whole number.')
  return maxRecords
}

function readInputs({ name: operation, inputs, fixed }: AnyOperation, given: Record<string, unknown>): object {
  const names = new Set([...inputs.all.map(([name, field]) => field.json ?? name), ...Object.keys(fixed)])
  const unknown = Object.keys(given).find(name => !names.has(name))
  if (unknown !== undefined) throw new Refusal('UnknownInput', `${operation} has no input "${unknown}".`)
  const wrong = Object.entries(fixed).find(([name, value]) => given[name] !== value)
  if (wrong) throw new Refusal('WrongRequest', `${operation} is asked for with "${wrong[0]}" "${wrong[1]}".`)
  try {
    return fromJson(inputs, given)
  } catch (error) {
    throw error instanceof RangeError ? new Refusal('WrongInput', `${error.message}.`) : error
  }
}

export async function answerCall({ operation, handle }: Answer, body: RequestBody, context: CallContext): Promise<object> {
  if (body.version !== operation.version) {
    throw new Refusal('WrongVersion', 'This app and the server do not fit together. Please update the app.', 409)
  }
  const outputs = await handle(readInputs(operation, { ...(body.variables ?? body.inputs) }) as never, context)
  return toJson(operation.outputs, operation.outputs(outputs as object))
}

/** A copy of a request's inputs with the secret fields blanked. */
export function withoutSecrets(type: AnyRecord, given: object): object {
  const shown: Record<string, unknown> = { ...given }
  for (const [name, { json: key = name, secret, of }] of type.all) {
    const value = shown[key]
    if (secret && key in shown) shown[key] = '***'
    else if (of && value)
      shown[key] = Array.isArray(value) ? value.map(row => withoutSecrets(of, row)) : withoutSecrets(of, value as object)
  }
  return shown
}
