import { screen } from '@/runtime/screens'

export const screens = {
  VCscreen: screen(() => import('./VCscreen.view')),
  VCscreenOld: screen(() => import('./VCscreenOld.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    virtualCard: typeof screens
  }
}
