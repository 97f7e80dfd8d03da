import { existsSync, readdirSync, readFileSync } from 'node:fs'
import type { BrowserContext, Page } from 'playwright-core'
import { newPage, serverAddress } from './browser'
import { deferred, operationOf } from './calls'

/**
 * Runs the build for phones in Chromium, on the origin that it has on Android. Capacitor's own bridge script runs in
 * the page; only the Java behind it is replaced. So this proves the app's side, and nothing about a real phone.
 */

const APP = 'https://localhost'
/** The server that `npm test` builds into the bundle. It is replaced with the test's own when a file is served. */
const BUILT_SERVER = 'http://server.invalid'

export const PHONE_BUNDLE = `${process.env.OUT ?? 'dist'}/test/phone`

type Options = Record<string, unknown>
interface Message {
  readonly callbackId: string
  readonly pluginId: string
  readonly methodName: string
  readonly options: Options
}

/** The plug-ins and their methods, read from their Android sources. A call of any other method fails, as on a phone. */
function pluginHeaders() {
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
  const folders = [...Object.keys(dependencies).map(name => `${name}/android/src/main`), '@capacitor/android/capacitor/src/main']
  const sources = folders
    .map(folder => `node_modules/${folder}`)
    .filter(existsSync)
    .flatMap(folder => readdirSync(folder, { recursive: true }).map(path => `${folder}/${path}`))
    .filter(path => /\.(java|kt)$/.test(path))
    .map(path => readFileSync(path, 'utf8'))
  return sources.flatMap(source => {
    const [, annotation, className] = /^@CapacitorPlugin([\s\S]*?)\bclass (\w+)/m.exec(source) ?? []
    if (!className) return []
    const methods = [...source.matchAll(/@PluginMethod[\s\S]*?(?:void|fun) (\w+)/g)].map(([, name]) => ({ name, rtype: 'promise' }))
    const name = /name = "(\w+)"/.exec(annotation ?? '')?.[1] ?? className
    return { name, methods: [...methods, { name: 'addListener', rtype: 'callback' }, { name: 'removeListener', rtype: 'callback' }] }
  })
}

/** The native side of one phone. It outlives a restart of the page, as the cookies and the key store do. */
class NativeSide {
  /** Every call that the app has made, as `App.exitApp`. */
  readonly calls: { name: string; options: Options }[] = []
  readonly files = new Map<string, Buffer>()
  /** The link that starts the app. */
  launchUrl: string | undefined
  private cookie = ''
  private readonly secrets = new Map<unknown, unknown>()
  private readonly held = new Map<string, Promise<unknown>>()
  private listeners: Message[] = []

  constructor(private readonly page: Page) {}

  /** A request of the phone's own HTTP client. */
  async fetch(url: string, init: RequestInit = {}): Promise<Response> {
    await this.held.get(operationOf(url))
    const response = await fetch(url, { ...init, headers: { ...init.headers, cookie: this.cookie } })
    this.cookie = response.headers.getSetCookie()[0]?.split(';')[0] ?? this.cookie
    return response
  }

  /** Keeps the calls of an operation from the server. Returns the release. */
  hold(operation: string): () => void {
    const released = deferred()
    this.held.set(operation, released.promise)
    return released.resolve
  }

