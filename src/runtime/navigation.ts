import { reaction } from 'mobx'
import type { AnyRecord, Exact, Field } from '../model/fields'
import { MemberChanged, NotRegistered, sentence, trace } from './errors'
import { showFeedback } from './feedback'
import { type AnyPart, Life } from './life'
import { live } from './live'
import { userId } from './member'
import { after } from './timers'

/** The app's screens are declared in `flows/screens.ts`, which adds itself here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the flows
export interface App {}
type Screens = App extends { screens: infer S } ? S : Record<never, never>
export type ScreenName = keyof Screens & string
export type ScreenInputs<N extends ScreenName> = Screens[N] extends ScreenEntry<infer C> ? Exact<ReturnType<C['inputs']>> : never

/** A screen's view, as its file exports it. */
export interface ScreenView {
  readonly type: AnyPart
  readonly draw: (part: never, slots: never) => unknown
}

export interface ScreenEntry<C extends AnyPart = AnyPart> {
  readonly load: () => Promise<{ default: unknown }>
  readonly screen?: C
}

interface Shown {
  readonly id: number
  readonly life: Life
  readonly draw: ScreenView['draw']
}

interface Place {
  readonly name: string
  readonly inputs: object
}

const MODULE = '/RiROZAd2/'
const state = live({ shown: undefined as Shown | undefined })
const history = globalThis.history as History | undefined

let screens: { readonly [name: string]: ScreenEntry } = {}
let first = ''
/** Where the member has been; inputs stay here, in memory. */
let places: (Place | undefined)[] = []
let at = 0
let turn = 0
/** Since the screen opened, somebody has touched it: what it opens now is a step of theirs. */
let touched = false
/** The history goes back for the app itself: there is nothing to show on the way. */
let rewinding = false

/** Back opens a screen with the inputs that it had in the end. */
function keepInputs({ type, given, part }: Life): void {
  for (const [name] of type.inputs.all) Reflect.set(given, name, Reflect.get(part, name))
}

export const shownScreen = () => state.shown

export function addressOf(name: string): string {
  return MODULE + name
}

/** Name and inputs of an address from outside. Inputs marked secret are never taken from one. */
function fromAddress(address: string): Place & { brought: Record<string, string> } {
  const { pathname, searchParams } = new URL(address, 'http://app')
  const name = pathname.startsWith(MODULE) ? pathname.slice(MODULE.length) : pathname.slice(1)
  return { name: Object.hasOwn(screens, name) ? name : first, inputs: {}, brought: Object.fromEntries(searchParams) }
}

function readInputs(type: AnyRecord, brought: Record<string, string>): object {
  const read = (field: Field, text: string) => {
    if (field.kind === 'Boolean') return text.toLowerCase() === 'true' || text === '1'
    if (typeof field.initial !== 'number') return text
    return Number.isSafeInteger(Number(text)) || field.kind === 'Decimal' ? Number(text) || 0 : 0
  }
  const known = type.all.filter(([name, field]) => brought[name] !== undefined && !field.secret && typeof field.initial !== 'object')
  return Object.fromEntries(known.map(([name, field]) => [name, read(field, brought[name] as string)]))
}

/**
 * The new screen takes the place of the last one of that name, and of all that was opened since: no way leads
 * back to them. Of several names the first counts that the member has been to; without any, the screen they are on.
 */
export interface Opening {
  insteadOf?: string | readonly string[]
}

type Way = ({ move: 'push' } & Opening) | { move: 'replace' } | { move: 'to'; at: number }

/** Moves through the browser's history and shows nothing on the way. */
async function travel(steps: number): Promise<void> {
  if (history && steps !== 0) {
    rewinding = true
    const moved = new Promise<unknown>(resolve => {
      window.addEventListener('popstate', resolve, { once: true })
      // A page in a frame may have taken steps of its own; a wrong count must not hold up the member.
      after(1000, () => resolve(undefined))
    })
    history.go(steps)
    await moved
    rewinding = false
  }
}

