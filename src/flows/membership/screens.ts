/*
 * Maps three membership screens to views that load on demand, and adds them to the runtime's
 * journey types.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  OSScreen: screen(() => import('./OSScreen.view')),
  OnlineRenewal: screen(() => import('./OnlineRenewal.view')),
  IPAY88: screen(() => import('./IPAY88.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    membership: typeof screens
  }
}
