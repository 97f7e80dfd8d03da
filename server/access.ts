import { hostname, networkInterfaces } from 'node:os'
import type { MiddlewareHandler } from 'hono'
import { cors } from 'hono/cors'

/** The interface to listen on. Loopback by default, because `/local/` shows codes and reset links to everybody. */
export const listenHost = process.env.HOST || '127.0.0.1'

function ownHostNames(): string[] {
  const loopback = ['localhost', '127.0.0.1', '[::1]']
  if (!['0.0.0.0', '::'].includes(listenHost)) return [...loopback, listenHost]
  const addresses = Object.values(networkInterfaces()).flatMap(found => found ?? [])
  return [...loopback, hostname(), ...addresses.map(({ address, family }) => (family === 'IPv6' ? `[${address}]` : address))]
}

const ownHosts = new Set(ownHostNames().map(name => name.toLowerCase()))

/** The origins of the app's page on Android and on iOS. */
const PHONE_ORIGINS = ['https://localhost', 'capacitor://localhost']

/** Without credentials: the phone's page fetches only what is public. Its other calls come from the phone's HTTP client. */
const allowPhones = cors({ origin: PHONE_ORIGINS, allowMethods: ['POST'], maxAge: 600 })

/** Refuses a foreign host name that points at this machine, and requests from the pages of other origins. */
export const ownPagesOnly: MiddlewareHandler = async (context, next) => {
  const url = new URL(context.req.url)
  const origin = context.req.header('origin') ?? url.origin
  if (ownHosts.has(url.hostname)) {
    if (origin === url.origin) return next()
    if (PHONE_ORIGINS.includes(origin) && url.pathname.startsWith('/screenservices/')) return allowPhones(context, next)
  }
  return context.text('This server answers its own pages only.', 403)
}
