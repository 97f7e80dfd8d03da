/*
 * Loads the two home screens through dynamic imports, and adds their types to Journeys.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  Home: screen(() => import('./Home.view')),
  UnverifiedHome: screen(() => import('./UnverifiedHome.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    home: typeof screens
  }
}
