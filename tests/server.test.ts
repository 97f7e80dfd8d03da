/*
 * Tries a TCP connection to the addresses of this machine and collects those that the local server
 * accepts.
 */
import { connect } from 'node:net'
import { networkInterfaces } from 'node:os'
import { expect, test } from 'vitest'
import { serverAddress } from './harness/browser'

/**
 * A refused connection resolves to false rather than rejecting, so the loop can go on to the next
 * address.
 */
const accepts = (host: string) =>
  new Promise<boolean>(resolve => {
    const socket = connect(Number(new URL(serverAddress()).port), host)
    socket.on('connect', () => resolve(true)).on('error', () => resolve(false))
    socket.on('ready', () => socket.destroy())
  })

test('the local server shows codes and reset links, so it listens on loopback only', async () => {
  const interfaces = Object.values(networkInterfaces()).flatMap(found => found ?? [])
  const listening = []
  for (const { address, scopeid } of interfaces) {
    // A link-local address cannot be reached without naming its interface.
    if (!scopeid && (await accepts(address))) listening.push(address)
  }
  expect(listening).toEqual(['127.0.0.1'])
})
