import { isCutOff } from '../device/bridge'
import type { Fields, RecordType } from '../model/fields'
import { fromJson, toJson } from '../model/json'
import type { AnyOperation, Inputs, Outputs } from '../model/operation'
import { type Exchange, exchange, type Outcome } from '../store/exchange'
import { type Filling, type Pulled, pull } from '../store/pull'
import { inOneStep } from '../store/sql'
import type { AnyTable } from '../store/table'
import { CommunicationError, MemberChanged, ServerError } from './errors'
import { heardOfUser, memberTurn, userId, whileLeaving } from './member'
import { settings } from './settings'

export interface CallOptions {
  /** Flow and screen that call, joined by "/"; empty for the module's own actions. */
  place?: string
  maxRecords?: number
}

export type Call = <O extends AnyOperation>(operation: O, inputs: Inputs<O>) => Promise<Outputs<O>>

function pathOf({ kind, name, place: own }: AnyOperation, place: string): string {
  const under = own || place
  return `${settings.server}/screenservices/RiROZAd2/${under && `${under}/`}${kind}${name}`
}

const FAILURES = {
  late: () => new CommunicationError('The server did not answer in time.'),
  unreachable: () => new CommunicationError('There is no connection to the server.'),
  unreadable: () => new ServerError('The server gave an answer that cannot be read.', 'Unreadable'),
}

/** Sends a call by one of two ways and judges the answer. */
async function ask<O extends AnyOperation, T extends { answer: Outcome }>(
  operation: O,
  inputs: Inputs<O>,
  { place = '', maxRecords }: CallOptions,
  send: (request: Exchange) => Promise<T>,
): Promise<T & { outputs: Outputs<O> }> {
  const turn = memberTurn()
  const member = userId()
  const given = { ...operation.fixed, ...toJson(operation.inputs, inputs) }
  const screenData = operation.kind === 'DataAction' || operation.kind === 'ScreenDataSet'
  const body = { version: operation.version, ...(screenData ? { inputs: {}, variables: given } : { inputs: given }), maxRecords }
  if (!PHONE_BUILD && isCutOff()) throw FAILURES.unreachable()
  const request = { url: pathOf(operation, place), body: JSON.stringify(body), timeout: settings.callTimeout }
  const sent = await (operation.session === 'ends' ? whileLeaving(() => send(request)) : send(request))
  const { answer } = sent
  if (member !== 0 && turn !== memberTurn()) throw new MemberChanged()
  if ('failure' in answer) throw FAILURES[answer.failure]()
  const lost = typeof answer.user === 'number' && (await heardOfUser(answer.user, turn, answer.error ? undefined : operation.session))
  if (lost) throw new MemberChanged()
  if (answer.error) throw new ServerError(answer.error.message ?? 'The server failed.', answer.error.name)
  return { ...sent, outputs: fromJson(operation.outputs, answer.outputs) as Outputs<O> }
}

/** Calls an operation of the application server. What the answer lacks has its type's default. */
export async function callServer<O extends AnyOperation>(operation: O, inputs: Inputs<O>, options: CallOptions = {}): Promise<Outputs<O>> {
  const { outputs } = await ask(operation, inputs, options, async request => ({ answer: await exchange(request) }))
  return outputs
}

type RowOf<O extends AnyOperation> = ListIn<Outputs<O>>
type ListIn<V> = V extends readonly (infer R)[] ? R : V extends object ? { [K in keyof V]: ListIn<V[K]> }[keyof V] : never

/**
 * Calls an operation that answers with a long list, and lays the rows ready to be stored in a table; the
 * page never holds them. `answer` is the rest.
 */
export async function pullRows<O extends AnyOperation, F extends Fields>(
  operation: O,
  inputs: Inputs<O>,
  table: AnyTable & { row: RecordType<F> },
  filling: Filling<F, { [K in keyof RowOf<O>]: never }> = {},
): Promise<Pulled<F> & { readonly answer: Outputs<O> }> {
  let came: Pulled<F> | undefined
  const fetchRows = async (request: Exchange) => {
    const { answer, pulled } = await pull(request, operation.outputs, table, filling as Filling<F, Fields>)
    came = pulled
    return { answer, pulled }
  }
  try {
    const { pulled, outputs } = await ask(operation, inputs, {}, fetchRows)
    return { ...pulled, answer: outputs }
  } catch (error) {
    if (came) await inOneStep(came.discard())
    throw error
  }
}
