/*
 * Lists the transfer form as a screen behind a dynamic import.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  PTScreen: screen(() => import('./PTScreen.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    transfer: typeof screens
  }
}
