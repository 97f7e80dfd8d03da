import { Catalogue } from './catalogue/catalogue'
import type { Clock } from './clock'
import type { Members } from './members/records'
import { sampleMembers } from './members/sampleMembers'
import type { Message } from './outbox'
import type { Session } from './session'

const journeyStates: ((world: World) => unknown)[] = []

/** Everything that the server stores. It lives in memory; a reset makes a new one. */
export class World implements Clock {
  /** How many seconds the server's clock is ahead of the machine's. */
  ahead = 0
  readonly sessions = new Map<string, Session>()
  readonly outbox: Message[] = []
  readonly members: Members = sampleMembers(this)
  catalogue = new Catalogue(this)
  /** The origin under which phones reach this server. */
  address = ''

  constructor() {
    // Create all sample data now. Its dates count from today, and a tester may move the clock later.
    for (const state of journeyStates) state(this)
  }

  now(days = 0, seconds = 0): string {
    const at = new Date(Date.now() + (this.ahead + seconds) * 1000)
    at.setDate(at.getDate() + days)
    const two = (value: number) => String(value).padStart(2, '0')
    const day = [at.getFullYear(), two(at.getMonth() + 1), two(at.getDate())].join('-')
    return `${day} ${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`
  }

  day(days = 0): string {
    return this.now(days).slice(0, 10)
  }

  send(message: Omit<Message, 'at'>): void {
    this.outbox.push({ ...message, at: this.now() })
  }
}

/** Data that belongs to one journey: `const stamps = journeyState(world => sampleStamps(world))`, then `stamps(world)`. */
export function journeyState<T>(create: (world: World) => T): (world: World) => T {
  const states = new WeakMap<World, T>()
  const state = (world: World) => {
    if (!states.has(world)) states.set(world, create(world))
    return states.get(world) as T
  }
  journeyStates.push(state)
  return state
}
