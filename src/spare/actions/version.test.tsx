// @vitest-environment happy-dom
import { newPhone } from '@tests/harness/phone'
import { perform, shown, startApp } from '@tests/harness/screen'
import { expect, test } from 'vitest'
import { ValidateVersion } from './version'

test('only a version other than the server’s is reported as outdated', async () => {
  const server = await newPhone()
  await startApp('Home')
  await perform(ValidateVersion)
  expect(shown()).not.toContain('outdated')
  await server.local('answers', { operation: 'GetVersion', outputs: { VersionNo: '2.0.0' } })
  await perform(ValidateVersion)
  expect(shown()).toContain('RoRUZE is outdated. Please download')
})
