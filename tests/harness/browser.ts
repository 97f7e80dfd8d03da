import { type ChildProcess, spawn } from 'node:child_process'
import type { Message } from '@server/outbox'
import { PASSWORD } from '@server/sample/accounts'
import { type Browser, type BrowserContext, type BrowserContextOptions, chromium, type Page, type Route } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { parseOneOrMany } from '@/model/json'
import { MemberDetailsItemRec } from '@/model/memberService'
import { type AnyOperation, pathOf } from '@/model/operation'
import { AccountDetails, DoLogin } from '@/model/operations/member'
import { DeviceSession } from '@/model/operations/signin'
import { sampleMember } from './accounts'
import { deferred, operationOf } from './calls'

/** Journeys in a real browser. Importing this file gives a test file its own server and browser, reset for each test. */

let server: ChildProcess
let browser: Browser
let address = ''

beforeAll(async () => {
  server = spawn(process.execPath, [`${process.env.OUT ?? 'dist'}/server/main.js`], { env: { ...process.env, PORT: '0' } })
  address = await new Promise((resolve, reject) => {
    server.stdout?.on('data', data => {
      const found = /http:\/\/localhost:\d+/.exec(String(data))
      if (found) resolve(found[0])
    })
    server.stderr?.pipe(process.stderr)
    server.on('exit', () => reject(new Error('The local server did not start.')))
  })
  browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
})

afterEach(async () => {
  await Promise.all(browser.contexts().map(context => context.close()))
  await local('reset', {})
})

afterAll(async () => {
  await browser?.close()
  server?.kill()
})

export const serverAddress = () => address

/** Asks one of the testers' addresses: `local('clock', { seconds: 60 })`. */
export async function local<T>(path: string, body?: object): Promise<T> {
  const response = await fetch(`${address}/local/${path}`, body && { method: 'POST', body: JSON.stringify(body) })
  return response.json() as Promise<T>
}

export const outbox = () => local<Message[]>('outbox')
export const latestCode = async () => (await outbox()).findLast(({ code }) => code)?.code ?? ''

/** The names of the operations that the server was asked for, in order. */
export const calls = async () => (await local<{ path: string }[]>('requests')).map(({ path }) => operationOf(path))

export interface Phone {
  readonly page: Page
  readonly context: BrowserContext
  /** Runs SQL on the phone's database: `query('SELECT Email FROM LocalUserInfo')`. */
  query(sql: string, args?: unknown[]): Promise<unknown[][]>
  /** Loads the app at an address, as a link does. */
  visit(path?: string): Promise<void>
}

type Prepare = (context: BrowserContext) => Promise<unknown>

export async function newPage(options: BrowserContextOptions = {}, prepare?: Prepare): Promise<Phone> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, ...options })
  context.setDefaultTimeout(45_000)
  await prepare?.(context)
  const page = await context.newPage()
  return {
    page,
    context,
    query: (sql, args = []) => page.evaluate(([sql, args]) => Reflect.get(window, 'store').query(sql, args), [sql, args] as const),
    async visit(path = '/') {
      const { href } = new URL(path, address)
      await page.goto(href).catch(error => {
        // The app was still going back in its history, and that stops the loading of a page.
        if (!String(error).includes('ERR_ABORTED')) throw error
        return page.goto(href)
      })
    },
  }
}

/** A phone on which the app starts for the first time. `prepare` runs before that. */
export async function newPhone(prepare?: Prepare): Promise<Phone> {
  const phone = await newPage({}, prepare)
  await phone.visit()
  return phone
}

/**
 * A phone on which a sample member is signed in, with the app open at `path`. The cards are stored, the tutorials
 * were seen and no flash deal pops up. `firstVisit` gives the phone as it is right after a sign-in instead.
 */
