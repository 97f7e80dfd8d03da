import type { Database } from '@sqlite.org/sqlite-wasm'
import { closeFile, openFile, type Result, runAll, type Statement } from './engine'
import { type PullRequest, pullInto } from './staging'

/**
 * Holds the phone's database. A lock that lasts as long as this worker keeps a second window out, and lets
 * a reload wait until the page before it has let go.
 */

export type Request = { id: number } & (
  | { open: 'wait' | 'take over' }
  | { run: readonly Statement[] }
  | { pull: PullRequest }
  | { close: true }
)
export type Reply = { id: number; result?: unknown; error?: { name: string; message: string } } | { lost: true }

const LOCK = 'tavo-database'
/** How long a reload may take to let go of the lock; after that, another window holds it. */
const PATIENCE = 3000

let db: Database | undefined
let release = () => {}

const post = (reply: Reply, transfer: Transferable[] = []) => (self as unknown as Worker).postMessage(reply, transfer)

async function opened(): Promise<Database> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await openFile()
    } catch (error) {
      // The window that lost the lock needs a moment to let go of the files.
      if (attempt === 20) throw error
      await new Promise(resolve => setTimeout(resolve, 100))
    }
  }
}

function open(how: 'wait' | 'take over'): Promise<void> {
  return new Promise((resolve, reject) => {
    const options = how === 'wait' ? { signal: AbortSignal.timeout(PATIENCE) } : { steal: true }
    const held = navigator.locks.request(LOCK, options, async () => {
      db = await opened()
      resolve()
      await new Promise<void>(done => {
        release = done
      })
    })
    held.catch(error => {
      if (db) {
        closeFile(db)
        db = undefined
        post({ lost: true })
      } else {
        const busy = error instanceof DOMException && (error.name === 'TimeoutError' || error.name === 'AbortError')
        reject(busy ? Object.assign(new Error('The app is open in another window.'), { name: 'OpenElsewhere' }) : error)
      }
    })
  })
}

async function answer(request: Request): Promise<unknown> {
  if ('open' in request) return open(request.open)
  if (!db) throw new Error('The database is closed.')
  if ('run' in request) return runAll(db, request.run)
  if ('pull' in request) return pullInto(db, request.pull)
  closeFile(db)
  db = undefined
  release()
}

self.onmessage = async ({ data }: MessageEvent<Request>) => {
  try {
    const result = await answer(data)
    // Pictures are handed over, not copied.
    const pictures = (Array.isArray(result) ? (result as Result[]) : []).flatMap(({ rows }) =>
      rows.flat().filter(value => value instanceof Uint8Array),
    )
    post(
      { id: data.id, result },
      pictures.map(bytes => bytes.buffer as ArrayBuffer),
    )
  } catch (error) {
    const { name, message } = error instanceof Error ? error : new Error(String(error))
    post({ id: data.id, error: { name, message } })
  }
}
