// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { longInteger, text } from '../model/fields'
import { App } from './App'
import { traces } from './errors'
import { shownFeedback } from './feedback'
import { openScreen, type ScreenEntry, startNavigation } from './navigation'
import { Block, Screen } from './part'
import type { Query } from './query'
import { view } from './view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

let log: string[] = []
let root: Root

class Card extends Block('Test', 'Card', { Id: longInteger(), Title: text('untitled') }, { OnTap: [longInteger()] }) {
  override OnInitialize() {
    log.push(`card ${this.Id} initialised`)
  }
  override OnReady() {
    log.push(`card ${this.Id} ready`)
  }
  override OnParametersChanged() {
    log.push(`card ${this.Id} ${this.Title} changed`)
  }
  override OnDestroy() {
    log.push('card gone')
  }
  async Tap() {
    await this.OnTap(this.Id)
    log.push('tapped')
    if (this.Id === 13) throw new Error('unlucky')
  }
}
const CardView = view(Card, (card, { children }: { children?: string }) => (
  <button type="button" onClick={card.Tap}>
    {card.Title}
    {children}
  </button>
))

class List extends Screen('Test', 'List', { First: longInteger(1) }) {
  Title = 'one'
  Rows: Query<readonly number[]> = this.query(async limit => Array.from({ length: limit }, (_, at) => at), {
    limit: 2,
    after: () => log.push('rows in'),
  })
  override OnReady() {
    log.push('list ready')
    this.whileHere(() => log.push('list stops'))
  }
  async Tapped(id: number) {
    await Promise.resolve()
    log.push(`host heard ${id}`)
    this.Title = 'two'
  }
}
const ListView = view(List, list => (
  <main>
    <CardView Id={list.First} Title={list.Title} OnTap={list.Tapped}>
      {` of ${list.Rows.value.length}`}
    </CardView>
  </main>
))

class Starting extends Screen('Test', 'Starting') {
  override OnInitialize() {
    void openScreen('List' as never, { First: 5 } as never)
  }
}

const entry = (draw: unknown): ScreenEntry => ({ load: async () => ({ default: draw }) })
const screens = {
  List: entry(ListView),
  Starting: entry(view(Starting, () => <p>starting</p>)),
  Members: entry(view(Screen('Test', 'Members', {}, { membersOnly: true }), () => <p>members</p>)),
  Login: entry(view(Screen('Test', 'Login'), () => <p>sign in first</p>)),
  Broken: { load: async () => Promise.reject(new Error('no connection')) },
}
const open = (name: string, inputs = {}) => act(() => openScreen(name as never, inputs as never))
const shown = () => document.body.textContent
const settled = () => act(() => new Promise(resolve => setTimeout(resolve, 20)))

beforeEach(async () => {
  log = []
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', '/')
  await startNavigation(screens, 'List')
  root = createRoot(document.getElementById('app') as HTMLElement)
  await act(async () => root.render(<App />))
  await settled()
})

afterEach(() => act(async () => root.unmount()))

test('a screen is ready after its blocks, redraws when a field is set, and tells a block only of inputs that change', async () => {
  expect(log.filter(entry => entry !== 'rows in')).toEqual(['card 1 initialised', 'card 1 ready', 'list ready'])
  expect(shown()).toContain('one of 2')
  log = []
  await act(async () => document.querySelector('button')?.click())
  await settled()
  expect(log).toEqual(['host heard 1', 'card 1 two changed', 'tapped'])
  expect(shown()).toContain('two of 2')
})

test('an error goes from the block to the flow, and the member reads of it', async () => {
  await open('List', { First: 13 })
  await act(async () => document.querySelector('button')?.click())
  await settled()
  expect(traces.at(-1)).toEqual({ name: 'Test', message: 'unlucky', exception: 'Error' })
  expect(shownFeedback()?.text).toBe('Something went wrong. Please try again.')
})

test('leaving ends what the screen started; back opens it anew with the inputs it had', async () => {
  await open('List', { First: 7 })
  await settled()
  log = []
  await open('Login')
  expect(log.sort()).toEqual(['card gone', 'list stops'])
  history.back()
  await settled()
  expect(log).toContain('card 7 initialised')
})

test('a screen that opens another while it starts gets no place in the history', async () => {
  const before = history.length
  await open('Starting')
  await settled()
  expect(log).toContain('card 5 initialised')
  expect(history.length).toBe(before + 1)
})

test('guests who open a screen for members are asked to sign in; a screen whose code does not come leaves the old one', async () => {
  await open('Members')
  await settled()
  expect(shown()).toContain('sign in first')
  await open('Broken')
  await settled()
  expect(shown()).toContain('sign in first')
  expect(shownFeedback()?.text).toContain('could not be opened')
})
