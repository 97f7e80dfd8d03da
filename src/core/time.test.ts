// @vitest-environment happy-dom

import { expect, test, vi } from 'vitest'
import { secondsBetween } from '@/runtime/clock'
import { noteServerTime } from './time'

test('the server’s time stays known after a restart, without a connection', async () => {
  const told = '2030-05-01 12:00:00'
  noteServerTime(told)
  // Makes the import below run the module anew, so `difference` has to come from the local
  // storage, as after a restart.
  vi.resetModules()
  const { trueNow } = await import('./time')
  expect(Math.abs(secondsBetween(told, trueNow()))).toBeLessThan(60)
})
