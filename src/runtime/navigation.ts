import { reaction } from 'mobx'
import { addressOf, inputsFromLink, linkTo, parseAddress } from './address'
import { errorMessage, isShown, NotRegistered, SystemError, trace } from './errors'
import { showFeedback } from './feedback'
import { PartInstance } from './instance'
import { live } from './live'
import { userId } from './member'
import type { ScreenEntry, ScreenInputs, ScreenList, ScreenName, ScreenView } from './screens'
import { after } from './timers'
import type { Draw } from './view'

interface CurrentScreen {
  readonly id: number
  readonly instance: PartInstance
  readonly draw: Draw
  readonly transition?: OpenOptions['transition']
}

/** A screen to open, or an entry of the history. Its inputs stay in memory; only a link has `parameters`. */
interface Entry {
  readonly name: string
  readonly inputs?: object
  readonly parameters?: URLSearchParams
}

export interface OpenOptions {
  /**
   * Removes the last screen of this name from the history, and everything opened after it. With several names, the
   * first one that is in the history counts. If none is, the current screen is replaced.
   */
  insteadOf?: string | readonly string[]
  /** How the screen comes in. Without it, the screen is there at once. A slide comes from the right. */
  transition?: 'fade' | 'slide'
}

type Move = ({ kind: 'push' } & OpenOptions) | { kind: 'replace' } | { kind: 'return'; index: number }

const state = live({ current: undefined as CurrentScreen | undefined })
const history = globalThis.history as History | undefined

let screens: ScreenList = {}
let firstScreen = ''
/** The history up to the current screen. After a reload, earlier entries are missing. */
let entries: (Entry | undefined)[] = []
let index = 0
let lastNavigation = 0
/** The member has touched the current screen. */
let touched = false
/** The app itself is moving through the browser's history, so `popstate` must show nothing. */
let rewinding = false
/** The last removal of screens from the history. A screen that is opened meanwhile waits for it. */
let removed = Promise.resolve()

export const currentScreen = () => state.current

function entryFromAddress(address: string): Entry {
  const link = parseAddress(address)
  return Object.hasOwn(screens, link.name) ? link : { name: firstScreen }
}

/** Moves through the browser's history without showing the screens on the way. */
async function rewind(steps: number): Promise<void> {
  if (!history || steps === 0) return
  rewinding = true
  const moved = new Promise<unknown>(resolve => {
    window.addEventListener('popstate', resolve, { once: true })
    // A page in a frame can add entries of its own. Then no event comes, and the member must not wait for ever.
    after(1000, () => resolve(undefined))
  })
  history.go(steps)
  await moved
  rewinding = false
}

async function loadScreen(name: string): Promise<ScreenView | undefined> {
  try {
    return (await (screens[name] as ScreenEntry).load()).default
  } catch (error) {
    trace(`Navigation.${name}`, error)
    if (!state.current) throw error
  }
}

/** Saves the inputs as they are now, because going back opens the screen with them. Results are not saved. */
function saveInputs({ type, inputs, part }: PartInstance): void {
  for (const [name, field] of type.inputs.all) {
    Reflect.set(inputs, name, type.options.resultInputs?.includes(name) ? field.initial : Reflect.get(part, name))
  }
}

async function rewindTo(names: readonly string[]): Promise<void> {
  const target = names.map(name => entries.findLastIndex(entry => entry?.name === name)).find(found => found >= 0) ?? index
  await rewind(target - index)
  index = target
}

