import { type Stop, simulatedResume } from './bridge'

/** Runs each time the app comes back to the foreground; a page that becomes visible again counts too. */
export function onResume(resumed: () => void): Stop {
  const visible = () => {
    if (document.visibilityState === 'visible') resumed()
  }
  document.addEventListener('visibilitychange', visible)
  const stop = PHONE_BUILD ? () => {} : simulatedResume(resumed)
  return () => {
    document.removeEventListener('visibilitychange', visible)
    stop()
  }
}