export async function memberPhone(email: string, path = '/', { firstVisit = false } = {}): Promise<Phone> {
  const phone = await newPage({}, cutOff)
  const { page, context, query, visit } = phone
  const insert = (table: string, row: object) =>
    query(`INSERT INTO ${table} (${Object.keys(row)}) VALUES (${Object.keys(row).map(() => '?')})`, Object.values(row))
  const call = async (operation: AnyOperation, inputs: object) => {
    const data = { version: operation.version, inputs: { ...operation.fixed, ...inputs } }
    return (await context.request.post(address + pathOf(operation), { data })).json()
  }
  await visit('/RiROZAd2/Login')
  const { user } = await call(DoLogin, { Email: email, Password: PASSWORD })
  const { MobileNumber, SecuPreference, ...member } = sampleMember(email)
  await button(page, 'Login').waitFor()
  await call(DeviceSession, { Email: email, DeviceID: await page.evaluate(() => localStorage.getItem('tavo.device')) })
  await insert('LocalUserInfo', { ...member, Id: user, MobileNo: MobileNumber, SecPreference: SecuPreference })
  if (!firstVisit) {
    const { Response } = (await call(AccountDetails, { email })).outputs
    for (const { WithSQ: _, SeqNo: __, MemberSince, ...card } of parseOneOrMany(MemberDetailsItemRec, Response, 'MemberDetails')) {
      const row = {
        ...card,
        Id: card.CardNumber,
        Email: email,
        UserId: user,
        MemberSince: MemberSince.replace(/(..).(..).(.*)/, '$3-$1-$2'),
      }
      for (const table of ['LocalUserCards', 'LocalLastLoggedInCards']) await insert(table, row)
    }
    for (const Description of ['HOME', 'ACCOUNT', 'COUPONS', 'OFFERS']) await insert('LocalAppTutorial', { Description })
  }
  await page.goto('about:blank')
  await context.unrouteAll()
  if (!firstVisit) await context.route('**/DataActionGetFlashDeal', route => route.abort())
  await visit(path)
  return phone
}

/** Opens a screen of the sample page, `tests/samples/`. */
export async function samplePage(name: string, parameters: Record<string, string> = {}, options?: BrowserContextOptions): Promise<Page> {
  const { page, visit } = await newPage(options)
  await visit(`/samples/tests/samples/index.html?${new URLSearchParams({ sample: name, ...parameters })}`)
  return page
}

/** From now on no call reaches the server. `context.unrouteAll()` ends it. */
export const cutOff = (context: BrowserContext) => context.route('**/screenservices/**', route => route.abort())

const routeOnce = ({ context }: Phone, operation: string, handle: (route: Route) => Promise<void>) =>
  context.route(({ pathname }) => operationOf(pathname) === operation, handle, { times: 1 })

/** Keeps the next call of an operation from the server until it is released. */
export async function hold(phone: Phone, operation: string) {
  const [sent, released] = [deferred(), deferred()]
  await routeOnce(phone, operation, async route => {
    sent.resolve()
    await released.promise
    await route.fallback()
  })
  return { sent: sent.promise, release: released.resolve }
}

/** The next call of an operation reaches the server, but its answer does not arrive, and no later call gets through. */
export const loseLine = (phone: Phone, operation: string) =>
  routeOnce(phone, operation, async route => {
    await route.fetch()
    await cutOff(phone.context)
    await route.abort()
  })

/** The server handles the next call of an operation, but answers with an error. */
export const failAfterwards = (phone: Phone, operation: string) =>
  routeOnce(phone, operation, async route => {
    await route.fetch()
    await route.fulfill({ status: 500, json: { error: { name: 'ServerFault', message: 'The server failed.' } } })
  })

/** The server handles the next call of an operation, but never answers. */
export async function withholdAnswer(phone: Phone, operation: string) {
  const handled = deferred()
  await routeOnce(phone, operation, route => route.fetch().then(handled.resolve))
  return { handled: handled.promise }
}

/** The connection is back after `loseLine` or `cutOff`. */
export const restoreLine = ({ context }: Phone) => context.unroute('**/screenservices/**')

/** The next call of an operation reaches the server twice, and the app gets the second answer. A browser does so when a connection closes early. */
export const repeatCall = (phone: Phone, operation: string) =>
  routeOnce(phone, operation, async route => {
    await route.fetch()
    await route.fulfill({ response: await route.fetch() })
  })

/** Waits until the rows and pictures of both catalogues are on the phone. */
export const catalogueStored = ({ query }: Phone) => expect.poll(() => query('SELECT COUNT(*) FROM LocalPerksImages')).not.toEqual([[0]])

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Waits until a screen is the current one. */
export const arriveAt = (page: Page, screen: string) => page.waitForURL(({ pathname }) => pathname === `/RiROZAd2/${screen}`)

/** Opens a screen by tapping a notification. */
export async function tapNotification({ page }: Phone, link: string): Promise<void> {
  await page.waitForFunction(() => 'push' in Reflect.get(window, 'device'))
  await page.evaluate(to => Reflect.get(window, 'device').push('Look here', to), link)
  await page.getByText('Look here').click()
}

/** A new phone that shows the sign-in. */
export async function atLogin(): Promise<Phone> {
  const phone = await newPhone()
  await button(phone.page, 'Login').click()
  await arriveAt(phone.page, 'Login')
  return phone
}

/** Fills in and submits the sign-in form. */
export async function submitLogin({ page }: Phone, email: string, password = PASSWORD): Promise<void> {
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: 'Password' }).fill(password)
  await button(page, 'Login').click()
}
