import { fromJson, toJson } from '../model/json'
import type { AnyOperation, Inputs, Outputs } from '../model/operation'
import { CommunicationError, MemberChanged, ServerError } from './errors'
import { heardOfUser, memberTurn, userId } from './member'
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

interface Answer {
  outputs?: unknown
  user?: unknown
  error?: { name?: string; message?: string }
}

async function post(path: string, body: unknown): Promise<Answer> {
  let response: Response
  let text: string
  try {
    const request = {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      credentials: 'include',
    } as const
    response = await fetch(path, { ...request, signal: AbortSignal.timeout(settings.callTimeout) })
    text = await response.text()
  } catch (error) {
    const late = error instanceof DOMException && error.name === 'TimeoutError'
    throw new CommunicationError(late ? 'The server did not answer in time.' : 'There is no connection to the server.', { cause: error })
  }
  try {
    const answer: Answer = JSON.parse(text)
    return response.ok ? answer : { ...answer, error: answer.error ?? {} }
  } catch {
    throw new ServerError(`The server gave an answer that cannot be read (${response.status}).`, 'Unreadable')
  }
}

/** Calls an operation of the application server. What the answer lacks has its type's default. */
export async function callServer<O extends AnyOperation>(operation: O, inputs: Inputs<O>, options: CallOptions = {}): Promise<Outputs<O>> {
  const turn = memberTurn()
  const member = userId()
  const sent = { ...operation.fixed, ...toJson(operation.inputs, inputs) }
  const screenData = operation.kind === 'DataAction' || operation.kind === 'ScreenDataSet'
  const answer = await post(pathOf(operation, options.place ?? ''), {
    version: operation.version,
    ...(screenData ? { inputs: {}, variables: sent } : { inputs: sent }),
    ...(options.maxRecords === undefined ? {} : { maxRecords: options.maxRecords }),
  })
  if (member !== 0 && turn !== memberTurn()) throw new MemberChanged()
  const lost = typeof answer.user === 'number' && (await heardOfUser(answer.user, turn, operation.endsSession))
  if (lost) throw new MemberChanged()
  if (answer.error) throw new ServerError(answer.error.message ?? 'The server failed.', answer.error.name)
  return fromJson(operation.outputs, answer.outputs) as Outputs<O>
}
