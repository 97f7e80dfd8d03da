import { services } from '#services'
import type { Stop } from './services'

const handlers: (() => void)[] = []
let stopListening: Stop = () => {}

/** Takes over the phone's back key. Only the newest handler runs. Without any, the phone goes back by itself. */
export function onBackKey(pressed: () => void): Stop {
  if (handlers.length === 0) stopListening = services.onBackKey(() => handlers.at(-1)?.())
  handlers.push(pressed)
  return () => {
    handlers.splice(handlers.indexOf(pressed), 1)
    if (handlers.length === 0) stopListening()
  }
}