async function show(place: Place & { brought?: Record<string, string> }, way: Way, address = addressOf(place.name)): Promise<void> {
  turn += 1
  const mine = turn
  // A screen that opens another while it starts gives its place in the history to it.
  const passing = !state.shown || !(touched || state.shown.life.started)
  let loaded: ScreenView
  try {
    loaded = (await (screens[place.name] as ScreenEntry).load()).default as ScreenView
  } catch (error) {
    trace(`Navigation.${place.name}`, error)
    if (!state.shown) throw error
    if (mine !== turn) return
    showFeedback('error', 'This page could not be opened. Please check your internet connection.')
    if (way.move === 'to') await travel(at - way.at)
    return
  }
  // Somebody has gone elsewhere while the code was on its way.
  if (mine !== turn) return
  const { type, draw } = loaded
  if (type.membersOnly && userId() === 0) {
    if (way.move !== 'to') return unhandled(type.flow, new NotRegistered(), false)
    // The history has moved already, and back has to lead on from here.
    at = way.at
    return show({ name: 'Login', inputs: {} }, { move: 'replace' })
  }
  const inputs = { ...type.inputs(), ...place.inputs, ...readInputs(type.inputs, place.brought ?? {}) }

  const { insteadOf } = way as Opening
  if (insteadOf) {
    const been = places.slice(0, at + 1)
    const found = [insteadOf].flat().map(name => been.findLastIndex(earlier => earlier?.name === name))
    const target = found.find(index => index >= 0) ?? at
    await travel(target - at)
    at = target
  }
  const replacing = insteadOf !== undefined || way.move === 'replace' || (way.move === 'push' && passing)
  if (way.move === 'to') at = way.at
  else if (!replacing) at += 1
  // After a reload, the earlier ones are only known to the browser.
  places = places.slice(0, at)
  places[at] = { name: place.name, inputs }
  if (way.move !== 'to') history?.[replacing ? 'replaceState' : 'pushState']({ at }, '', address)

  if (state.shown) keepInputs(state.shown.life)
  state.shown?.life.leave()
  touched = false
  state.shown = { id: mine, life: new Life(type, inputs, (error, left) => unhandled(type.flow, error, left)), draw }
}

export function openScreen<N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>> = {}, how: Opening = {}): Promise<void> {
  return show({ name, inputs }, { move: 'push', ...how })
}

/**
 * Opens the screen that a notification names: `/RiROZAd2/Coupons?...`, also behind a scheme of the app's own.
 * Anybody may have written the address, so whatever is not one of the app's screens is ignored.
 */
export async function openAddress(address: string): Promise<void> {
  const [, path = '', name = ''] = /^(?:[a-zA-Z][a-zA-Z0-9+.-]*:\/)?(\/RiROZAd2\/(\w+)(?:\?.*)?)$/.exec(address) ?? []
  if (Object.hasOwn(screens, name)) await show(fromAddress(path), { move: 'push' })
}

/** The earlier screen, with the inputs it had; without one, the first screen. */
export function goBack(): void {
  if (at === 0) void show({ name: first, inputs: {} }, { move: 'replace' })
  // Unlike the history, it leaves out the steps that a page in a frame has taken.
  else if (globalThis.navigation) navigation.back()
  else if (history) history.back()
  else void returnTo(at - 1)
}

async function returnTo(target: number): Promise<void> {
  const known = places[target]
  const later = places
  await show(known ?? fromAddress(globalThis.location?.href ?? ''), { move: 'to', at: target })
  // The way forward stays open, as the browser's own button offers it.
  if (at === target) places = [...places, ...later.slice(target + 1)]
}

/** The last stop of an error that no action has handled. */
export function unhandled(flow: string, error: unknown, left: boolean): void {
  if (flow !== 'Common') trace(flow, error)
  if (error instanceof MemberChanged) return
  if (error instanceof NotRegistered) {
    void show({ name: 'Login', inputs: {} }, { move: 'push' })
    return
  }
  console.error(error)
  if (!left) showFeedback('error', sentence(error))
}

/** Opens the first screen, or the one that the address names. */
export async function startNavigation(declared: typeof screens, start: string): Promise<void> {
  screens = declared
  first = start
  at = Number(history?.state?.at ?? 0)
  // What one member entered is nothing for the next one, nor for a guest.
  reaction(userId, () => {
    places = places.map(place => place && { name: place.name, inputs: {} })
  })
  if (typeof window !== 'undefined') {
    const touch = () => {
      touched = true
    }
    window.addEventListener('pointerdown', touch, true)
    window.addEventListener('keydown', touch, true)
    window.addEventListener('popstate', event => {
      if (!rewinding) void returnTo(Number(event.state?.at ?? 0))
    })
  }
  const address = globalThis.location?.href ?? ''
  const { pathname, search } = new URL(address || MODULE, 'http://app')
  const place = fromAddress(address || MODULE)
  await show(place, { move: 'replace' }, pathname === addressOf(place.name) ? pathname + search : addressOf(place.name))
}
