import { type Fields, record, type ValueOf } from '../model/fields'
import type { AnyOperation, Inputs, Outputs } from '../model/operation'
import { UserException } from './errors'
import { type FeedbackKind, isBusy, showFeedback, waiting } from './feedback'
import type { Events, Life, Living, PartClass, Raising } from './life'
import { goBack, type Opening, openScreen, type ScreenInputs, type ScreenName } from './navigation'
import type { Query, QueryOptions } from './query'
import { type Call, callServer } from './server'

/**
 * Screens and blocks. Each is a plain class: its fields are live, so that a view which reads one is drawn
 * again when it is set, and its methods are the actions. The runtime runs `OnInitialize` before the first
 * drawing, `OnReady` once it and its blocks are drawn, `OnParametersChanged` when a host passes other inputs
 * and `OnDestroy` when it goes.
 */

type Writable<F extends Fields> = { -readonly [K in keyof F]: ValueOf<F[K]> }

const ALIVE = Symbol('life')

export abstract class Part implements Living {
  declare readonly [ALIVE]: Life
  OnInitialize?(): unknown
  OnReady?(): unknown
  OnParametersChanged?(): unknown
  OnDestroy?(): unknown

  constructor(life: Life) {
    Object.defineProperty(this, ALIVE, { value: life })
    Object.assign(this, life.given)
    for (const event of Object.keys(life.type.events)) {
      Object.defineProperty(this, event, { configurable: true, value: async (...args: unknown[]) => life.handlers[event]?.(...args) })
    }
  }

  /** Calls the server under this screen's or block's own path; shared steps take it along. */
  get call(): Call {
    const { place } = this[ALIVE]
    return (operation, inputs) => callServer(operation, inputs, { place })
  }

  /** Rows that are read when the screen opens. */
  query<T>(read: (limit: number) => Promise<T[]>, options: QueryOptions = {}): Query<readonly T[]> {
    return this[ALIVE].fetches<readonly T[]>([], read, options)
  }

  /** A data action or data set of the server. What it needs goes along from the screen's fields of the same names. */
  data<O extends AnyOperation>(operation: O, options: QueryOptions = {}): Query<Outputs<O>> {
    const variable = (name: string) => {
      if (!(name in this)) throw new Error(`${this[ALIVE].place} has no ${name} for ${operation.name}.`)
      return [name, this[name as keyof this]]
    }
    const variables = () => Object.fromEntries(operation.inputs.all.map(([name]) => variable(name))) as Inputs<O>
    const read = (maxRecords: number) => callServer(operation, variables(), operation.kind === 'ScreenDataSet' ? { maxRecords } : {})
    return this[ALIVE].fetches<Outputs<O>>(operation.outputs() as Outputs<O>, read, options)
  }

  /** Resolves once the other screen is there, so that an action which waits for it cannot be started twice. */
  async open<N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>> = {}, how: Opening = {}): Promise<void> {
    if (!this.isLeft()) await openScreen(name, inputs, how)
  }

  isLeft(): boolean {
    return this[ALIVE].isLeft()
  }

  back(): void {
    if (!this.isLeft()) goBack()
  }

  feedback(kind: FeedbackKind, text: string): void {
    if (!this.isLeft()) showFeedback(kind, text)
  }

  /**
   * Runs what a tap starts behind the waiting overlay; a second tap meanwhile does nothing. Who leaves the screen
   * does not wait any longer. What must not be begun twice goes into a `waiting` of its own.
   */
  async busy<T>(action: () => Promise<T>): Promise<T | undefined> {
    return isBusy() ? undefined : waiting(action, end => this.whileHere(end))
  }

  /** Ends a timer, a listener or a reaction when this screen or block goes. */
  whileHere(stop: () => void): void {
    this[ALIVE].whileHere(stop)
  }

  fail(message: string): never {
    throw new UserException(message)
  }
}

function declare(flow: string, part: string, inputs: Fields, events: Events, membersOnly: boolean) {
  abstract class Declared extends Part {
    static flow = flow
    static part = part
    static inputs = record(inputs)
    static events = events
    static membersOnly = membersOnly
  }
  return Declared as unknown
}

/** `class Coupons extends Screen('CouponsOffers', 'Coupons', { Param_CouponId: longInteger() }) {}` */
export function Screen<I extends Fields = Record<never, never>>(
  flow: string,
  name: string,
  inputs = {} as I,
  { membersOnly = false } = {},
) {
  return declare(flow, name, inputs, {}, membersOnly) as PartClass<I, Record<never, never>, Part & Writable<I>>
}

/** A block has inputs and events; raising an event waits for the host's handler. */
export function Block<I extends Fields = Record<never, never>, const E extends Events = Record<never, never>>(
  flow: string,
  name: string,
  inputs = {} as I,
  events = {} as E,
) {
  return declare(flow, name, inputs, events, false) as PartClass<I, E, Part & Writable<I> & Raising<E>>
}
