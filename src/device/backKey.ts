import { services } from '#services'
import type { Stop } from './services'

interface Handler {
  readonly pressed: () => void
  readonly isOverlay: boolean
}

const handlers: Handler[] = []
let stopListening: Stop = () => {}

/**
 * Takes over the phone's back key. Only the newest handler runs, but one of an overlay always comes before those of the
 * screen: a message that opens with its screen is there before the screen is ready. Without any, the phone goes back by itself.
 */
export function onBackKey(pressed: () => void, isOverlay = false): Stop {
  const handler = { pressed, isOverlay }
  if (handlers.length === 0) stopListening = services.onBackKey(() => (handlers.findLast(it => it.isOverlay) ?? handlers.at(-1))?.pressed())
  handlers.push(handler)
  return () => {
    handlers.splice(handlers.indexOf(handler), 1)
    if (handlers.length === 0) stopListening()
  }
}
