/*
 * Maps the names of the settings screens to views that are imported on demand, and adds the type
 * of this map to the shared `Journeys` interface.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  SecurityPreferences: screen(() => import('./SecurityPreferences.view')),
  Notifications: screen(() => import('./Notifications.view')),
  ContactUs: screen(() => import('./ContactUs.view')),
  FAQs: screen(() => import('./FAQs.view')),
  About: screen(() => import('./About.view')),
  PrivacyPolicy: screen(() => import('./PrivacyPolicy.view')),
  TermsAndConditions: screen(() => import('./TermsAndConditions.view')),
}

/**
 * Merges with the interface in that module, so a new entry above is typed without a change here.
 */
declare module '@/runtime/screens' {
  interface Journeys {
    settings: typeof screens
  }
}
