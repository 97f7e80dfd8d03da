import type { AnyRecord, Field, Fields, RecordType, ValueOf } from '@/model/fields'
import { onStored } from '@/store/database'
import { startBusy } from './feedback'
import { makeLive } from './live'
import { Popups } from './popups'
import type { QueryOptions } from './query'
import { Query } from './query'

/** The life-cycle handlers of a screen or block. */
export interface Lifecycle {
  OnInitialize?(): unknown
  OnReady?(): unknown
  OnParametersChanged?(): unknown
  OnDestroy?(): unknown
}

export type Events = { readonly [name: string]: readonly (Field | AnyRecord)[] }

type Arguments<A extends readonly unknown[]> = { -readonly [K in keyof A]: ValueOf<A[K]> }
export type EventEmitters<E extends Events> = { readonly [K in keyof E]: (...args: Arguments<E[K]>) => Promise<void> }
export type EventHandlers<E extends Events> = { [K in keyof E]?: (...args: Arguments<E[K]>) => unknown }

export interface ScreenOptions<Input = string> {
  /** Guests may open it. Every other screen sends them to the sign-in. */
  readonly guests?: boolean
  /** The inputs that a link or notification may bring in its address. All others are ignored there. */
  readonly linkInputs?: readonly Input[]
  /** Inputs that report a result. They count once: going back to the screen does not bring them again. */
  readonly resultInputs?: readonly Input[]
}

export interface PartClass<I extends Fields = Fields, E extends Events = Events, P = Lifecycle> {
  new (instance: PartInstance): P
  readonly flow: string
  readonly part: string
  readonly inputs: RecordType<I>
  readonly events: E
  readonly options: ScreenOptions
}

// biome-ignore lint/suspicious/noExplicitAny: stands for every screen and block
export type AnyPart = PartClass<any, any, any>

type OnError = (error: unknown, hasLeft: boolean) => void

/** The runtime's side of one open screen or block: its life cycle, queries and error handling. */
export class PartInstance {
  /** Flow and name, joined by "/". Server calls are posted under this path. */
  readonly place: string
  readonly part: Lifecycle
  /** The part for its view: methods are bound, and their errors go to the error handler. */
  readonly forView: Lifecycle
  readonly popups: Popups
  handlers: { [event: string]: ((...args: unknown[]) => unknown) | undefined } = {}
  /** `OnReady` has finished. */
  started = false
  private readonly queries: Query<unknown>[] = []
  private readonly stops = new Set<() => void>()
  private readonly leaving = new AbortController()
  private ready = false
  private isDrawn = false
  private blocksNotReady = 0
  private initialised: unknown

  constructor(
    readonly type: AnyPart,
    readonly inputs: object,
    /** A block's host, or a screen's error handler. */
    private readonly owner: PartInstance | OnError,
  ) {
    this.place = `${type.flow}/${type.part}`
    this.popups = this.host?.popups ?? new Popups()
    this.part = new type(this)
    makeLive(this.part)
    this.forView = this.withBoundMethods()
  }

  private get host(): PartInstance | undefined {
    return this.owner instanceof PartInstance ? this.owner : undefined
  }

  /** The screen that holds this block, or the screen itself. */
  get screen(): PartInstance {
    return this.host?.screen ?? this
  }

  /** Aborts when the screen is left. For a block, that is the screen that holds it. */
  get signal(): AbortSignal {
    return this.host?.signal ?? this.leaving.signal
  }

  hasLeft(): boolean {
    return this.signal.aborted
  }

  private get isDestroyed(): boolean {
    return this.leaving.signal.aborted
  }

  addQuery<T>(empty: T, read: (limit: number) => Promise<T>, options: QueryOptions): Query<T> {
    const query = new Query(empty, read, options, this)
    this.queries.push(query as Query<unknown>)
    for (const table of options.follows ?? []) this.onLeave(onStored(table, () => query.reload()))
    return query
  }

  onLeave(stop: () => void): void {
    if (this.isDestroyed) stop()
    else this.stops.add(stop)
  }

  /** Runs an action behind the waiting overlay. */
  async busy<T>(action: () => T | Promise<T>, outlivesScreen = false): Promise<T> {
    const end = startBusy()
    if (!outlivesScreen) this.onLeave(end)
    try {
      return await action()
    } finally {
      end()
      this.stops.delete(end)
    }
  }

  /** Passes an error from a block to its host, and from the screen to its flow. */
  private fail(error: unknown): void {
    if (this.owner instanceof PartInstance) this.owner.fail(error)
    else this.owner(error, this.isDestroyed)
  }

  /** Runs an action and hands its error, thrown or rejected, to the error handler. */
  attempt(action: () => unknown): unknown {
    try {
      const result = action()
      return result instanceof Promise ? result.catch(error => this.fail(error)) : result
    } catch (error) {
      this.fail(error)
    }
  }

  private withBoundMethods(): Lifecycle {
    const bound = new WeakMap<object, unknown>()
    return new Proxy(this.part, {
      get: (part, name) => {
        const value = Reflect.get(part, name)
        if (typeof value !== 'function') return value
        if (!bound.has(value)) bound.set(value, (...args: unknown[]) => this.attempt(() => value.apply(part, args)))
        return bound.get(value)
      },
    })
  }

  initialise(): void {
    if (this.host) this.host.blocksNotReady += 1
    this.initialised = this.attempt(() => this.part.OnInitialize?.())
    for (const query of this.queries) if (!query.options.onDemand) query.reload()
  }

  /** The host has passed other values for these inputs. */
  changeInputs(inputs: object): void {
    Object.assign(this.part, inputs)
    this.attempt(() => this.part.OnParametersChanged?.())
  }

  markDrawn(): void {
    if (this.isDrawn) return
    this.isDrawn = true
    void this.runReadyIfDue()
  }

  private async runReadyIfDue(): Promise<void> {
    if (!this.isDrawn || this.blocksNotReady > 0 || this.ready || this.isDestroyed) return
    this.ready = true
    await this.initialised
    if (!this.isDestroyed) await this.attempt(() => this.part.OnReady?.())
    this.started = true
    this.host?.blockIsReady()
  }

  private blockIsReady(): void {
    this.blocksNotReady -= 1
    void this.runReadyIfDue()
  }

  destroy(): void {
    if (this.isDestroyed) return
    this.leaving.abort()
    for (const stop of this.stops) this.attempt(stop)
    this.stops.clear()
    this.attempt(() => this.part.OnDestroy?.())
    if (!this.ready) this.host?.blockIsReady()
  }
}
