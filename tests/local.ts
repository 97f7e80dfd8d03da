import { createServer } from '../server/app'
import { setUserId } from '../src/runtime/member'
import { memoryEngine } from '../src/store/engine'
import { openStore } from '../src/store/table'
import { tables } from '../src/store/tables'

export interface LocalServer {
  /** Asks one of the testers' addresses: `local('clock', { seconds: 60 })`. */
  local<T>(path: string, body?: object): Promise<T>
  /** From now on, no call reaches the server. */
  offline: boolean
}

/** In the simulated page of some tests, requests and answers hide their cookies as in a browser: the server needs them. */
if (globalThis.document) {
  globalThis.Response = class extends Response {
    constructor(body?: BodyInit | null, init?: ResponseInit) {
      super(body, init)
      const cookie = new Headers(init?.headers).get('set-cookie')
      if (cookie) this.headers.set('set-cookie', cookie)
    }
  }
}

/** A new phone with an empty database, and the local server in this very process. */
export async function newPhone(): Promise<LocalServer> {
  await openStore(await memoryEngine(), tables)
  setUserId(0)
  const server = createServer()
  let cookie = ''
  const phone: LocalServer = {
    offline: false,
    async local(path, body) {
      const request = body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }
      return (await server.request(`/local/${path}`, request)).json()
    },
  }
  globalThis.fetch = async (input, init) => {
    if (phone.offline) throw new TypeError('Failed to fetch')
    const request = new Request(new URL(String(input), 'http://localhost'), init)
    request.headers.set('cookie', cookie)
    const response = await server.request(request)
    cookie = response.headers.get('set-cookie')?.split(';')[0] ?? cookie
    return response
  }
  return phone
}
