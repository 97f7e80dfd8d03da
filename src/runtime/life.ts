import type { AnyRecord, Field, Fields, RecordType, ValueOf } from '../model/fields'
import { makeLive } from './live'
import { Query, type QueryOptions } from './query'

/** What a screen or block may do when the runtime tells it where it stands. */
export interface Living {
  OnInitialize?(): unknown
  OnReady?(): unknown
  OnParametersChanged?(): unknown
  OnDestroy?(): unknown
}

export type Events = { readonly [name: string]: readonly (Field | AnyRecord)[] }

type Arguments<A extends readonly unknown[]> = { -readonly [K in keyof A]: ValueOf<A[K]> }
export type Raising<E extends Events> = { readonly [K in keyof E]: (...args: Arguments<E[K]>) => Promise<void> }
export type Handling<E extends Events> = { [K in keyof E]?: (...args: Arguments<E[K]>) => unknown }

export interface PartClass<I extends Fields = Fields, E extends Events = Events, P = Living> {
  new (life: Life): P
  readonly flow: string
  readonly part: string
  readonly inputs: RecordType<I>
  readonly events: E
  readonly membersOnly: boolean
}

// biome-ignore lint/suspicious/noExplicitAny: stands for every screen and block
export type AnyPart = PartClass<any, any, any>

type OnError = (error: unknown, left: boolean) => void

/** One opened screen or block, from its making to its end. */
export class Life {
  readonly place: string
  readonly part: Living
  /** The part as its view sees it: an error in an action that the view starts goes to the flow's handler. */
  readonly seen: Living
  private readonly stops: (() => void)[] = []
  readonly queries: Query<unknown>[] = []
  handlers: { [event: string]: ((...args: unknown[]) => unknown) | undefined } = {}
  /** `OnReady` has run to its end. */
  started = false
  private ready = false
  private left = false
  private isDrawn = false
  private waitingFor = 0
  private initialised: unknown

  constructor(
    readonly type: AnyPart,
    readonly given: object,
    /** What embeds the block; for a screen, where its errors end. */
    private readonly owner: Life | OnError,
  ) {
    this.place = `${type.flow}/${type.part}`
    this.part = new type(this)
    makeLive(this.part)
    this.seen = this.watched()
  }

  private get host(): Life | undefined {
    return this.owner instanceof Life ? this.owner : undefined
  }

  /** The screen that this belongs to has been left. */
  isLeft(): boolean {
    return this.host ? this.host.isLeft() : this.left
  }

  fetches<T>(empty: T, read: (limit: number) => Promise<T>, options: QueryOptions): Query<T> {
    const query = new Query(empty, read, { ...options }, this)
    this.queries.push(query as Query<unknown>)
    return query
  }

  whileHere(stop: () => void): void {
    if (this.left) stop()
    else this.stops.push(stop)
  }

  /** Errors go from a block to what embeds it, and from the screen to its flow. */
  fail(error: unknown): void {
    if (this.owner instanceof Life) this.owner.fail(error)
    else this.owner(error, this.left)
  }

  attempt(action: () => unknown): unknown {
    try {
      const result = action()
      return result instanceof Promise ? result.catch(error => this.fail(error)) : result
    } catch (error) {
      this.fail(error)
    }
  }

  private watched(): Living {
    const wrapped = new Map<PropertyKey, unknown>()
    return new Proxy(this.part, {
      get: (part, name) => {
        const value = Reflect.get(part, name)
        if (typeof value !== 'function') return value
        if (!wrapped.has(name)) wrapped.set(name, (...args: unknown[]) => this.attempt(() => value.apply(part, args)))
        return wrapped.get(name)
      },
    })
  }

  initialise(): void {
    if (this.host) this.host.waitingFor += 1
    this.initialised = this.attempt(() => this.part.OnInitialize?.())
    for (const query of this.queries) if (!query.options.onDemand) query.again()
  }

  /** Other inputs than the host passed last time. */
  change(inputs: object): void {
    Object.assign(this.part, inputs)
    this.attempt(() => this.part.OnParametersChanged?.())
  }

  drawn(): void {
    if (this.isDrawn) return
    this.isDrawn = true
    void this.whenBlocksAreReady()
  }

  private async whenBlocksAreReady(): Promise<void> {
    if (!this.isDrawn || this.waitingFor > 0 || this.ready || this.left) return
    this.ready = true
    await this.initialised
    if (!this.left) await this.attempt(() => this.part.OnReady?.())
    this.started = true
    if (this.host) this.host.blockIsReady()
  }

  private blockIsReady(): void {
    this.waitingFor -= 1
    void this.whenBlocksAreReady()
  }

  leave(): void {
    if (this.left) return
    this.left = true
    for (const stop of this.stops.splice(0)) this.attempt(stop)
    this.attempt(() => this.part.OnDestroy?.())
    if (this.host && !this.ready) this.host.blockIsReady()
  }
}
