import { randomUUID } from 'node:crypto'
import { Catalogue } from './catalogue/catalogue'
import { type Members, sampleMembers } from './members/members'
import type { Progress } from './members/rights'
import type { Message } from './outbox'

/** One app's session; a guest has one too. */
export interface Session {
  readonly id: string
  /** The signed-in member, 0 for a guest. */
  userId: number
  progress: Progress
  /** The phone that asks, as it names itself. */
  userAgent: string
}

/** Everything that the server keeps, in memory. */
export class World {
  /** How far the server's clock is ahead of the machine's, in seconds. */
  ahead = 0
  readonly sessions = new Map<string, Session>()
  readonly outbox: Message[] = []
  readonly members: Members = sampleMembers(this)
  catalogue = new Catalogue(this)
  /** Where phones reach this server; the pictures that they load by address are there. */
  address = ''

  /** The server's time, in the form in which it travels. */
  now(days = 0, seconds = 0): string {
    const at = new Date(Date.now() + (this.ahead + seconds) * 1000)
    at.setDate(at.getDate() + days)
    const two = (value: number) => String(value).padStart(2, '0')
    const day = [at.getFullYear(), two(at.getMonth() + 1), two(at.getDate())].join('-')
    return `${day} ${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`
  }

  send(message: Omit<Message, 'at'>): void {
    this.outbox.push({ ...message, at: this.now() })
  }

  session(id: string | undefined): Session {
    const known = id && this.sessions.get(id)
    if (known) return known
    return { id: randomUUID(), userId: 0, progress: {}, userAgent: '' }
  }
}
