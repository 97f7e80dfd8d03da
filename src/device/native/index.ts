import type { Services } from '@/device/services'
import { analyticsServices } from './analytics'
import { appServices } from './app'
import { post } from './http'
import { pushServices } from './push'

/** The services of a real phone. Plug-ins that few screens need are loaded at their first use. */
export const services: Services = {
  ...appServices,
  ...analyticsServices,
  ...pushServices,
  post,
  openExternal: async (...args) => (await import('./browser')).openExternal(...args),
  openInApp: async (...args) => (await import('./browser')).openInApp(...args),
  clearInApp: async () => (await import('./browser')).clearInApp(),
  download: async (...args) => (await import('./files')).download(...args),
  openFile: async (...args) => (await import('./files')).openFile(...args),
  hasSignIn: async (...args) => (await import('./social')).socialServices.hasSignIn(...args),
  removeDownloads: async () => (await import('./files')).removeDownloads(),
  facebookLogin: async (...args) => (await import('./social')).socialServices.facebookLogin(...args),
  facebookProfile: async (...args) => (await import('./social')).socialServices.facebookProfile(...args),
  googleLogin: async (...args) => (await import('./social')).socialServices.googleLogin(...args),
  databaseKey: async () => (await import('./key')).storedKey(),
}
