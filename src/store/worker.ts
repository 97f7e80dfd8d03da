import type { Database } from '@sqlite.org/sqlite-wasm'
import { closeFile, openFile, type Result, runAll, type Statement } from './engine'
import { type PullRequest, pullInto } from './staging'

/** The worker that owns the database. It holds a Web Lock, which keeps a second window out and makes a reload wait for the old page. */

export type Request = { id: number } & (
  | { open: 'wait' | 'take over' }
  | { run: readonly Statement[] }
  | { pull: PullRequest }
  | { close: true }
)
export type Reply = { id: number; result?: unknown; error?: { name: string; message: string } }

const LOCK = 'tavo-database'
/** How long to wait for the lock. After that, we assume that another window holds it. */
const LOCK_TIMEOUT = 3000

let db: Database | undefined
let release = () => {}

const post = (reply: Reply[] | 'lost', transfer: Transferable[] = []) => (self as unknown as Worker).postMessage(reply, transfer)

async function opened(): Promise<Database> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await openFile()
    } catch (error) {
      // The window that lost the lock needs a moment to close the files.
      if (attempt === 20) throw error
      await new Promise(resolve => setTimeout(resolve, 100))
    }
  }
}

function open(how: 'wait' | 'take over'): Promise<void> {
  return new Promise((resolve, reject) => {
    const options = how === 'wait' ? { signal: AbortSignal.timeout(LOCK_TIMEOUT) } : { steal: true }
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
        post('lost')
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

async function replyTo(request: Request): Promise<Reply> {
  try {
    return { id: request.id, result: await answer(request) }
  } catch (error) {
    const { name, message } = error instanceof Error ? error : new Error(String(error))
    return { id: request.id, error: { name, message } }
  }
}

let quietTimer: ReturnType<typeof setTimeout> | undefined

/** Phones kill an app without warning, and every start reads the whole write-ahead log. So the log is emptied in quiet moments. */
function emptyLogWhenQuiet(): void {
  clearTimeout(quietTimer)
  quietTimer = setTimeout(() => {
    try {
      db?.exec('PRAGMA wal_checkpoint(TRUNCATE)')
    } catch (error) {
      // The disk may be full. The log keeps its data, but an uncaught error would fail every call that is waiting.
      console.warn(error)
    }
  }, 1000)
}

self.onmessage = async ({ data }: MessageEvent<Request[]>) => {
  const replies = await Promise.all(data.map(replyTo))
  emptyLogWhenQuiet()
  // Transfer the bytes of pictures instead of copying them.
  const values = replies.flatMap(({ result }) => (Array.isArray(result) ? (result as Result[]) : [])).flatMap(({ rows }) => rows.flat())
  post(
    replies,
    values.flatMap(value => (value instanceof Uint8Array ? (value.buffer as ArrayBuffer) : [])),
  )
}
