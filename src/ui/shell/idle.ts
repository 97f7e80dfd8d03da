import { openScreen, unhandled } from '../../runtime/navigation'
import { after } from '../../runtime/timers'
import { LogoutCurrentUser } from '../../session/signOut'

/**
 * Signs out after a while without a touch. The whole app has one such timer: starting it ends the one before,
 * whichever screen started that.
 */
export const signOutAfter = (milliseconds: number) => after(milliseconds, () => void expire(), 'idle')

async function expire(): Promise<void> {
  try {
    await LogoutCurrentUser()
    await openScreen('Login')
  } catch (error) {
    // Without a connection the member stays signed in; the next touch starts the time anew.
    unhandled('Common', error, false)
  }
}

/** Hears each touch and mouse press, also one that a control keeps to itself. */
export function onTouch(touched: (target: Node) => void): () => void {
  const press = (event: PointerEvent) => touched(event.target as Node)
  window.addEventListener('pointerdown', press, true)
  return () => window.removeEventListener('pointerdown', press, true)
}
