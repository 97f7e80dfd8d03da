import { fileURLToPath } from 'node:url'
import react from '@vitejs/plugin-react'
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { build, type Rolldown } from 'vite'
import { afterAll, beforeAll } from 'vitest'

const TYPES: Record<string, string> = { html: 'text/html', js: 'text/javascript', css: 'text/css', wasm: 'application/wasm' }

const page = (scripts: string[], styles: string[]) => `<!doctype html>
<html lang="en">
  <head>
    <title>Samples</title>
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover" />
    ${styles.map(file => `<link rel="stylesheet" href="/${file}" />`).join('')}
  </head>
  <body>
    <div id="app"></div>
    ${scripts.map(file => `<script type="module" src="/${file}"></script>`).join('')}
  </body>
</html>`

/**
 * A page of samples, which is no part of the app: it is built here from its folder, and handed to a real
 * browser without a server.
 */
export function withPage(folder: string): (address?: string, options?: BrowserContextOptions) => Promise<Page> {
  let browser: Browser
  const files = new Map<string, string | Uint8Array>()

  beforeAll(async () => {
    const built = await build({
      configFile: false,
      root: fileURLToPath(new URL(folder, import.meta.url)),
      logLevel: 'error',
      plugins: [react()],
      define: { PHONE_BUILD: false },
      worker: { format: 'es' },
      build: { write: false, target: 'es2022', cssCodeSplit: false, rolldownOptions: { input: 'main.tsx' } },
    })
    const { output } = built as Rolldown.RolldownOutput
    for (const file of output) files.set(`/${file.fileName}`, file.type === 'chunk' ? file.code : file.source)
    const named = (wanted: (file: (typeof output)[number]) => boolean) => output.filter(wanted).map(({ fileName }) => fileName)
    files.set(
      '/index.html',
      page(
        named(file => file.type === 'chunk' && file.isEntry),
        named(({ fileName }) => fileName.endsWith('.css')),
      ),
    )
    browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' })
  }, 60_000)
  afterAll(() => browser?.close())

  return async (address = '', options = {}) => {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, ...options })
    context.setDefaultTimeout(8000)
    const page = await context.newPage()
    await page.route('http://localhost/**', route => {
      const path = new URL(route.request().url()).pathname
      return route.fulfill({ body: Buffer.from(files.get(path) ?? ''), contentType: TYPES[path.split('.').pop() ?? ''] })
    })
    await page.goto(`http://localhost/index.html${address}`)
    return page
  }
}
