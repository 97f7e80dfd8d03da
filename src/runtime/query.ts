import type { AnyTable } from '@/store/table'
import { markAsShown } from './errors'
import { makeLive } from './live'
import { keepPreview, previewOf } from './previews'

type Status = 'idle' | 'fetching' | 'fetched' | 'failed'

export interface QueryOptions {
  /** The most rows to read: 50 unless given, 0 for all. */
  limit?: number
  /** Runs after each successful read. If it uses the query itself, state its return type: `after: (): void => ...` */
  after?: () => unknown
  /** Do not read when the screen opens, only on `refresh()`. */
  onDemand?: boolean
  /** Read again after each write to one of these tables. */
  follows?: readonly AnyTable[]
  /** Under this name the value is kept, and drawn at the next start until the database is open. Only for Home. */
  preview?: string
}

interface Owner {
  hasLeft(): boolean
  attempt(action: () => unknown): unknown
}

/** Data that a screen fetches. When several reads overlap, only the newest one counts. */
export class Query<T> {
  status: Status = 'idle'
  /** A read has succeeded. Its value stays during later reads, and when they fail. */
  hasValue = false
  /** Why the last read failed. */
  error: unknown = undefined
  limit: number
  private run = 0
  /** How many views show a failure of this query in the place of its content. */
  private failureViews = 0

  constructor(
    public value: T,
    private readonly read: (limit: number) => Promise<T>,
    readonly options: QueryOptions,
    private readonly owner: Owner,
  ) {
    this.limit = options.limit ?? 50
    const preview = options.preview && previewOf(options.preview)
    if (preview) Object.assign(this, { value: preview, hasValue: true })
    makeLive(this)
  }

  get fetched(): boolean {
    return this.status === 'fetched'
  }

  /** For a view that shows a failed read itself, so that no message repeats it. Returns the stop. */
  showsFailure(): () => void {
    this.failureViews += 1
    return () => {
      this.failureViews -= 1
    }
  }

  /** Reads again, with a new limit if one is given. Throws if the read fails. */
  refresh(limit = this.limit): Promise<void> {
    this.limit = limit
    return this.refreshWith(() => this.read(limit))
  }

  /** Like `refresh`, with another way to read for this one time. A long list uses it to read only its next page. */
  async refreshWith(read: () => Promise<T>): Promise<void> {
    this.run += 1
    const run = this.run
    const isStale = () => run !== this.run || this.owner.hasLeft()
    this.status = 'fetching'
    try {
      const value = await read()
      if (isStale()) return
      this.value = value
      this.status = 'fetched'
      this.hasValue = true
      if (this.options.preview) keepPreview(this.options.preview, value)
    } catch (error) {
      if (isStale()) return
      this.error = error
      this.status = 'failed'
      if (this.failureViews > 0 && !this.hasValue) markAsShown(error)
      throw error
    }
    await this.options.after?.()
  }

  /** Like `refresh`, when the old value must not be shown any more: another card or filter was chosen. */
  restart(): Promise<void> {
    this.hasValue = false
    return this.refresh()
  }

  /** Like `refresh`, for views and listeners: nobody waits, and an error goes to the screen's handler. */
  reload(limit?: number): void {
    void this.owner.attempt(() => this.refresh(limit))
  }
}
