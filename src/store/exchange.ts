import { parseJson } from '@/model/json'

/** One request to the application server. The page sends it; for long lists, the database's worker does. */
export interface Exchange {
  readonly url: string
  readonly body: string
  readonly timeout: number
  /** It signs in or out, so its answer may bring another cookie. */
  readonly changesSession?: boolean
}

export interface Answer {
  outputs?: object
  user?: number
  /** `hasFailed`: the server did not refuse, but failed, and may have done a part of what was asked. */
  error?: { name: string; message: string; hasFailed: boolean }
}

/** The server's answer, or why there is none. It is plain data, so a worker can post it. */
export type Outcome = Answer | { failure: 'late' | 'unreachable' | 'unreadable' }

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null && !Array.isArray(value)

/** A hotspot or a carrier may answer in the server's place, also with status 200 and JSON. Only the server's own form counts. */
export function readAnswer(status: number, json: unknown): Outcome {
  if (!isObject(json)) return { failure: 'unreadable' }
  const { outputs, error } = json
  const user = typeof json.user === 'number' ? json.user : undefined
  if (isObject(error) && typeof error.name === 'string') {
    return { user, error: { name: error.name, message: String(error.message || 'The server failed.'), hasFailed: status >= 500 } }
  }
  return status < 300 && isObject(outputs) ? { user, outputs } : { failure: 'unreadable' }
}

export async function exchange({ url, body, timeout }: Exchange, credentials: RequestCredentials, cancel?: AbortSignal): Promise<Outcome> {
  const abort = new AbortController()
  const stop = () => abort.abort()
  const timer = setTimeout(stop, timeout)
  cancel?.addEventListener('abort', stop)
  try {
    const headers = { 'content-type': 'application/json' }
    const response = await fetch(url, { method: 'POST', headers, body, credentials, signal: abort.signal })
    return readAnswer(response.status, parseJson(await response.text()))
  } catch {
    return { failure: abort.signal.aborted ? 'late' : 'unreachable' }
  } finally {
    clearTimeout(timer)
    cancel?.removeEventListener('abort', stop)
  }
}
