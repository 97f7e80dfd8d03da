import { soon } from '@/flows/soon'
import { boolean, email, phoneNumber, secret, text } from '@/model/fields'
import { screen } from '@/runtime/screens'

export const screens = {
  UpdateOptions: screen(() => import('./UpdateOptions.view')),
  UpdateProfile: soon('AccountPage', 'UpdateProfile', {
    ShowSuccess: boolean(),
    ShowFailed: boolean(),
    FailedMessage: text(),
    EmailNtify: email(),
    Cardno: secret(),
    NewMobile: phoneNumber(),
    InWithSocialEmail: text(),
  }),
  DownloadPersonalDetails: soon('AccountPage', 'DownloadPersonalDetails'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    profile: typeof screens
  }
}
