import { soon } from '@/flows/soon'

export const screens = {
  ForgotEmailStep1: soon('ForgotCredentials', 'ForgotEmailStep1'),
  ForgotPasswordStep1: soon('ForgotCredentials', 'ForgotPasswordStep1'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    recovery: typeof screens
  }
}
