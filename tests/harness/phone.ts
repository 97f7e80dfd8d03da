import { createServer } from '@server/app'
import type { Message } from '@server/outbox'
import { PASSWORD } from '@server/sample/accounts'
import { onTestFinished } from 'vitest'
import { UpdateLocalUserCardStorage } from '@/core/cards'
import { takeDeviceSession } from '@/core/device'
import type { SignedIn } from '@/core/member'
import { noteServerTime } from '@/core/time'
import { DoLogin } from '@/model/operations/member'
import { now } from '@/runtime/clock'
import { setUserId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { signIn } from '@/session/signIn'
import { memoryEngine } from '@/store/engine'
import { openStore } from '@/store/table'
import { tables } from '@/store/tables'
import { sampleMember } from './accounts'
import { deferred, operationOf } from './calls'

/** A phone without a browser: the real database in memory, and the local server in the test's own process. */

interface HeldCall {
  /** Resolves when the app has sent the call. */
  readonly sent: Promise<void>
  release(): void
}

export interface LocalServer {
  /** Asks one of the testers' addresses: `local('clock', { seconds: 60 })`. */
  local<T>(path: string, body?: object): Promise<T>
  /** The inputs of each call of an operation that has reached the server. */
  calls<T = Record<string, unknown>>(operation: string): Promise<T[]>
  outbox(): Promise<Message[]>
  /** The mails in the outbox, oldest first. */
  mails(): Promise<Message[]>
  /** The code in the last text message that has one. */
  latestCode(): Promise<string>
  /** Keeps the next call of an operation from the server until it is released. */
  hold(operation: string): HeldCall
  /** The next call of an operation does not reach the server. */
  loseRequest(operation: string): void
  /** The server handles the next call of an operation, but its answer does not arrive. */
  loseAnswer(operation: string): void
  /** The server answers the next call of an operation with the error "Closed." */
  failCall(operation: string): Promise<unknown>
  /** The server handles the next call of an operation, but this answer arrives, or else an error. */
  failAfterwards(operation: string, answer?: Response): void
  /** The next call of an operation is sent again while the server works on it, and the app gets the second answer. */
  repeatCall(operation: string): Promise<unknown>
  /** While true, no call reaches the server. */
  offline: boolean
  /** While true, the phone has no room for anything that is written. */
  isFull: boolean
}

type Interceptor = (send: () => Promise<Response>) => Promise<Response>

let running = 0
let held = 0

/** Counts the work as running, so that `settled()` waits for it. */
export async function tracked<T>(work: Promise<T>): Promise<T> {
  running += 1
  try {
    return await work
  } finally {
    running -= 1
  }
}

/** No call or statement is running, apart from held calls. */
export const isIdle = () => running <= held

// The simulated page hides cookies from scripts, as a browser does, but the server runs in it too.
if (globalThis.document) {
  globalThis.Response = class extends Response {
    constructor(body?: BodyInit | null, init?: ResponseInit) {
      super(body, init)
      const cookie = new Headers(init?.headers).get('set-cookie')
      if (cookie) this.headers.set('set-cookie', cookie)
    }
  }
}

/** A new phone with an empty database, and a new server with its sample data. */
export async function newPhone(): Promise<LocalServer> {
  const engine = await memoryEngine()
  const pulls = new Set<string>()
  const pull: typeof engine.pull = request => {
    if (!request.answer) pulls.add(operationOf(request.url))
    return tracked(engine.pull(request))
  }
  const run: typeof engine.run = async statements => {
    if (phone.isFull && statements.some(({ sql }) => !sql.startsWith('SELECT'))) throw Object.assign(new Error(), { name: 'StorageFull' })
    return tracked(engine.run(statements))
  }
  setUserId(0)
  noteServerTime(now())
  const server = createServer()
  const interceptors = new Map<string, Interceptor>()
  let cookie = ''
  const phone: LocalServer = {
    offline: false,
    isFull: false,
    async local(path, body) {
      const request = body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }
      return (await server.request(`/local/${path}`, request)).json()
    },
    async calls(operation) {
      const requests = await phone.local<{ path: string; inputs: never }[]>('requests')
      return requests.filter(({ path }) => operationOf(path) === operation).map(({ inputs }) => inputs)
    },
    outbox: () => phone.local('outbox'),
    mails: async () => (await phone.outbox()).filter(({ kind }) => kind === 'mail'),
    latestCode: async () => (await phone.outbox()).findLast(({ code }) => code)?.code ?? '',
    hold(operation) {
      const [sent, released] = [deferred(), deferred()]
      onTestFinished(released.resolve)
      interceptors.set(operation, async send => {
        // A list that the worker pulls counts twice: as a call and as database work.
        const count = pulls.has(operation) ? 2 : 1
        held += count
        sent.resolve()
        await released.promise
        held -= count
        return send()
      })
      return { sent: sent.promise, release: released.resolve }
    },
    failCall: operation => phone.local('answers', { operation, error: { message: 'Closed.' } }),
    failAfterwards(operation, answer) {
      const error = { name: 'ServerFault', message: 'The server failed.' }
      interceptors.set(operation, send => send().then(() => answer ?? Response.json({ error }, { status: 500 })))
    },
    repeatCall(operation) {
      interceptors.set(operation, send => {
        void tracked(send())
        return send()
      })
      return phone.local('answers', { operation, delay: 500 })
    },
    loseRequest: operation => void interceptors.set(operation, () => Promise.reject(new TypeError('Failed to fetch'))),
    loseAnswer: operation => void interceptors.set(operation, send => send().then(() => Promise.reject(new TypeError('Failed to fetch')))),
  }
  await openStore({ ...engine, run, pull }, tables)
  async function send(request: Request, signal?: AbortSignal | null): Promise<Response> {
    const response = await server.request(request)
    signal?.throwIfAborted()
    cookie = response.headers.get('set-cookie')?.split(';')[0] ?? cookie
    return new Response(await response.arrayBuffer(), response)
  }
  globalThis.fetch = async (input, init) => {
    if (phone.offline) throw new TypeError('Failed to fetch')
    const sentCookie = init?.credentials === 'omit' ? '' : cookie
    const newRequest = () => {
      const request = new Request(new URL(String(input), 'http://localhost'), init)
      if (sentCookie) request.headers.set('cookie', sentCookie)
      // Without a length, the server copies the request to measure it, and the simulated page drops the cookie then.
      request.headers.set('content-length', String(String(init?.body ?? '').length))
      return request
    }
    const operation = operationOf(String(input))
    const intercept = interceptors.get(operation) ?? (next => next())
    interceptors.delete(operation)
    return tracked(intercept(() => send(newRequest(), init?.signal)))
  }
  return phone
}

/** Signs a sample member in without the sign-in's screens. `cards: false` leaves the card tables empty. */
export async function signInAs(Email: string, { cards = true, ...changes }: Partial<SignedIn> & { cards?: boolean } = {}): Promise<void> {
  await signIn(callServer, DoLogin, { Email, Password: PASSWORD }, { ...sampleMember(Email), ...changes })
  await takeDeviceSession(callServer, Email)
  if (cards) await UpdateLocalUserCardStorage(Email)
}
