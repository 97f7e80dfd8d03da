import { screen } from '@/runtime/screens'

export const screens = {
  RegStep1: screen(() => import('./RegStep1.view')),
  RegStep2: screen(() => import('./RegStep2.view')),
  RegStep3: screen(() => import('./RegStep3.view')),
  RegSecurityQuestion: screen(() => import('./RegSecurityQuestion.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    registration: typeof screens
  }
}
