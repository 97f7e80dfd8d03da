/*
 * Gives each screen of this flow its name and a loader for its view. The dynamic imports keep the
 * views from loading along with this table.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  LoginDetails: screen(() => import('./LoginDetails.view')),
  ChangeEmail: screen(() => import('./ChangeEmail.view')),
  CEMAILConfirmation: screen(() => import('./CEMAILConfirmation.view')),
  ChangePassword: screen(() => import('./ChangePassword.view')),
  SecurityQuestions: screen(() => import('./SecurityQuestions.view')),
  UpdateOptionsSQ: screen(() => import('./UpdateOptionsSQ.view')),
  EmailPreference: screen(() => import('./EmailPreference.view')),
  EmailPreferenceLink: screen(() => import('./EmailPreferenceLink.view')),
  PromoPreference: screen(() => import('./PromoPreference.view')),
  AccountSocialNetwork: screen(() => import('./AccountSocialNetwork.view')),
}

/**
 * Merges the table's type into Journeys, so a screen added above is known there without a second
 * list.
 */
declare module '@/runtime/screens' {
  interface Journeys {
    credentials: typeof screens
  }
}
