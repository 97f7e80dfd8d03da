/*
 * Runs the app in a real browser and puts its local database through trouble: a sign-out, damaged
 * files, closed file handles, too little room, refused storage and a second page. The tests work
 * from both sides. From outside, they rewrite the raw files of the origin, change its quota or put
 * a script in front of the worker's code; from inside, they use the app's own screens and `query`.
 * The raw files can be touched only while no page of the app holds them, so the helpers first go
 * to `/local/outbox`, which has the same origin and therefore sees the same files.
 */
import type { BrowserContext } from 'playwright-core'
import { describe, expect, test, vi } from 'vitest'
import {
  arriveAt,
  button,
  calls,
  catalogueStored,
  cutOff,
  hold,
  local,
  memberPhone,
  newPage,
  newPhone,
  type Phone,
  serverAddress,
  submitLogin,
} from './harness/browser'
import { keepFromMidnight } from './harness/calls'

const ANA = 'ana@example.com'

/** Runs a script in the database's worker, before its own code. */
const inWorker = (script: string) => (context: BrowserContext) =>
  context.route('**/assets/worker-*.js', async route => {
    const response = await route.fetch()
    // Passing `response` along keeps the status and headers of the real file, and only the body is
    // replaced. The script comes first because a patch to a browser class has to be in place
    // before the worker calls it.
    await route.fulfill({ response, body: `${script}\n${await response.text()}` })
  })

/** From now on the browser gives the app no more than this many bytes. Without a number, it gives what there is. */
async function limitStorage({ context, page }: Phone, quotaSize?: number) {
  // The quota can be changed only through the DevTools protocol, which Playwright offers for
  // Chromium alone. It applies to a whole origin, so the address has to be the one that the app is
  // served from.
  const devTools = await context.newCDPSession(page)
  await devTools.send('Storage.overrideQuotaForOrigin', { origin: serverAddress(), quotaSize })
}

/** The texts in the app's files that `pattern` finds. They can be read only while the app is closed. */
const findInFiles = ({ page }: Phone, pattern: RegExp) =>
  page.evaluate(async pattern => {
    const found: string[] = []
    // The database files lie in nested folders, so the search calls itself for each folder it
    // meets. Reading a binary file as text garbles some bytes, but plain letters and digits
    // survive, and those are what the patterns look for.
    const search = async (folder: FileSystemDirectoryHandle): Promise<void> => {
      for await (const entry of Reflect.get(folder, 'values').call(folder) as AsyncIterable<FileSystemHandle>) {
        if (entry.kind === 'directory') await search(entry as FileSystemDirectoryHandle)
        else found.push(...((await (await (entry as FileSystemFileHandle).getFile()).text()).match(pattern) ?? []))
      }
    }
    await search(await navigator.storage.getDirectory())
    return found
  }, pattern)

test('a sign-out takes the member’s data out of the files too', async () => {
  const phone = await memberPhone(ANA, '/RiROZAd2/CardDetails')
  const { page, query, visit } = phone
  await catalogueStored(phone)
  await query("INSERT INTO LocalUserInfoForUpdate (StreetName) VALUES ('12 Ilang Lane')")
  await button(page, 'Logout').click()
  await arriveAt(page, 'Login')
  await visit('/local/outbox')
  // The raw files are searched, not the tables, because SQLite can leave the bytes of deleted rows
  // in a file where no query shows them. The pattern needs its `g` flag: without it, `match` would
  // give only the first find of each file.
  expect(await findInFiles(phone, /9175550101|Ilang/g)).toEqual([])
})

