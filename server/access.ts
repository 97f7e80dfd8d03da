import { hostname, networkInterfaces } from 'node:os'
import type { MiddlewareHandler } from 'hono'

/** The interface to listen on. Loopback by default, because `/local/` shows codes and reset links to everybody. */
export const listenHost = process.env.HOST || '127.0.0.1'

function ownHostNames(): string[] {
  const loopback = ['localhost', '127.0.0.1', '[::1]']
  if (!['0.0.0.0', '::'].includes(listenHost)) return [...loopback, listenHost]
  const addresses = Object.values(networkInterfaces()).flatMap(found => found ?? [])
  return [...loopback, hostname(), ...addresses.map(({ address, family }) => (family === 'IPv6' ? `[${address}]` : address))]
}

const ownHosts = new Set(ownHostNames().map(name => name.toLowerCase()))

/** Refuses a foreign host name that points at this machine, and requests from the pages of other origins. */
export const ownOriginOnly: MiddlewareHandler = async (context, next) => {
  const url = new URL(context.req.url)
  const origin = context.req.header('origin') ?? url.origin
  return ownHosts.has(url.hostname) && origin === url.origin ? next() : context.text('This server answers its own pages only.', 403)
}
