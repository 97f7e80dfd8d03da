import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { listenHost } from './access'
import { createServer } from './app'
import { startMessage } from './journeys'

const port = Number(process.env.PORT ?? 3000)
const files = fileURLToPath(new URL('../client', import.meta.url))

const app = createServer()
app.use(
  '/assets/*',
  serveStatic({ root: files, onFound: (_, http) => http.header('cache-control', 'public, max-age=31536000, immutable') }),
)
// Only the builds for measurements and tests have these pages.
app.use('/bench/*', serveStatic({ root: files }))
app.use('/samples/*', serveStatic({ root: `${files}/..` }))
// Read at each request, because a new build replaces the page and the files that it names.
app.get('*', http => http.html(readFileSync(`${files}/index.html`, 'utf8')))

const server = serve({ fetch: app.fetch, port, hostname: listenHost }, ({ port }) => console.log(startMessage(`http://localhost:${port}`)))

server.on('error', (error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Choose another: PORT=3001 npm start`)
  process.exit(1)
})
