import { type ChildProcess, spawn } from 'node:child_process'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, beforeAll } from 'vitest'
import { PASSWORD } from '../server/sample/accounts'

let server: ChildProcess
let browser: Browser
let address = ''

/** Serves the built app on a free port and starts a browser, for the journeys of one file. */
export function withBrowser(): void {
  beforeAll(async () => {
    server = spawn(process.execPath, [`${process.env.OUT ?? 'dist'}/server/main.js`], { env: { ...process.env, PORT: '0' } })
    address = await new Promise((resolve, reject) => {
      server.stdout?.on('data', data => {
        const found = /http:\/\/localhost:\d+/.exec(String(data))
        if (found) resolve(found[0])
      })
      server.on('exit', () => reject(new Error('The local server did not start.')))
    })
    browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
  }, 60_000)
  afterAll(async () => {
    await browser?.close()
    server?.kill()
  })
}

export interface Phone {
  readonly page: Page
  readonly context: BrowserContext
  /** Rows of the phone's own tables. */
  query(sql: string): Promise<unknown[][]>
  /** Opens the app at one of its addresses, as a link does. */
  visit(path?: string): Promise<void>
}

/** Asks one of the local server's addresses for testers. */
export async function local<T>(path: string, body?: object): Promise<T> {
  const request = body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }
  return (
    await fetch(`${address}/local/${path}`, { ...request, headers: { ...request?.headers, accept: 'application/json' } })
  ).json() as Promise<T>
}

/** Lets no call reach the server from now on. */
export const cutOff = (context: BrowserContext) => context.route('**/screenservices/**', route => route.abort())

/** A phone that has never seen the app; `prepare` sets up its browser before the first visit. */
export async function newPhone(prepare = (_: BrowserContext): Promise<unknown> => Promise.resolve()): Promise<Phone> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true })
  context.setDefaultTimeout(8000)
  await prepare(context)
  const page = await context.newPage()
  const phone: Phone = {
    page,
    context,
    query: sql =>
      page.evaluate(text => (window as unknown as { store: { query(sql: string): Promise<unknown[][]> } }).store.query(text), sql),
    visit: async (path = '/') => {
      await page.goto(address + path)
    },
  }
  await phone.visit()
  return phone
}

/** Opens a screen by tapping a notification. */
export async function tapNotification({ page }: Phone, link: string): Promise<void> {
  await page.waitForFunction(() => 'push' in (window as unknown as { device: object }).device)
  await page.evaluate(to => (window as unknown as { device: { push(text: string, to: string): void } }).device.push('Look here', to), link)
  await page.getByText('Look here').click()
}

/** A phone on which somebody has just opened the sign-in. */
export async function atLogin(): Promise<Phone> {
  const phone = await newPhone()
  await phone.page.getByRole('button', { name: 'Login', exact: true }).click()
  await phone.page.waitForURL('**/RiROZAd2/Login')
  return phone
}

export async function enter({ page }: Phone, email: string, password = PASSWORD): Promise<void> {
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: 'Password' }).fill(password)
  await page.getByRole('button', { name: 'Login', exact: true }).click()
}
