import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { createServer } from './app'
import { ANSWER, accounts, freeCards, PASSWORD } from './sample/accounts'

const port = Number(process.env.PORT ?? 3000)
const files = fileURLToPath(new URL('../client', import.meta.url))
const page = readFileSync(`${files}/index.html`, 'utf8')

const app = createServer()
app.use(
  '/assets/*',
  serveStatic({ root: files, onFound: (_, context) => context.header('cache-control', 'public, max-age=31536000, immutable') }),
)
app.use('/bench/*', serveStatic({ root: files }))
app.get('*', context => context.html(page))

const server = serve({ fetch: app.fetch, port }, ({ port }) => {
  console.log(`TAVO runs on http://localhost:${port}\n\nSample accounts, all with the password ${PASSWORD}:`)
  for (const { email, about } of accounts) console.log(`  ${email.padEnd(20)} ${about}`)
  console.log(`\nThe answer to every security question is ${ANSWER}. Cards without an account:`)
  for (const { number, type, holder } of freeCards) {
    console.log(`  ${number.padEnd(20)} ${type === '2' ? 'premium' : 'regular'}, ${holder.firstName} ${holder.initial} ${holder.lastName}`)
  }
  console.log(`\nText messages, mails and pushes: http://localhost:${port}/local/outbox`)
})
server.on('error', (error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Choose another: PORT=3001 npm start`)
  process.exit(1)
})
