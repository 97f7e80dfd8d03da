/*
 * Turns the verification steps into screen entries that import one shared view module and pick the
 * export with the step's name.
 */
import type { ScreenEntry } from '@/runtime/screens'
import type * as steps from './steps'

/** The verification steps are small and alike, so they load together. */
const step = <N extends keyof typeof steps>(name: N) =>
  ({ load: async () => ({ default: (await import('./steps.view'))[name] }) }) as unknown as ScreenEntry<(typeof steps)[N]>

/**
 * Key and argument must be the same name. `PTOTP: step('FCOTP')` would show the wrong step.
 */
export const screens = {
  OneTimePassword: step('OneTimePassword'),
  AccountSmsCode: step('AccountSmsCode'),
  PTOTP: step('PTOTP'),
  OSOneTimePassword: step('OSOneTimePassword'),
  RegOTP: step('RegOTP'),
  FCOTP: step('FCOTP'),
  ChangePassOTP: step('ChangePassOTP'),
  AccountSecurityQuestions: step('AccountSecurityQuestions'),
  PTSecurityQuestions: step('PTSecurityQuestions'),
  ChangePassSecQuestion: step('ChangePassSecQuestion'),
  FCSecurityQuestion: step('FCSecurityQuestion'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    verify: typeof screens
  }
}
