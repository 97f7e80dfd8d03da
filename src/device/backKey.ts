import type { Stop } from './bridge'
import { simulatedBackKey } from './bridge'

const handlers: (() => void)[] = []
let stopListening: Stop = () => {}

function listen(pressed: () => void): Stop {
  if (!PHONE_BUILD) return simulatedBackKey(pressed)
  const listening = import('@capacitor/app').then(({ App }) => App.addListener('backButton', pressed))
  return () => void listening.then(listener => listener.remove())
}

/** Takes over the phone's back key. Only the newest handler runs. Without any, the phone goes back by itself. */
export function onBackKey(pressed: () => void): Stop {
  if (handlers.length === 0) stopListening = listen(() => handlers.at(-1)?.())
  handlers.push(pressed)
  return () => {
    handlers.splice(handlers.indexOf(pressed), 1)
    if (handlers.length === 0) stopListening()
  }
}
