import { soon } from '@/flows/soon'

export const screens = {
  SecurityPreferences: soon('Settings', 'SecurityPreferences'),
  Notifications: soon('Settings', 'Notifications'),
  ContactUs: soon('Settings', 'ContactUs'),
  FAQs: soon('Settings', 'FAQs'),
  About: soon('Settings', 'About'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    settings: typeof screens
  }
}
