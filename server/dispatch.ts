import type { AnyRecord } from '../src/model/fields'
import { fromJson, toJson } from '../src/model/json'
import type { AnyOperation, Inputs, Outputs } from '../src/model/operation'
import type { Session, World } from './world'

/** Who asks, and for a data set how many rows at most. */
export interface Visit {
  readonly world: World
  readonly session: Session
  readonly maxRecords: number
}

export interface Answer {
  readonly operation: AnyOperation
  readonly give: (inputs: never, visit: Visit) => unknown
}

/** Ties an operation's declaration to what the server does. Outputs that it leaves out get their defaults. */
export const answer = <O extends AnyOperation>(
  operation: O,
  give: (inputs: Inputs<O>, visit: Visit) => Partial<Outputs<O>> | undefined,
): Answer => ({
  operation,
  give,
})

/** Ends the call with an error that the app gets by name. */
export class Refusal extends Error {
  constructor(
    override readonly name: string,
    message: string,
    readonly status: 400 | 401 | 403 | 404 | 409 | 500 = 400,
  ) {
    super(message)
  }
}

/** Actions answer under every path that ends in their name; the data of a screen only under its own. */
export function findAnswer(answers: readonly Answer[]): (path: string) => Answer {
  const known = new Map(
    answers.map(found => [`${found.operation.place && `${found.operation.place}/`}${found.operation.kind}${found.operation.name}`, found]),
  )
  return path => {
    const last = path.slice(path.lastIndexOf('/') + 1)
    const found = known.get(path) ?? known.get(last)
    if (!found) throw new Refusal('UnknownOperation', `The server has no operation at "${path}".`, 404)
    return found
  }
}

function checkNames(type: AnyRecord, given: object, fixed: object, where: string): void {
  const names = new Set([...type.all.map(([name, field]) => field.json ?? name), ...Object.keys(fixed)])
  const unknown = Object.keys(given).find(name => !names.has(name))
  if (unknown !== undefined) throw new Refusal('UnknownInput', `${where} has no input "${unknown}".`)
}

export interface Body {
  version?: unknown
  inputs?: object
  variables?: object
  maxRecords?: number
}

export function answerCall({ operation, give }: Answer, body: Body, world: World, session: Session): object {
  if (body.version !== operation.version) {
    throw new Refusal('WrongVersion', 'This app and the server do not fit together. Please update the app.', 409)
  }
  const given = body.variables ?? body.inputs ?? {}
  checkNames(operation.inputs, given, operation.fixed, operation.name)
  const wrong = Object.entries(operation.fixed).find(([name, value]) => (given as Record<string, unknown>)[name] !== value)
  if (wrong) throw new Refusal('WrongRequest', `${operation.name} is asked for with "${wrong[0]}" "${wrong[1]}".`)
  const outputs = give(fromJson(operation.inputs, given) as never, { world, session, maxRecords: body.maxRecords ?? 0 })
  return toJson(operation.outputs, operation.outputs(outputs as object))
}

/** What may be shown of a request's inputs: secrets are blanked. */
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
