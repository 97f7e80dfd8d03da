import { soon } from '@/flows/soon'
import { boolean, email, longInteger, secret, text } from '@/model/fields'

export const screens = {
  LoginDetails: soon('AccountPage', 'LoginDetails'),
  ChangeEmail: soon('AccountPage', 'ChangeEmail', { CurrentEmail: text() }),
  CEMAILConfirmation: soon('AccountPage', 'CEMAILConfirmation', {
    PopupVar: boolean(),
    EmailAddress: email(),
    EmailNotifID: longInteger(),
    Type: text(),
  }),
  ChangePassword: soon('AccountPage', 'ChangePassword', { Email: email(), SuccessChangePass: boolean() }),
  SecurityQuestions: soon('AccountPage', 'SecurityQuestions', { UserEmail: email(), Redirect: text() }),
  UpdateOptionsSQ: soon('AccountPage', 'UpdateOptionsSQ', {
    IsEmailSent: boolean(),
    EmailNotifID: longInteger(),
    EmailAdd: text(),
    Type: text(),
  }),
  EmailPreference: soon('AccountPage', 'EmailPreference', { InRegisteredEmail: text(), InCardnumber: secret(), InDOVEmail: text() }),
  EmailPreferenceLink: soon('AccountPage', 'EmailPreferenceLink', { InRegisteredEmail: email(), InDOVEmail: text(), InCardnumber: text() }),
  PromoPreference: soon('AccountPage', 'PromoPreference', { Email: email() }),
  AccountSocialNetwork: soon('AccountPage', 'AccountSocialNetwork', { Email: email() }),
}

declare module '@/runtime/screens' {
  interface Journeys {
    credentials: typeof screens
  }
}
