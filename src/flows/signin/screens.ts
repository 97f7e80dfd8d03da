import { screen } from '@/runtime/screens'

export const screens = {
  OnboardScreen: screen(() => import('./OnboardScreen.view')),
  Login: screen(() => import('./Login.view')),
  LoginValidationStage1: screen(() => import('./LoginValidationStage1.view')),
  LoginValidationStage2: screen(() => import('./LoginValidationStage2.view')),
  LoginValidationStage3: screen(() => import('./LoginValidationStage3.view')),
  LoginValidationStage4: screen(() => import('./LoginValidationStage4.view')),
  LoginOTP: screen(() => import('./LoginOTP.view')),
  LoginValidationStage5: screen(() => import('./LoginValidationStage5.view')),
  LoginValidationStage6: screen(() => import('./LoginValidationStage6.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    signin: typeof screens
  }
}
