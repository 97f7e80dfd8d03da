import type { Database } from '@sqlite.org/sqlite-wasm'
import { storedName } from './database'
import { closeFile, isDamaged, isFull, isReadable, openFile, type Result, rebuildFile, runAll, type Statement } from './engine'
import { writePreviews } from './previewFile'
import { type PullRequest, pullInto } from './staging'

/** The worker that owns the database. It holds a Web Lock, which keeps a second window out and makes a reload wait for the old page. */

export type Request = { id: number } & (
  | { open: 'wait' | 'take over' }
  | { run: readonly Statement[] }
  | { pull: PullRequest }
  | { previews: unknown }
  | { close: true }
)
export type Reply = { id: number; result?: unknown; error?: { name: string; message: string } }
/** Why the page has lost the database. Nothing that it asks for after that is answered. */
export type Loss = 'OpenElsewhere' | 'Damaged'

const LOCK = 'tavo-database'
/** How long to wait for the lock. After that, we assume that another window holds it. */
const LOCK_TIMEOUT = 3000
/** About 15 seconds. */
const OPENING_ATTEMPTS = 75
/** What is only on this phone. It is kept when the rest of the database is damaged. */
const ONLY_HERE = ['LocalPerksTransactions', 'LocalPerksUserRedemptions', 'openChanges', 'LocalCouponBookmark', 'LocalPerksSaved'].map(
  storedName,
)

/** Never resolves. An error would only hide why the page has lost its database. */
const lost = new Promise<never>(() => {})
let database: Promise<Database> = lost
let release = () => {}

const post = (reply: Reply[] | Loss, transfer: Transferable[] = []) => (self as unknown as Worker).postMessage(reply, transfer)
const failure = (name: string, message: string) => Object.assign(new Error(message), { name })

/**
 * Opens the files, and tries again for a while: the window that lost the lock needs a moment to close them. On a phone
 * without any room, Chromium cannot find them until it has cleared up, some ten seconds after its own start.
 */
async function opened(): Promise<Database> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await openFile()
    } catch (error) {
      if (isDamaged(error)) return rebuilt()
      await checkAccess()
      if (attempt === OPENING_ATTEMPTS) throw isFull(error) ? failure('StorageFull', 'There is no room for the database.') : error
      await new Promise(resolve => setTimeout(resolve, 200))
    }
  }
}

/** Private windows may refuse to store anything, each browser with an error of its own. */
async function checkAccess(): Promise<void> {
  try {
    await navigator.storage.getDirectory()
  } catch (error) {
    if (!isFull(error)) throw failure('StorageRefused', 'This window may not store data.')
  }
}

const closed = (failed?: Promise<Database>) => failed?.then(closeFile).catch(error => console.warn(error))

/** Opens the files again. WebKit closes them under a running page when its storage process ends. */
async function reopened(failed: Promise<Database>): Promise<Database> {
  await closed(failed)
  return opened()
}

/** Makes a new database. The page has to start again, because what it has in memory came from the old one. */
async function rebuilt(damaged?: Promise<Database>): Promise<never> {
  await closed(damaged)
  await rebuildFile(ONLY_HERE)
  post('Damaged')
  return lost
}

function open(how: 'wait' | 'take over'): Promise<void> {
  return new Promise((resolve, reject) => {
    let isOpen = false
    const options = how === 'wait' ? { signal: AbortSignal.timeout(LOCK_TIMEOUT) } : { steal: true }
    const held = navigator.locks.request(LOCK, options, async () => {
      database = opened()
      await database
      isOpen = true
      resolve()
      await new Promise<void>(done => {
        release = done
      })
    })
    held.catch(error => {
      if (isOpen) {
        void close()
        post('OpenElsewhere')
      } else {
        const busy = error instanceof DOMException && (error.name === 'TimeoutError' || error.name === 'AbortError')
        reject(busy ? failure('OpenElsewhere', 'The app is open in another window.') : error)
      }
    })
  })
}

async function close(): Promise<void> {
  const closing = database
  database = lost
  closeFile(await closing)
  release()
}

async function run(statements: readonly Statement[], isRepeated = false): Promise<Result[]> {
  const current = database
  try {
    return runAll(await current, statements)
  } catch (error) {
    const hasLostFiles = isFull(error) && !(await current.then(isReadable, () => false))
    const mayBeMended = isDamaged(error) || hasLostFiles || error instanceof DOMException
    if (isRepeated || !mayBeMended) throw isFull(error) ? failure('StorageFull', 'There is no room to write.') : error
    // Of several statements that fail together, the first one mends the database for all.
    if (current === database) database = isDamaged(error) ? rebuilt(current) : reopened(current)
    return run(statements, true)
  }
}

async function answer(request: Request): Promise<unknown> {
  if ('open' in request) return open(request.open)
  if ('run' in request) return run(request.run)
  if ('pull' in request) return pullInto(await database, request.pull)
  if ('previews' in request) return writePreviews(request.previews)
  return close()
}

async function replyTo(request: Request): Promise<Reply> {
  try {
    return { id: request.id, result: await answer(request) }
  } catch (error) {
    const { name, message } = error instanceof Error ? error : new Error(String(error))
    return { id: request.id, error: { name, message } }
  }
}

/** How many rows had been changed when the log was last begun anew. */
let changesAtRestart: number | undefined

/**
 * Phones kill an app without warning, and every start reads the whole write-ahead log. So its content moves to the
 * database in quiet moments. Its file keeps its size, so that small changes still find room when the phone is full.
 */
function restartLog(db: Database): void {
  const changes = db.changes(true)
  if (changes === changesAtRestart) return
  db.exec('PRAGMA wal_checkpoint(RESTART)')
  // Only the next write begins the log anew, so one is made now. It leaves nothing but the database's first page in the
  // log. So a start works although that page is damaged in the file.
  db.exec(`PRAGMA user_version = ${db.selectValue('PRAGMA user_version')}`)
  changesAtRestart = changes
}

let quietTimer: ReturnType<typeof setTimeout> | undefined

function restartLogWhenQuiet(): void {
  clearTimeout(quietTimer)
  quietTimer = setTimeout(() => {
    // The disk may be full. The log keeps its data, but an uncaught error would fail every call that is waiting.
    database.then(restartLog).catch(error => console.warn(error))
  }, 1000)
}

self.onmessage = async ({ data }: MessageEvent<Request[]>) => {
  const replies = await Promise.all(data.map(replyTo))
  restartLogWhenQuiet()
  // Transfer the bytes of pictures instead of copying them.
  const values = replies.flatMap(({ result }) => (Array.isArray(result) ? (result as Result[]) : [])).flatMap(({ rows }) => rows.flat())
  post(
    replies,
    values.flatMap(value => (value instanceof Uint8Array ? (value.buffer as ArrayBuffer) : [])),
  )
}
