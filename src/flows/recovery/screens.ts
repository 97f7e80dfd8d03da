/*
 * Maps screen names to functions that import their views, so a view's code is not loaded before
 * its function runs. Journeys takes its type from this map.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  ForgotEmailStep1: screen(() => import('./ForgotEmailStep1.view')),
  ForgotEmailStep2: screen(() => import('./ForgotEmailStep2.view')),
  ForgotPasswordStep1: screen(() => import('./ForgotPasswordStep1.view')),
  ForgotPasswordStep2: screen(() => import('./ForgotPasswordStep2.view')),
  ResetPassword: screen(() => import('./ResetPassword.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    recovery: typeof screens
  }
}
