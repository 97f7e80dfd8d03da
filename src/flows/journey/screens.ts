import { soon } from '@/flows/soon'

export const screens = {
  StampsList: soon('Journey', 'StampsList', {}, 'journey'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    journey: typeof screens
  }
}
