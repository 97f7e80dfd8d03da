// @vitest-environment happy-dom
import { newPhone, signInAs } from '@tests/harness/phone'
import { perform, shown, startApp } from '@tests/harness/screen'
import { expect, test } from 'vitest'
import { userId } from '@/runtime/member'
import { RedirectScript } from './member'

test('RedirectScript signs the member out, and says why on the sign-in screen', async () => {
  await newPhone()
  await signInAs('ana@example.com')
  await startApp('Home')
  await perform(RedirectScript)
  expect(userId()).toBe(0)
  expect(location.href).toContain('/Login')
  expect(shown()).toContain('Session Expired. Please Login again.')
})
