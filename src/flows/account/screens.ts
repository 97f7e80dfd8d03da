/*
 * Maps the account screens to loaders that import a view on demand, and adds their names to the
 * `Journeys` type.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  CardDetails: screen(() => import('./CardDetails.view')),
  AddCard: screen(() => import('./AddCard.view')),
  BlockCard: screen(() => import('./BlockCard.view')),
  CardChanges: screen(() => import('./CardChanges.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    account: typeof screens
  }
}
