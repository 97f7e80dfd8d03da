// @vitest-environment happy-dom
import { newPhone } from '@tests/harness/phone'
import { control, perform, screenName, shown, startApp, tap } from '@tests/harness/screen'
import { prepare, screens } from '@tests/samples/spare.sample'
import { beforeEach, expect, test } from 'vitest'
import { memberRow } from '@/core/member'
import { loadRenderer } from '@/flows/virtualCard/GenerateQRCode'
import { setUserId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { view } from '@/runtime/view'
import { syncSettled, TriggerOfflineDataSync } from '@/sync/runner'
import CustomElementViaScript from './CustomElementViaScript.view'
import GenerateQRCode from './GenerateQRCode.view'
import { BottomMenuNew } from './layouts.view'

beforeEach(async () => {
  await newPhone()
  await prepare()
})

test('the older card header passes the chosen card on, and leaves the primary card as it is', async () => {
  await startApp('OlderLayout', screens)
  await tap('My cards')
  await tap('8765 4321')
  expect(shown()).toContain('Chosen: 8880200087654321')
  expect((await memberRow())?.PrimaryCard).toBe('8880100012345678')
  await tap('1234 5678')
  expect(shown()).toContain('ANA REYES, 8880100012345678, 1,250')
})

test.each([
  ['OlderLayout', 'Sync of REDEEMED_TRANSACTION'],
  ['OlderBlankLayout', 'Synced REDEEMED_TRANSACTION'],
])('%s hears of the sync', async (name, message) => {
  await startApp(name, screens)
  await perform(() => TriggerOfflineDataSync('REDEEMED_TRANSACTION'))
  await syncSettled()
  expect(shown()).toContain(message)
})

test.each([
  [-80, 20, 100, 'Swiped left'],
  [20, 80, 100, 'Swiped down'],
  [80, 0, 1000, undefined],
  [5, 0, 1, undefined],
])('a touch that moves by %i, %i in %i ms: %s', async (clientX, clientY, time, message) => {
  await startApp('OlderBlankLayout', screens)
  const send = (type: string, at: number, position = {}) => {
    const event = Object.defineProperty(new PointerEvent(type, { bubbles: true, ...position }), 'timeStamp', { value: at })
    document.getElementById('swiped')?.dispatchEvent(event)
  }
  await perform(() => {
    send('pointerdown', 0)
    send('pointermove', time, { clientX, clientY })
  })
  expect(shown()).toContain(`Moved by ${clientX}, ${clientY}`)
  await perform(() => send('pointerup', time, { clientX, clientY }))
  expect(/Swiped (left|right|up|down)/.exec(shown())?.[0]).toBe(message)
})

test('a guest can use neither Home nor the journey in the five-column bar', async () => {
  setUserId(0)
  await startApp('Bar', { Bar: view(Screen('Test', 'Bar', {}, { guests: true }), () => <BottomMenuNew />) })
  expect(['Home', 'Journey'].map(name => control(name).hasAttribute('disabled'))).toEqual([true, true])
  await tap('Account')
  expect(screenName()).toBe('UnverifiedHome')
})

test('the older QR code and the markup are drawn once, and stay when their text changes', async () => {
  class Host extends Screen('Test', 'Host', {}, { guests: true }) {
    Text = 'first'
  }
  const host = view(Host, screen => (
    <button type="button" onClick={() => Object.assign(screen, { Text: 'second' })}>
      <GenerateQRCode Expression={screen.Text} />
      <CustomElementViaScript Content={`<b>${screen.Text}</b>`} CustomStyle={`--text: ${screen.Text}`} ContainerClass={screen.Text} />
      {screen.Text}
    </button>
  ))
  const { qrPicture } = await loadRenderer()
  await startApp('Host', { Host: host })
  await tap('first')
  expect(document.querySelector('img')?.src).toBe(qrPicture('first'))
  const markup = document.querySelector<HTMLElement>('.second')
  expect([markup?.textContent, markup?.style.getPropertyValue('--text')]).toEqual(['first', 'second'])
})