async function show(entry: Entry, move: Move): Promise<void> {
  lastNavigation += 1
  const id = lastNavigation
  // A screen that opens another one while it starts does not stay in the history.
  const isRedirect = !state.current || !(touched || state.current.instance.started)
  const loaded = await loadScreen(entry.name)
  await removed
  if (id !== lastNavigation) return
  if (!loaded) {
    showFeedback('error', 'This page could not be opened. Please check your internet connection.')
    if (move.kind === 'return') await rewind(index - move.index)
    return
  }
  const { type, draw } = loaded
  if (move.kind === 'return') index = move.index
  if (!type.options.guests && userId() === 0) {
    trace(type.flow, new NotRegistered())
    return show({ name: 'Login' }, move.kind === 'push' ? move : { kind: 'replace' })
  }

  const { insteadOf, transition }: OpenOptions = move.kind === 'push' ? move : {}
  if (insteadOf) {
    removed = rewindTo([insteadOf].flat())
    await removed
  }
  const isNewEntry = move.kind === 'push' && !insteadOf && !isRedirect
  if (isNewEntry) index += 1
  const fromLink = inputsFromLink(type, entry.parameters)
  const inputs = { ...type.inputs(), ...entry.inputs, ...fromLink }
  // Later entries lose their inputs. The browser's forward button must not continue an operation that was left.
  entries = entries.slice(0, index)
  entries[index] = { name: entry.name, inputs }
  // A link that loaded the app keeps its inputs in the address, so that it survives a reload.
  history?.[isNewEntry ? 'pushState' : 'replaceState']({ at: index }, '', addressOf(entry.name, move.kind === 'push' ? {} : fromLink))

  if (state.current) saveInputs(state.current.instance)
  state.current?.instance.destroy()
  touched = false
  state.current = {
    id,
    instance: new PartInstance(type, inputs, (error, hasLeft) => unhandled(type.flow, error, hasLeft)),
    draw,
    transition,
  }
}

export function openScreen<N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>> = {}, options: OpenOptions = {}): Promise<void> {
  return show({ name, inputs }, { kind: 'push', ...options })
}

/** Opens the current screen again without its inputs, so that nothing of a signed-out member stays on it. */
export const restartScreen = () => show({ name: entries[index]?.name ?? firstScreen }, { kind: 'replace' })

/** Opens the screen that a notification or a link names. Any other address is ignored. */
export async function openAddress(address: string, options: OpenOptions = {}): Promise<void> {
  const link = linkTo(address)
  if (link && Object.hasOwn(screens, link.name)) await show(link, { kind: 'push', ...options })
}

/** Opens the earlier screen with the inputs it had, or the first screen if there is no earlier one. */
export function goBack(): void {
  if (index === 0) void show({ name: firstScreen }, { kind: 'replace' })
  // Unlike `history.back()`, this skips the entries that a page in a frame has added.
  else if (globalThis.navigation) navigation.back()
  else if (history) history.back()
  else returnTo(index - 1)
}

function returnTo(target: number): void {
  void show(entries[target] ?? entryFromAddress(globalThis.location?.href ?? ''), { kind: 'return', index: target })
}

/** Handles an error that no action has handled. */
export function unhandled(flow: string, error: unknown, hasLeft: boolean): void {
  if (flow !== 'Common') trace(flow, error)
  if (error instanceof NotRegistered) void show({ name: 'Login' }, { kind: 'push' })
  if (error instanceof SystemError) return
  console.error(error)
  if (!hasLeft && !isShown(error)) showFeedback('error', errorMessage(error))
}

// The inputs of one member must not reach the next member or a guest.
reaction(userId, () => {
  entries = entries.map(entry => entry && { name: entry.name })
})

function onTouch(): void {
  touched = true
}

function onPopState(event: PopStateEvent): void {
  if (!rewinding) returnTo(Number(event.state?.at ?? 0))
}

/** Opens the screen that the address names, or else the first screen. */
export async function startNavigation(all: ScreenList, first: string): Promise<void> {
  screens = all
  firstScreen = first
  entries = []
  index = Number(history?.state?.at ?? 0)
  globalThis.window?.addEventListener('pointerdown', onTouch, true)
  globalThis.window?.addEventListener('keydown', onTouch, true)
  globalThis.window?.addEventListener('popstate', onPopState)
  await show(entryFromAddress(globalThis.location?.href ?? ''), { kind: 'replace' })
}
