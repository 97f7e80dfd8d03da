// @vitest-environment happy-dom
import { deferred } from '@tests/harness/calls'
import { newPhone } from '@tests/harness/phone'
import { perform, startApp } from '@tests/harness/screen'
import { expect, test, vi } from 'vitest'
import { openInAppBrowser } from '@/device/browser'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import InAppBrowser from './InAppBrowser.view'

vi.mock('@/device/browser', async original => ({ ...(await original<object>()), openInAppBrowser: vi.fn() }))

test.each(['before', 'after'])('the phone’s browser closes at a close address that comes %s it has opened', async when => {
  const [opened, close, exit] = [deferred(), vi.fn(), vi.fn()]
  const open = vi.mocked(openInAppBrowser as NonNullable<typeof openInAppBrowser>)
  open.mockReturnValue(opened.promise.then(() => close))
  await newPhone()
  // This host stays, as one does that asks the server for a payment's result.
  const Host = view(Screen('Test', 'Host', {}, { guests: true }), () => <InAppBrowser Url="https://pay.example/" OnExit={exit} />)
  await startApp('Host', { Host })
  if (when === 'after') await perform(opened.resolve)
  await perform(() => open.mock.lastCall?.[1].onAddress('https://pay.example/done_CLOSE'))
  await perform(opened.resolve)
  expect([close.mock.calls.length, exit.mock.calls.length]).toEqual([1, 1])
})
