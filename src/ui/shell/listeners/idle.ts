import { openScreen, unhandled } from '@/runtime/navigation'
import { after } from '@/runtime/timers'
import { LogoutCurrentUser } from '@/session/signOut'

/** Signs out after a time without a touch. There is one such timer; starting it stops the one before. */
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

/** Listens to every touch and mouse press, also those that a control stops from bubbling. */
export function onTouch(touched: (target: Node) => void): () => void {
  const press = (event: PointerEvent) => touched(event.target as Node)
  window.addEventListener('pointerdown', press, true)
  return () => window.removeEventListener('pointerdown', press, true)
}
