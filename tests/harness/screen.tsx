import { ANSWER } from '@server/sample/accounts'
import { act } from 'react'
import type { Root } from 'react-dom/client'
import { createRoot } from 'react-dom/client'
import { afterEach, vi } from 'vitest'
import { screens as appScreens } from '@/flows/screens'
import { dismissFeedback } from '@/runtime/feedback'
import { currentScreen, openAddress, openScreen, startNavigation } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import type { ScreenEntry, ScreenView } from '@/runtime/screens'
import { view } from '@/runtime/view'
import { App } from '@/ui/shell/App'
import type { LocalServer } from './phone'
import { isIdle, tracked } from './phone'

/** Screens in a simulated page. A test file that uses this starts with `// @vitest-environment happy-dom`. */

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

let root: Root | undefined

async function unmount(): Promise<void> {
  await act(async () => root?.unmount())
  root = undefined
  dismissFeedback()
}

afterEach(async () => {
  await unmount()
  vi.useRealTimers()
})

/** Waits until no call, statement or screen change is running, and everything is drawn. It does not wait for timers. */
export async function settled(): Promise<void> {
  // React draws only when an `act` ends, and what it draws may start more work.
  for (let quietTurns = 0; quietTurns < 8; quietTurns = isIdle() ? quietTurns + 1 : 0) {
    await act(() => new Promise(resolve => setImmediate(resolve)))
  }
}

/** Runs something that changes the screen, and waits until that has settled. */
export async function perform(action: () => unknown): Promise<void> {
  await act(async () => void action())
  await settled()
}

/** Stands for a screen that the test is not about. It shows "at" and its name. */
export const stub = (name: string) => view(Screen('Test', name, {}, { guests: true }), () => <p>at {name}</p>)

/**
 * Starts the app on a screen. The screens in `views` are used as given; `'real'` loads the app's own. Every other
 * screen of the app is a stub.
 */
export async function startApp(first: string, views: Record<string, ScreenView | ScreenEntry | 'real'> = {}): Promise<void> {
  await unmount()
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', '/')
  const entry = (name: string): ScreenEntry => {
    const given = views[name] === 'real' ? (appScreens[name] as ScreenEntry) : (views[name] ?? stub(name))
    return { load: () => tracked('load' in given ? given.load() : Promise.resolve({ default: given })) }
  }
  await startNavigation(Object.fromEntries(Object.keys({ ...appScreens, ...views }).map(name => [name, entry(name)])), first)
  root = createRoot(document.getElementById('app') as HTMLElement)
  await perform(() => root?.render(<App />))
}

export const goTo = (name: string, inputs: object = {}) => perform(() => openScreen(name as never, inputs as never))

/** Follows a link from a mail or a notification. */
export const followLink = (link: string) => perform(() => openAddress(link))

/** All text on the page. */
export const shown = () => document.body.textContent
export const screenName = () => currentScreen()?.instance.type.part
export const screenInputs = () => currentScreen()?.instance.inputs
export const popupText = () => currentScreen()?.instance.popups.current?.Message

const nameOf = (control: Element) => control.getAttribute('aria-label') ?? control.textContent

/** The control with exactly this name, or else the last one whose text contains it. */
export function control(name: string): HTMLElement {
  const all = [...document.querySelectorAll<HTMLElement>('button, a, label, ion-toggle, ion-segment-button')].filter(
    it => !it.closest('[inert]'),
  )
  const found = all.findLast(it => nameOf(it) === name) ?? all.findLast(it => it.textContent.includes(name))
  if (!found) throw new Error(`There is no control "${name}" in: ${shown()}`)
  return found
}

export const tap = (name: string) => perform(() => control(name).click())

/** Selects the tab with this index. */
export const selectTab = (value: number) =>
  perform(() => document.querySelector('ion-segment')?.dispatchEvent(new CustomEvent('ionChange', { detail: { value } })))

/** Scrolls a `GrowingList` to its end. */
export async function scrollToEnd(): Promise<void> {
  const scroller = await document.querySelector('ion-content')?.getScrollElement()
  if (scroller) scroller.scrollTop = 1000
  await perform(() => document.querySelector('ion-infinite-scroll')?.dispatchEvent(new CustomEvent('ionInfinite')))
}

/** The field with this label. */
export const input = (label: string) => (control(label) as HTMLLabelElement).control as HTMLInputElement

/** Puts a text into the field with this label, or chooses the option with this value. */
export function type(label: string, text: string): Promise<void> {
  const field = input(label)
  return perform(() => {
    // Through the prototype, because React ignores a value that was set on the element itself.
    Reflect.set(Object.getPrototypeOf(field), 'value', text, field)
    field.dispatchEvent(new InputEvent(field.tagName === 'SELECT' ? 'change' : 'input', { bubbles: true }))
  })
}

/** Enters the code of the last text message, and confirms it. */
export async function enterCode(phone: LocalServer): Promise<void> {
  await type('Six-digit code', await phone.latestCode())
  await tap('Confirm')
}

/** Moves the fake timers on. */
export const letTimePass = (milliseconds: number) => perform(() => vi.advanceTimersByTime(milliseconds))

/** Answers the security question and enters the code, as far as the verification asks for them. */
export async function confirmOperation(phone: LocalServer): Promise<void> {
  if (shown().includes('Your answer')) {
    await type('Your answer', ANSWER)
    await tap('Confirm')
  }
  if (shown().includes('Enter your code')) await enterCode(phone)
}
