/*
 * Loads each perk screen through its own dynamic import, and merges the map's type into `Journeys`
 * under the key `perks`.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  PerksHomepage: screen(() => import('./PerksHomepage.view')),
  PerksNearYou: screen(() => import('./PerksNearYou.view')),
  PerksDetails: screen(() => import('./PerksDetails.view')),
  PerksSaved: screen(() => import('./PerksSaved.view')),
  PerksTransaction: screen(() => import('./PerksTransaction.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    perks: typeof screens
  }
}
