/*
 * Maps the common screens to lazy loaders and registers them in `Journeys`.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  Splash: screen(() => import('./Splash.view')),
  TavoWebInApp: screen(() => import('./TavoWebInApp.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    common: typeof screens
  }
}