  private readonly methods: Record<string, (options: Options) => object | undefined | Promise<object>> = {
    'Device.getId': () => ({ identifier: 'phone-1' }),
    'Device.getInfo': () => ({ model: 'Pixel 8', platform: 'android', manufacturer: 'Google' }),
    'App.getInfo': () => ({ version: '1.0.0', build: '1' }),
    'App.getLaunchUrl': () => ({ url: this.launchUrl }),
    'Network.getStatus': () => ({ connected: true }),
    'AppLauncher.openUrl': () => ({ completed: true }),
    'SecureStorage.internalGetItem': ({ prefixedKey }) => ({ data: this.secrets.get(prefixedKey) ?? null }),
    'SecureStorage.internalSetItem': ({ prefixedKey, data }) => void this.secrets.set(prefixedKey, data),
    'Filesystem.getUri': ({ path }) => ({ uri: `file:///cache/${path}` }),
    'Filesystem.readdir': () => ({ files: [...this.files.keys()].map(path => ({ name: path.replace('file:///cache/', '') })) }),
    'Filesystem.deleteFile': ({ path }) => void this.files.delete(`file:///cache/${path}`),
    'CapacitorHttp.post': async ({ url, headers, data }) => {
      const response = await this.fetch(String(url), { method: 'POST', headers: headers as HeadersInit, body: JSON.stringify(data) })
      return { status: response.status, data: await response.json() }
    },
    'FileTransfer.downloadFile': async ({ url, path }) => {
      const response = await this.fetch(String(url))
      if (!response.ok) throw new Error(`HTTP ${response.status}`)
      this.files.set(String(path), Buffer.from(await response.arrayBuffer()))
      return { path }
    },
  }

  async receive(message: Message): Promise<void> {
    const { pluginId, methodName, options } = message
    if (methodName === 'addListener') return void this.listeners.push(message)
    if (methodName === 'removeListener') {
      this.listeners = this.listeners.filter(({ callbackId }) => callbackId !== options.callbackId)
      return
    }
    const name = `${pluginId}.${methodName}`
    this.calls.push({ name, options })
    try {
      await this.send(message, { success: true, data: (await this.methods[name]?.(options)) ?? {} })
    } catch (error) {
      await this.send(message, { success: false, error: { message: String(error) } })
    }
  }

  private async send({ callbackId, pluginId, methodName }: Message, result: object): Promise<void> {
    const data = JSON.stringify({ callbackId, pluginId, methodName, ...result })
    // The page may be gone by now.
    await this.page.evaluate(data => Reflect.get(window, 'androidBridge').onmessage({ data }), data).catch(() => {})
  }

  private listenersOf = (event: string) => this.listeners.filter(({ pluginId, options }) => `${pluginId}.${options.eventName}` === event)

  hears = (event: string) => this.listenersOf(event).length > 0

  /** Sends an event, such as `App.backButton`, to its listeners. */
  async emit(event: string, data: object = {}): Promise<void> {
    for (const listener of this.listenersOf(event)) await this.send(listener, { success: true, save: true, data })
  }

  optionsOf = (name: string) => this.calls.filter(call => call.name === name).map(({ options }) => options)

  /** Starts the app, or kills it and starts it again. */
  async start(launchUrl?: string): Promise<void> {
    if (this.page.url().startsWith(APP)) await this.page.evaluate(() => sessionStorage.clear())
    await this.page.goto('about:blank')
    this.listeners = []
    this.launchUrl = launchUrl
    await this.page.goto(APP)
  }
}

function serveBundle(context: BrowserContext): Promise<unknown> {
  return context.route(`${APP}/**`, route => {
    const { pathname } = new URL(route.request().url())
    const path = PHONE_BUNDLE + (pathname.includes('.') ? pathname : '/index.html')
    if (!path.endsWith('.js')) return route.fulfill({ path })
    return route.fulfill({ contentType: 'text/javascript', body: readFileSync(path, 'utf8').replaceAll(BUILT_SERVER, serverAddress()) })
  })
}

/** A phone with the app installed but not started. */
export async function nativePhone() {
  const phone = await newPage({ permissions: ['local-network-access'] }, serveBundle)
  const { page } = phone
  const native = new NativeSide(page)
  await page.exposeFunction('toNative', (message: string) => void native.receive(JSON.parse(message)))
  await page.addInitScript(`
    window.androidBridge = { postMessage: message => window.toNative(message) }
    window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(pluginHeaders())} }
    ${readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8')}`)
  return { ...phone, native }
}
