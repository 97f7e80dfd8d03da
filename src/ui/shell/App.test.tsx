// @vitest-environment happy-dom
import { goTo, perform, settled, shown, startApp } from '@tests/harness/screen'
import { beforeEach, expect, test, vi } from 'vitest'
import { longInteger, text } from '@/model/fields'
import { traces } from '@/runtime/errors'
import { currentFeedback } from '@/runtime/feedback'
import { setUserId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import { Block, Screen } from '@/runtime/part'
import type { Query } from '@/runtime/query'
import { view } from '@/runtime/view'

let log: string[] = []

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

class List extends Screen('Test', 'List', { First: longInteger(1) }, { guests: true }) {
  Title = 'one'
  Rows: Query<readonly number[]> = this.query(async limit => Array.from({ length: limit }, (_, at) => at), {
    limit: 2,
    after: () => log.push('rows in'),
  })
  override OnReady() {
    log.push('list ready')
    this.onLeave(() => log.push('list stops'))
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

class Starting extends Screen('Test', 'Starting', {}, { guests: true }) {
  override OnInitialize() {
    void openScreen('List' as never, { First: 5 } as never)
  }
}

const screens = {
  List: ListView,
  Starting: view(Starting, () => <p>starting</p>),
  Members: view(Screen('Test', 'Members'), () => <p>members</p>),
  Login: view(Screen('Test', 'Login', {}, { guests: true }), () => <p>sign in first</p>),
  Broken: { load: async () => Promise.reject(new Error('no connection')) },
}

beforeEach(async () => {
  log = []
  await startApp('List', screens)
})

test('a screen is ready after its blocks, redraws when a field is set, and tells a block only of inputs that change', async () => {
  expect(log.filter(entry => entry !== 'rows in')).toEqual(['card 1 initialised', 'card 1 ready', 'list ready'])
  expect(shown()).toContain('one of 2')
  log = []
  await perform(() => document.querySelector('button')?.click())
  expect(log).toEqual(['host heard 1', 'card 1 two changed', 'tapped'])
  expect(shown()).toContain('two of 2')
})

test('an error goes from the block to the flow, and the member reads of it', async () => {
  await goTo('List', { First: 13 })
  await perform(() => document.querySelector('button')?.click())
  expect(traces.at(-1)).toEqual({ name: 'Test', message: 'unlucky', exception: 'Error' })
  expect(currentFeedback()?.text).toBe('Something went wrong. Please try again.')
})

test('leaving ends what the screen started; back opens it anew with the inputs it had', async () => {
  await goTo('List', { First: 7 })
  await settled()
  log = []
  await goTo('Login')
  expect(log.sort()).toEqual(['card gone', 'list stops'])
  await perform(() => history.back())
  expect(log).toContain('card 7 initialised')
})

test('back does not open a screen with the inputs of the member before', async () => {
  await goTo('List', { First: 7 })
  await goTo('Login')
  setUserId(9)
  log = []
  await perform(() => history.back())
  expect(log).toContain('card 1 initialised')
  setUserId(0)
})

test('a screen that opens another while it starts gets no place in the history', async () => {
  const before = history.length
  await goTo('Starting')
  await settled()
  expect(log).toContain('card 5 initialised')
  expect(history.length).toBe(before + 1)
})

test('a screen that is opened while an earlier one still removes others from the history is the one that stays', async () => {
  await goTo('Login')
  vi.spyOn(history, 'go').mockImplementationOnce(() => {})
  await perform(() => openScreen('List' as never, { First: 5 } as never, { insteadOf: 'List' }))
  await goTo('Login')
  await perform(() => dispatchEvent(new PopStateEvent('popstate')))
  expect(shown()).toContain('sign in first')
})

test('guests who open a screen for members are asked to sign in; a screen whose code does not come leaves the old one', async () => {
  await goTo('Members')
  await settled()
  expect(shown()).toContain('sign in first')
  await goTo('Broken')
  await settled()
  expect(shown()).toContain('sign in first')
  expect(currentFeedback()?.text).toContain('could not be opened')
})
