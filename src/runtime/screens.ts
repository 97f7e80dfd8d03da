import type { Exact } from '@/model/fields'
import type { AnyPart } from './instance'
import type { Draw } from './view'

/** Each journey adds its own `screens.ts` here, so `open()` knows the names and inputs of all screens. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the journeys
export interface Journeys {}

type Intersection<U> = (U extends unknown ? (all: U) => void : never) extends (all: infer I) => void ? I : never
type Screens = Intersection<Journeys[keyof Journeys]>

export type ScreenName = keyof Screens & string
export type ScreenInputs<N extends ScreenName> = Screens[N] extends ScreenEntry<infer C> ? Exact<ReturnType<C['inputs']>> : never

/** What a screen's view file exports as its default. */
export interface ScreenView<C extends AnyPart = AnyPart> {
  readonly type: C
  readonly draw: Draw
}

export interface ScreenEntry<C extends AnyPart = AnyPart> {
  readonly load: () => Promise<{ default: ScreenView<C> }>
}

export type ScreenList = { readonly [name: string]: ScreenEntry }

/** One line of a journey's list. The code is loaded when the screen is first opened. */
export const screen = <C extends AnyPart>(load: () => Promise<{ default: ScreenView<C> }>): ScreenEntry<C> => ({ load })
