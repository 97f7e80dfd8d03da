import { type Stop, simulatedBackKey } from './bridge'

/** Hears the phone's back key in place of the phone's own going back. */
export function onBackKey(pressed: () => void): Stop {
  if (!PHONE_BUILD) return simulatedBackKey(pressed)
  const listening = import('@capacitor/app').then(({ App }) => App.addListener('backButton', pressed))
  return () => void listening.then(listener => listener.remove())
}
