import type { Life } from './life'
import { makeLive } from './live'

export type Status = 'idle' | 'fetching' | 'fetched' | 'failed'

export interface QueryOptions {
  /** Most rows to read. */
  limit?: number
  /** What follows when the rows are in. Where it reads the query itself, it states what it returns: `after: (): unknown => ...` */
  after?: () => unknown
  /** Not read when the screen opens, but when somebody refreshes it. */
  onDemand?: boolean
}

/** Something that a screen fetches. Of several runs the newest wins; an overtaken one changes nothing. */
export class Query<T> {
  status: Status = 'idle'
  /** There has been an answer, which stays while another one is fetched. */
  answered = false
  private run = 0

  constructor(
    public value: T,
    private readonly read: (limit: number) => Promise<T>,
    readonly options: QueryOptions,
    private readonly owner: Pick<Life, 'isLeft' | 'attempt'>,
  ) {
    makeLive(this)
  }

  get fetched(): boolean {
    return this.status === 'fetched'
  }

  /** Reads again, with another limit where one is given, and runs what follows. */
  async refresh(limit?: number): Promise<void> {
    if (limit !== undefined) this.options.limit = limit
    this.run += 1
    const mine = this.run
    this.status = 'fetching'
    try {
      const value = await this.read(this.options.limit ?? 0)
      if (mine !== this.run || this.owner.isLeft()) return
      this.value = value
      this.status = 'fetched'
      this.answered = true
    } catch (error) {
      if (mine !== this.run || this.owner.isLeft()) return
      this.status = 'failed'
      throw error
    }
    await this.options.after?.()
  }

  /** The same for a view, which cannot deal with an error: it goes where those of actions go. */
  again(limit?: number): void {
    void this.owner.attempt(() => this.refresh(limit))
  }
}
