/*
 * Registers both history screens, importing each view on demand, and adds their types to Journeys.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  TransactionHistory: screen(() => import('./TransactionHistory.view')),
  TransactionHistory_BAK: screen(() => import('./TransactionHistory_BAK.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    history: typeof screens
  }
}
