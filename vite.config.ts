import { availableParallelism, totalmem } from 'node:os'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import react from '@vitejs/plugin-react'
import type { Plugin, RunnableDevEnvironment } from 'vite'
import { defineConfig } from 'vitest/config'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const out = process.env.OUT ?? 'dist'

/** For `npm run dev`: runs the local server inside Vite's. It restarts, with fresh data, only when its own code changes. */
function localServer(): Plugin {
  return {
    name: 'local-server',
    apply: (_, { command, mode }) => command === 'serve' && mode !== 'test',
    configureServer(vite) {
      const { runner } = vite.environments.ssr as RunnableDevEnvironment
      let running: { create: unknown; listener: ReturnType<typeof getRequestListener> } | undefined
      vite.middlewares.use(async (request, response, next) => {
        if (!/^\/(screenservices\/|local\/|pictures\/|RiROZAd2\/rest\/|Enrollment)/.test(request.url ?? '')) return next()
        try {
          const { createServer } = await runner.import('/server/app.ts')
          if (!running || running.create !== createServer)
            running = { create: createServer, listener: getRequestListener(createServer().fetch) }
          await running.listener(request, response)
        } catch (error) {
          next(error)
        }
      })
      vite.httpServer?.once('listening', async () => {
        const { startMessage } = await runner.import('/server/journeys.ts')
        console.log(startMessage(`http://localhost:${vite.config.server.port}`))
      })
    },
  }
}

function client(outDir: string, input: string[]) {
  // Without this hint, unused Ionic code gets into the first load.
  const treeshake = { moduleSideEffects: [{ test: /node_modules\/(@ionic|ionicons|@stencil)\/.*js$/, sideEffects: false }] }
  // What every start needs goes into one file, because many small files compress badly. The entry stays apart: it starts the database first.
  const groups = [
    { name: 'entry', test: /src\/store\/client\.ts$|vite\/preload-helper/, priority: 1 },
    { name: 'app', test: /src\/start\.tsx$/ },
  ]
  // The app in a browser reads from the manifest which files it may need later.
  const manifest = 'assets/manifest.json'
  return { build: { outDir, manifest, rolldownOptions: { input, treeshake, output: { codeSplitting: { groups } } } } }
}

const server = (outDir: string) => ({ build: { ssr: true, outDir, rolldownOptions: { input: 'server/main.ts' } } })

/** The builds by mode: the app with its local server, the same with the measuring pages, the app for phones, and the sample page. */
function environments(mode: string): Record<string, object> {
  if (mode === 'samples') return { client: client(`${out}/samples`, ['tests/samples/index.html']) }
  if (mode === 'phone') {
    if (!/^https?:\/\/[^/]+$/.test(process.env.VITE_SERVER ?? ''))
      throw new Error('A build for phones needs the server: VITE_SERVER=https://host')
    return { client: client(`${out}/phone`, ['index.html']) }
  }
  if (mode === 'bench') {
    return {
      client: client(`${out}/bench/client`, ['index.html', 'bench/index.html', 'bench/bareHome.html']),
      ssr: server(`${out}/bench/server`),
    }
  }
  return { client: client(`${out}/client`, ['index.html']), ssr: server(`${out}/server`) }
}

// A browser with its server keeps about three cores busy. More browsers only make each test slower.
const browsers = Math.max(1, Math.floor(Math.min((availableParallelism() + 1) / 3, totalmem() / 2e9)))

export default defineConfig(({ mode }) => ({
  plugins: [react(), localServer()],
  base: mode === 'samples' ? '/samples/' : '/',
  builder: ['samples', 'phone'].includes(mode) ? undefined : {},
  resolve: {
    alias: {
      '@': folder('src'),
      '@server': folder('server'),
      '@tests': folder('tests'),
      '#services': folder(`src/device/${mode === 'phone' ? 'native' : 'simulated'}/index.ts`),
    },
  },
  define: { PHONE_BUILD: mode === 'phone' },
  worker: { format: 'es' as const },
  build: { target: 'es2022', assetsInlineLimit: 0, chunkSizeWarningLimit: 2000 },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  environments: environments(mode),
  test: {
    silent: 'passed-only' as const,
    // These limits are for real hangs. A slow machine must not reach them.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    expect: { poll: { timeout: 45_000 } },
    projects: [
      {
        extends: true as const,
        test: {
          name: 'node',
          include: ['{src,server}/**/*.test.{ts,tsx}', 'tests/**/*.test.tsx'],
          // The Node build of @lit/react sets no properties and adds no listeners, so Ionic's controls would be dead.
          alias: { '@lit/react': folder('node_modules/@lit/react/index.js') },
          server: { deps: { inline: [/@stencil\/react-output-target/, /@lit\/react/] } },
        },
      },
      {
        extends: true as const,
        test: { name: 'browser', include: ['tests/**/*.test.ts'], maxWorkers: browsers, sequence: { groupOrder: 1 } },
      },
    ],
  },
}))
