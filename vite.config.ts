import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'

const components = /node_modules\/(@ionic|ionicons|@stencil)\/.*js$/

/** The measurements have a page of their own beside the app, in a build of their own. */
const bench = process.env.TAVO_BENCH === 'true'
const out = process.env.OUT ?? (bench ? 'dist/bench' : 'dist')

/** One build makes the app (client) and the local server (server). */
export default defineConfig({
  plugins: [react()],
  builder: {},
  define: { PHONE_BUILD: process.env.TAVO_PHONE === 'true' },
  worker: { format: 'es' },
  build: { target: 'es2022', assetsInlineLimit: 0, chunkSizeWarningLimit: 2000 },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  environments: {
    client: {
      build: {
        outDir: `${out}/client`,
        // Unused components stay out of the first load.
        rolldownOptions: {
          input: bench ? ['index.html', 'bench/index.html'] : ['index.html'],
          treeshake: { moduleSideEffects: [{ test: components, sideEffects: false }] },
        },
      },
    },
    ssr: {
      build: { ssr: true, outDir: `${out}/server`, rolldownOptions: { input: 'server/main.ts' } },
    },
  },
  test: {
    include: ['{src,server,tests}/**/*.test.{ts,tsx}'],
    testTimeout: 20_000,
    silent: 'passed-only',
  },
})
