import type { Stop } from './services'

/** A list of listeners for one event. */
export function listeners<T extends unknown[]>() {
  const all = new Set<(...args: T) => void>()
  return {
    add(listener: (...args: T) => void): Stop {
      all.add(listener)
      return () => all.delete(listener)
    },
    /** Returns whether anybody was listening. */
    emit(...args: T): boolean {
      const current = [...all]
      for (const listener of current) listener(...args)
      return current.length > 0
    },
  }
}

/** Runs an optional service, and returns whether it worked. A failure is logged, and never reaches the member. */
export function succeeded(work: Promise<unknown>): Promise<boolean> {
  const failed = (error: unknown) => {
    console.warn(`Phone service: ${error instanceof Error ? error.message : error}`)
    return false
  }
  return work.then(() => true, failed)
}
