import { soon } from '@/flows/soon'
import { secret, text } from '@/model/fields'

export const screens = {
  OSScreen: soon('OnlineSelling', 'OSScreen'),
  OnlineRenewal: soon('AccountPage', 'OnlineRenewal'),
  IPAY88: soon('Common', 'IPAY88', { URL: secret(), Request: text() }),
}

declare module '@/runtime/screens' {
  interface Journeys {
    membership: typeof screens
  }
}
