import { soon } from '@/flows/soon'
import { boolean, email } from '@/model/fields'

export const screens = {
  LoginDetails: soon('AccountPage', 'LoginDetails'),
  ChangePassword: soon('AccountPage', 'ChangePassword', { Email: email(), SuccessChangePass: boolean() }),
  SecurityQuestions: soon('AccountPage', 'SecurityQuestions'),
  PromoPreference: soon('AccountPage', 'PromoPreference'),
  AccountSocialNetwork: soon('AccountPage', 'AccountSocialNetwork'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    credentials: typeof screens
  }
}
