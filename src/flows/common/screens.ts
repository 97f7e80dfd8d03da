import { screen } from '@/runtime/screens'

export const screens = {
  TavoWebInApp: screen(() => import('./TavoWebInApp.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    common: typeof screens
  }
}
