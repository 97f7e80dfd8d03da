import { randomUUID } from 'node:crypto'
import type { Message } from './outbox'
import { sampleImages } from './sample/images'

/** One app's session; a guest has one too. */
export interface Session {
  readonly id: string
  /** The signed-in member, 0 for a guest. */
  userId: number
}

/** Everything that the server keeps, in memory. */
export class World {
  /** How far the server's clock is ahead of the machine's, in seconds. */
  ahead = 0
  readonly sessions = new Map<string, Session>()
  readonly images = sampleImages()

  readonly outbox: Message[] = []

  /** The server's time, in the form in which it travels. */
  now(days = 0): string {
    const at = new Date(Date.now() + this.ahead * 1000)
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
    const session = { id: randomUUID(), userId: 0 }
    this.sessions.set(session.id, session)
    return session
  }
}
