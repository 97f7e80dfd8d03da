import type { Hono } from 'hono'
import type { Answer } from './dispatch'
import type { World } from './world'

/** What a file in `answers/` may export. Every file there is picked up, so a new journey edits no common file. */
interface Journey {
  readonly answers: readonly Answer[]
  /** Adds pages and testers' addresses of its own. */
  readonly routes?: (app: Hono, world: () => World) => void
  /** Lines that `npm start` prints for testers. */
  readonly hints?: readonly string[]
}

export const journeys = Object.values(import.meta.glob<Journey>(['./answers/*.ts', '!**/*.test.ts'], { eager: true }))

/** The text that the server prints when it starts. */
export const startMessage = (address: string) =>
  [
    `TAVO runs on ${address}`,
    ...journeys.flatMap(({ hints }) => hints?.join('\n') ?? []),
    `Text messages, mails and pushes: ${address}/local/outbox`,
  ].join('\n\n')