describe('a damaged database', () => {
  const PAGE_SIZE = 32_768
  // Each file starts with 4096 bytes that hold its name, and the content that SQLite sees comes
  // after them. Page 1 of the database is thus at byte 4096, and page 2 at 4096 + 32,768 = 36,864.
  const HEADER = 4096

  /** Zeroes a page of the file, or cuts the file off there. The log may hold newer copies of the page, so it is emptied too. */
  async function damage({ page, visit }: Phone, pageNumber: number, how: 'zero' | 'cut', withLog = true) {
    await visit('/local/outbox')
    const change = () =>
      page.evaluate(
        async ([header, at, size, how, withLog]) => {
          const root = await navigator.storage.getDirectory()
          const folder = await (await root.getDirectoryHandle('.tavo')).getDirectoryHandle('.opaque')
          for await (const file of Reflect.get(folder, 'values').call(folder) as AsyncIterable<FileSystemFileHandle>) {
            // The files have names of their own on disk, so the database and its log are told
            // apart by the path at their start, which ends at the first zero byte. The whole path
            // is compared, because the log's path begins with the database's.
            const [name] = (await (await file.getFile()).text()).split('\0')
            // Without `keepExistingData` the writer would start from an empty file, and everything
            // besides the damaged page would be gone too. For the log, cutting at the header keeps
            // its name and drops its content.
            const writer = await file.createWritable({ keepExistingData: true })
            if (name === '/tavo.sqlite3-wal' && withLog) await writer.truncate(header)
            else if (name === '/tavo.sqlite3' && how === 'cut') await writer.truncate(at)
            else if (name === '/tavo.sqlite3') await writer.write({ type: 'write', position: at, data: new Uint8Array(size) })
            await writer.close()
          }
        },
        [HEADER, HEADER + (pageNumber - 1) * PAGE_SIZE, PAGE_SIZE, how, withLog] as const,
      )
    // The page before may still hold the files for a moment.
    await vi.waitFor(change, 5000)
  }

  test('starts as usual when only its first page is lost, of which the log has a copy', async () => {
    const phone = await memberPhone(ANA)
    const { page, query, visit } = phone
    await catalogueStored(phone)
    // After the first quiet moment, the log begins with that page.
    const firstInLog = () =>
      page.evaluate(async header => {
        const root = await navigator.storage.getDirectory()
        const folder = await (await root.getDirectoryHandle('.tavo')).getDirectoryHandle('.opaque')
        for await (const entry of Reflect.get(folder, 'values').call(folder) as AsyncIterable<FileSystemFileHandle>) {
          // The log's path is longer than the database's, so its beginning is enough to find it
          // here. SQLite's log has a header of 32 bytes, and then each entry starts with its page
          // number in four bytes, the highest first. These are bytes 4128 to 4131 of the file.
          // While there is no log yet, the result is undefined and the poll goes on.
          const file = await entry.getFile()
          if ((await file.slice(0, 32).text()).startsWith('/tavo.sqlite3-wal'))
            return new DataView(await file.slice(header + 32, header + 36).arrayBuffer()).getUint32(0)
        }
      }, HEADER)
    await expect.poll(firstInLog).toBe(1)
    // `false` leaves the log alone, so SQLite can still read page 1 from there. With the log
    // emptied as well, this would be the first case of the next test, where the database has to be
    // made anew.
    await damage(phone, 1, 'zero', false)
    await visit('/')
    await page.getByText('Picks For You').waitFor()
    // The member is still known without a new sign-in, so the database was read and not replaced.
    expect(await query('SELECT Email FROM LocalUserInfo')).toEqual([[ANA]])
  })

  test.each([
    ['its first page is lost', 'sqlite_schema', 'zero', 0],
    ['its end is missing', 'TAVO_I3S_LOCALUSERINFO', 'cut', 1],
    ['one page of the coupons is lost', 'TAVO_I3S_LOCALCOUPONS', 'zero', 1],
  ] as const)('is made anew when %s, without losing what is only on the phone', async (_, table, how, kept) => {
    const phone = await memberPhone(ANA)
    const { page, context, query, visit } = phone
    await catalogueStored(phone)
    // The connection goes first, so that the two rows below cannot reach the server before the
    // damage is done. They then exist only on the phone.
    await cutOff(context)
    await query("INSERT INTO LocalPerksTransactions (PERKS_ID, MERCHANT_CODE) VALUES (1, 'KAPE-TAL')")
    await query('INSERT INTO LocalCouponBookmark (CouponId) VALUES (1)')
    // Moves everything from the log into the database file. `damage` empties the log, so rows that
    // were still there would be lost in every case, whichever page is hit.
    await query('PRAGMA wal_checkpoint(TRUNCATE)')
    // `sqlite_schema` has no row about itself, so its result is empty and `root` is undefined. The
    // damage then goes to page 1, where that table begins. For the other tables it goes to the
    // page where the table starts.
    const [[root] = []] = await query('SELECT rootpage FROM sqlite_schema WHERE name = ?', [table])
    await damage(phone, Number(root ?? 1), how)
    await context.unrouteAll()

    await visit('/')
    await page.getByRole('heading', { name: 'Please sign in again' }).waitFor()
    await button(page, 'Go on').click()
    await button(page, 'Login').click()
    await submitLogin(phone, ANA)
    await arriveAt(page, 'Home')
    await expect.poll(() => query('SELECT * FROM LocalPerksTransactions')).toEqual([])
    // `kept` is 0 when the first page is gone, since the tables cannot be found without it, and 1
    // when the rows could be read from the damaged file. A kept perk must reach the server once,
    // and a kept bookmark must be back in its table.
    expect((await calls()).filter(name => name === 'INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(kept)
    expect(await query('SELECT * FROM LocalCouponBookmark')).toHaveLength(kept)
  })
})

test('files that the browser closes under the running app are opened again', async () => {
  const phone = await newPhone(
    inWorker(`
      self.files = []
      const create = FileSystemFileHandle.prototype.createSyncAccessHandle
      FileSystemFileHandle.prototype.createSyncAccessHandle = async function () {
        files.push(await create.call(this))
        return files.at(-1)
      }`),
  )
  const { page, query } = phone
  await catalogueStored(phone)
  await page.workers()[0]?.evaluate(() => {
    // `splice(0)` empties the list while its handles are closed, and the worker's own code is not
    // told. It finds out only when it next uses a file.
    for (const file of Reflect.get(self, 'files').splice(0)) file.close()
  })
  // The three writes start without waiting for each other, so more than one can meet the closed
  // files. None may be lost or done twice. The reload afterwards makes the result come from the
  // files and not from the worker's memory.
  const writes = ['first', 'second', 'third'].map(text => query('INSERT INTO LocalAppTutorial (Description) VALUES (?)', [text]))
  await Promise.all(writes)
  await page.reload()
  await button(page, 'Login').waitFor()
  expect(await query('SELECT Description FROM LocalAppTutorial ORDER BY 1')).toEqual([['first'], ['second'], ['third']])
})

describe('on a phone without free storage', () => {
  test('a first start says so, and the next one works when there is room', async () => {
    const phone = await newPage()
    const { page, visit } = phone
    await visit('/local/outbox')
    // A page of the database takes 32,768 bytes, so 1000 bytes have no room for one, 50,000 for
    // one and 400,000 for twelve at most. Each start must end with the same message, and whatever
    // it leaves behind must not stop the start that finally has room.
    for (const size of [1000, 50_000, 400_000]) {
      await limitStorage(phone, size)
      await visit('/')
      await page.getByRole('heading', { name: 'The storage of this phone is full' }).waitFor()
    }
    await limitStorage(phone)
    await button(page, 'Try again').click()
    await button(page, 'Login').waitFor()
  })

  test('a member can start, and has a perk that the server accepts; one that cannot be noted first is not sent', async () => {
    await keepFromMidnight(local)
    const phone = await memberPhone(ANA)
    const { page, query, visit } = phone
    await catalogueStored(phone)
    const fillIn = async (headline: string) => {
      const [id] = await query('SELECT PERKS_ID FROM LocalPerks WHERE HEADLINE = ?', [headline])
      await visit(`/RiROZAd2/PerksTransaction?PerkID=${id}`)
      await page.getByLabel('Total amount').pressSequentially('25000')
      await page.getByLabel('Merchant code').pressSequentially('KAPE-TAL')
    }
    const request = await hold(phone, 'InsertRedeemedPerks')
    await fillIn('Your second coffee is free')
    await button(page, 'REDEEM').click()
    await request.sent
    // The limit comes after the request has left and before its answer is let through. The app
    // therefore has to deal with the server's yes while it can store nothing more.
    await limitStorage(phone, 1)
    request.release()
    await page.getByText('Perk redeemed').waitFor()

    await fillIn('Iced latte at ₱49')
    // The log still has room, first for this and then for a small change.
    const take = (size: number) => query('INSERT INTO LocalAppTutorial (Description) VALUES (HEX(ZEROBLOB(?)))', [size])
    // `HEX` writes two characters for each byte, so 20,000 gives a text of 40,000, more than one
    // page, and 0 gives an empty one. The large rows go in until one is refused, and then the
    // small ones use up what is left. After that, even a short note about a perk has no room.
    for (const size of [20_000, 0]) await expect.poll(() => take(size).then(() => 'taken', String)).toContain('StorageFull')
    await button(page, 'REDEEM').click()
    await page.getByRole('alertdialog', { name: 'The storage of this phone is full.' }).waitFor()
    // The one call is the first perk's. The second was refused before anything was sent.
    expect((await calls()).filter(name => name === 'InsertRedeemedPerks')).toHaveLength(1)
  })
})

/** The app as it comes over plain http from another machine. */
const serveInsecurely = (context: BrowserContext) =>
  context.route('http://tavo.test/**', async route => {
    // Browsers count localhost as secure even over http, so a different host name is needed to get
    // an insecure page. The route answers for that host with the real server's files.
    const response = await fetch(serverAddress() + new URL(route.request().url()).pathname)
    await route.fulfill({ contentType: response.headers.get('content-type') ?? '', body: Buffer.from(await response.arrayBuffer()) })
  })
const refuseStorage = (error: string) =>
  inWorker(`StorageManager.prototype.getDirectory = async () => { throw new DOMException('', '${error}') }`)
/**
 * Only the app's main script is lost. The page and its other files still arrive, so the message
 * has to come from something that does not need that script.
 */
const loseCode = (context: BrowserContext) => context.route('**/assets/app-*.js', route => route.abort())

test.each([
  ['at an insecure address', serveInsecurely, 'http://tavo.test/', 'It needs an address that begins with https, or localhost.'],
  [
    'in a window that may not store data',
    refuseStorage('SecurityError'),
    '/',
    'It needs a window that may store data, so not a private one.',
  ],
  ['on a phone without any room', refuseStorage('InvalidStateError'), '/', 'The storage of this phone is full'],
  ['when its code does not arrive', loseCode, '/', 'TAVO could not be loaded. Please check your internet connection'],
])('%s, the app says why it does not start', async (_, prepare, address, reason) => {
  const { page, visit } = await newPage({}, prepare)
  await visit(address)
  await page.getByText(reason).waitFor()
})

test('a page that waits in the browser’s history leaves the database to the page that is shown', async () => {
  const { page, context, query } = await newPhone()
  await button(page, 'Login').waitFor()
  // Sends the page the events it would get on entering and leaving the browser's history, without
  // really moving it there. `persisted` marks the page as one that is kept alive.
  const move = (type: string) => page.evaluate(type => void dispatchEvent(new PageTransitionEvent(type, { persisted: true })), type)
  await move('pagehide')
  const next = await context.newPage()
  await next.goto(page.url())
  await button(next, 'Login').waitFor()
  await next.close()
  // The page loads itself again when it is shown. The wait is set up before the event is sent,
  // since a load that came in between would be missed.
  await Promise.all([page.waitForEvent('load'), move('pageshow')])
  await button(page, 'Login').waitFor()
  expect(await query('SELECT 1')).toEqual([[1]])
})
