/*
 * Maps the names of the profile screens to loaders that import a view on demand, and adds the
 * map's type to the app's journeys.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  UpdateOptions: screen(() => import('./UpdateOptions.view')),
  UpdateProfile: screen(() => import('./UpdateProfile.view')),
  UpdateProfileArticleVII: screen(() => import('./UpdateProfileArticleVII.view')),
  DownloadPersonalDetails: screen(async () => ({ default: (await import('./download.view')).DownloadPersonalDetails })),
  DownloadPersonalDetailsOLD: screen(async () => ({ default: (await import('./download.view')).DownloadPersonalDetailsOLD })),
}

declare module '@/runtime/screens' {
  interface Journeys {
    profile: typeof screens
  }
}
