import { soon } from '@/flows/soon'
import { integer, phoneNumber, secret, text } from '@/model/fields'

export const screens = {
  RegStep1: soon('Registration', 'RegStep1'),
  RegStep2: soon('Registration', 'RegStep2', {
    CardNumber: secret(),
    NameOnCard: text(),
    TAVOType: integer(),
    MobileNumber: phoneNumber(),
  }),
  RegStep3: soon('Registration', 'RegStep3', {
    CardNumberStep1: secret(),
    NameOnCard: text(),
    TAVOType: integer(),
    ReqMobile: phoneNumber(),
  }),
}

declare module '@/runtime/screens' {
  interface Journeys {
    registration: typeof screens
  }
}
