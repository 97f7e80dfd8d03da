import type { AnyPart } from '../runtime/life'
import type { ScreenEntry } from '../runtime/navigation'
import type { OnboardScreen } from './signin/OnboardScreen'
import { soon } from './soon'

const screen = <C extends AnyPart>(load: ScreenEntry['load']): ScreenEntry<C> => ({ load })

/** Every screen by its name: its code is loaded when it is first opened. */
export const screens = {
  OnboardScreen: screen<typeof OnboardScreen>(() => import('./signin/OnboardScreen.view')),
  Login: soon('MainFlow', 'Login'),
  RegStep1: soon('Registration', 'RegStep1'),
  Home: soon('MainFlow', 'Home'),
}

declare module '../runtime/navigation' {
  interface App {
    screens: typeof screens
  }
}
