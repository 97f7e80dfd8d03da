import type { Fields, ValueOf } from '@/model/fields'
import { record } from '@/model/fields'
import type { AnyOperation, Inputs, Outputs } from '@/model/operation'
import { UserException } from './errors'
import type { FeedbackKind } from './feedback'
import { showFeedback } from './feedback'
import type { EventEmitters, Events, Lifecycle, PartClass, PartInstance, ScreenOptions } from './instance'
import type { OpenOptions } from './navigation'
import { goBack, openScreen } from './navigation'
import type { Popups } from './popups'
import type { Query, QueryOptions } from './query'
import type { ScreenInputs, ScreenName } from './screens'
import type { Call } from './server'
import { callServer } from './server'

/**
 * A part is a screen or a block: a plain class whose fields are live and whose methods are its actions.
 * The runtime calls `OnInitialize` before the first drawing, `OnReady` once the part and its blocks are drawn,
 * `OnParametersChanged` when the host passes other inputs, and `OnDestroy` when the part is removed.
 */

type Writable<F extends Fields> = { -readonly [K in keyof F]: ValueOf<F[K]> }

const INSTANCE = Symbol('instance')

export abstract class Part implements Lifecycle {
  declare readonly [INSTANCE]: PartInstance
  OnInitialize?(): unknown
  OnReady?(): unknown
  OnParametersChanged?(): unknown
  OnDestroy?(): unknown

  constructor(instance: PartInstance) {
    Object.defineProperty(this, INSTANCE, { value: instance })
    Object.assign(this, instance.inputs)
    for (const event of Object.keys(instance.type.events)) {
      Object.defineProperty(this, event, { configurable: true, value: async (...args: unknown[]) => instance.handlers[event]?.(...args) })
    }
  }

  /** Calls the server under this part's own path. Pass it to shared steps, so their requests keep that path. */
  get call(): Call {
    const { place, signal } = this[INSTANCE]
    // Leaving a sign-in ends it. Every other call runs to its end, because the server may have changed something.
    return (operation, inputs, options) =>
      callServer(operation, inputs, { place, signal: operation.signsIn ? signal : undefined, ...options })
  }

  /** Rows that are read when the part opens. */
  query<T>(read: (limit: number) => Promise<readonly T[]>, options: QueryOptions = {}): Query<readonly T[]> {
    return this[INSTANCE].addQuery([], read, options)
  }

  /** Any other value that is read when the part opens. It is `undefined` until then. */
  load<T>(read: () => Promise<T>, options: QueryOptions = {}): Query<T | undefined> {
    return this[INSTANCE].addQuery<T | undefined>(undefined, read, options)
  }

  /** A data action or data set of the server. Its variables are taken from this part's fields of the same names. */
  data<O extends AnyOperation>(operation: O, options: QueryOptions = {}): Query<Outputs<O>> {
    const variable = (name: string) => {
      if (!(name in this)) throw new Error(`${this[INSTANCE].place} has no ${name} for ${operation.name}.`)
      return [name, this[name as keyof this]]
    }
    const variables = () => Object.fromEntries(operation.inputs.all.map(([name]) => variable(name))) as Inputs<O>
    const read = (maxRecords: number) => callServer(operation, variables(), operation.kind === 'ScreenDataSet' ? { maxRecords } : {})
    return this[INSTANCE].addQuery(operation.outputs() as Outputs<O>, read, options)
  }

  /** Opens another screen, and resolves when it is shown. Does nothing after this screen was left. */
  async open<N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>> = {}, options: OpenOptions = {}): Promise<void> {
    if (!this.hasLeft()) await openScreen(name, inputs, options)
  }

  back(): void {
    if (!this.hasLeft()) goBack()
  }

  hasLeft(): boolean {
    return this[INSTANCE].hasLeft()
  }

  /** A short message that disappears by itself. */
  feedback(kind: FeedbackKind, text: string): void {
    if (!this.hasLeft()) showFeedback(kind, text)
  }

  /** A message that the member has to close: `this.popup.error('Invalid code.')`. */
  get popup(): Popups {
    return this[INSTANCE].popups
  }

  /**
   * Reports the result of an operation that must not be done twice. It is a popup, or a short message if the member
   * has left the screen meanwhile.
   */
  reportOutcome(kind: 'success' | 'notice' | 'error', text: string, onClose?: () => unknown): void {
    if (this.hasLeft()) showFeedback(kind === 'notice' ? 'info' : kind, text)
    else this.popup[kind](text, onClose)
  }

  /**
   * Runs what a tap starts behind the waiting overlay, which ignores further taps. The overlay ends with the action
   * or with the screen. With `outlivesScreen` it stays even if the member goes back, so the operation cannot be
   * started twice.
   */
  busy<T>(action: () => T | Promise<T>, { outlivesScreen = false } = {}): Promise<T> {
    return this[INSTANCE].busy(action, outlivesScreen)
  }

  /** Stops a timer, listener or reaction when this part is removed. */
  onLeave(stop: () => void): void {
    this[INSTANCE].onLeave(stop)
  }

  /** Ends the action and shows the member this text. */
  fail(message: string): never {
    throw new UserException(message)
  }
}

function declare(flow: string, part: string, inputs: Fields, events: Events, options: ScreenOptions<PropertyKey>) {
  abstract class Declared extends Part {
    static flow = flow
    static part = part
    static inputs = record(inputs)
    static events = events
    static options = options
  }
  return Declared as unknown
}

/** `class Coupons extends Screen('CouponsOffers', 'Coupons', { Param_CouponId: longInteger() }, { guests: true }) {}` */
export function Screen<I extends Fields = Record<never, never>>(
  flow: string,
  name: string,
  inputs = {} as I,
  options: ScreenOptions<keyof NoInfer<I>> = {},
) {
  return declare(flow, name, inputs, {}, options) as PartClass<I, Record<never, never>, Part & Writable<I>>
}

/** A block has inputs and events. Raising an event waits for the host's handler. */
export function Block<I extends Fields = Record<never, never>, const E extends Events = Record<never, never>>(
  flow: string,
  name: string,
  inputs = {} as I,
  events = {} as E,
) {
  return declare(flow, name, inputs, events, {}) as PartClass<I, E, Part & Writable<I> & EventEmitters<E>>
}
