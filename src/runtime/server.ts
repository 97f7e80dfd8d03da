import { isOnline, post } from '@/device/network'
import type { Fields, RecordType } from '@/model/fields'
import { fromJson, toJson } from '@/model/json'
import type { AnyOperation, Inputs, Outputs } from '@/model/operation'
import type { Exchange, Outcome } from '@/store/exchange'
import { type ColumnMapping, type Pulled, pull } from '@/store/pull'
import { transaction } from '@/store/sql'
import type { AnyTable } from '@/store/table'
import { Cancelled, CommunicationError, MemberChanged, ServerError } from './errors'
import { checkServerUser, memberVersion, userId } from './member'
import { settings } from './settings'

interface CallOptions {
  /** The calling flow and screen, joined by "/"; empty for the module's own actions. */
  place?: string
  maxRecords?: number
  /** How long to wait for the answer, in milliseconds, where `settings.callTimeout` is too long. */
  timeout?: number
  /** Cancels the call. */
  signal?: AbortSignal
  /** Receives the user id that a successful answer names. */
  onUser?: (id: number) => void
}

export type Call = <O extends AnyOperation>(operation: O, inputs: Inputs<O>, options?: CallOptions) => Promise<Outputs<O>>

function pathOf({ kind, name, place: own, module = 'RiROZAd2' }: AnyOperation, place: string): string {
  const under = own || place
  return `${settings.server}/screenservices/${module}/${under && `${under}/`}${kind}${name}`
}

const FAILURES = {
  late: () => new CommunicationError('The server did not answer in time.'),
  unreachable: () => new CommunicationError('There is no connection to the server.'),
  unreadable: () => new ServerError('The server gave an answer that cannot be read.', 'Unreadable', true),
}

/** Sends a call, from the page or from the database's worker, and turns a failure into an exception. */
async function sendCall<O extends AnyOperation, T extends { answer: Outcome }>(
  operation: O,
  inputs: Inputs<O>,
  { place = '', maxRecords, timeout = settings.callTimeout, signal, onUser }: CallOptions,
  send: (request: Exchange) => Promise<T>,
): Promise<T & { outputs: Outputs<O> }> {
  const version = memberVersion()
  const isMember = userId() !== 0
  const own = toJson(operation.inputs, inputs)
  const given = operation.fixedLast ? { ...own, ...operation.fixed } : { ...operation.fixed, ...own }
  const screenData = operation.kind === 'DataAction' || operation.kind === 'ScreenDataSet'
  const body = { version: operation.version, ...(screenData ? { inputs: {}, variables: given } : { inputs: given }), maxRecords }
  if (signal?.aborted) throw new Cancelled()

  const sent = await send({ url: pathOf(operation, place), body: JSON.stringify(body), timeout, changesSession: operation.changesSession })
  const { answer } = sent
  if (signal?.aborted) throw new Cancelled()
  if (isMember && version !== memberVersion()) throw new MemberChanged()
  if ('failure' in answer) throw FAILURES[answer.failure]()
  if (answer.user !== undefined) await checkServerUser(answer.user, version)
  if (answer.error) throw new ServerError(answer.error.message, answer.error.name, answer.error.hasFailed)
  onUser?.(answer.user ?? 0)
  return { ...sent, outputs: fromJson(operation.outputs, answer.outputs) as Outputs<O> }
}

/** Calls an operation of the application server. Outputs that the answer lacks get their defaults. */
export async function callServer<O extends AnyOperation>(operation: O, inputs: Inputs<O>, options: CallOptions = {}): Promise<Outputs<O>> {
  const { outputs } = await sendCall(operation, inputs, options, async request => ({ answer: await post(request, options.signal) }))
  return outputs
}

type RowOf<O extends AnyOperation> = ListIn<Outputs<O>>
type ListIn<V> = V extends readonly (infer R)[] ? R : V extends object ? { [K in keyof V]: ListIn<V[K]> }[keyof V] : never

/**
 * Calls an operation that returns a long list. The worker puts the rows into a temporary table, ready to be stored in
 * `table`, so the page never holds them. `answer` has the other outputs.
 */
export async function pullRows<O extends AnyOperation, F extends Fields>(
  operation: O,
  inputs: Inputs<O>,
  table: AnyTable & { row: RecordType<F> },
  mapping: ColumnMapping<F, { [K in keyof RowOf<O>]: never }> = {},
  options: Pick<CallOptions, 'timeout'> = {},
): Promise<Pulled<F> & { readonly answer: Outputs<O> }> {
  let staged: Pulled<F> | undefined
  const fetchRows = async (request: Exchange) => {
    // The worker cannot send the session's cookie on a phone. Without a network, the page's way fails at once.
    const isSentByPage = operation.needsSession || settings.nativePulls || !isOnline()
    const fetched = isSentByPage ? await post(request) : undefined
    const { answer, pulled } = await pull({ ...request, answer: fetched }, operation.outputs, table, mapping as ColumnMapping<F, Fields>)
    staged = pulled
    return { answer, pulled }
  }
  try {
    const { pulled, outputs } = await sendCall(operation, inputs, options, fetchRows)
    return { ...pulled, answer: outputs }
  } catch (error) {
    if (staged) await transaction(staged.discard())
    throw error
  }
}
