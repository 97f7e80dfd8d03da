/*
 * Ties each screen name of the journey to a deferred import, so that a view loads only when its
 * function runs, and adds these names to the runtime's `Journeys` type.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  StampsList: screen(() => import('./StampsList.view')),
  TavoCircle: screen(() => import('./TavoCircle.view')),
  MilestoneHistory: screen(() => import('./MilestoneHistory.view')),
  JourneyTerms: screen(() => import('./JourneyTerms.view')),
  ClaimedJourney: screen(() => import('./ClaimedJourney.view')),
  JourneyWebInApp: screen(() => import('./JourneyWebInApp.view')),
  ContactUsJourney: screen(() => import('./ContactUsJourney.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    journey: typeof screens
  }
}
