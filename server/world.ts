import { randomUUID } from 'node:crypto'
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

  now(): Date {
    return new Date(Date.now() + this.ahead * 1000)
  }

  session(id: string | undefined): Session {
    const known = id && this.sessions.get(id)
    if (known) return known
    const session = { id: randomUUID(), userId: 0 }
    this.sessions.set(session.id, session)
    return session
  }
}
