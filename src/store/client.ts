import type { Engine, Result } from './engine'
import type { PullOutcome } from './staging'
import type { Reply, Request } from './worker'

type Sent = Request extends infer R ? (R extends { id: number } ? Omit<R, 'id'> : never) : never

/**
 * Opens the phone's database in a worker. Fails with an error named "OpenElsewhere" while another window
 * holds it, unless told to take it over; `onLost` runs when another window has taken it from this one.
 */
export async function workerEngine(how: 'wait' | 'take over', onLost: () => void): Promise<Engine> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const waiting = new Map<number, { resolve: (result: unknown) => void; reject: (error: Error) => void }>()
  let last = 0

  worker.onmessage = ({ data }: MessageEvent<Reply>) => {
    if ('lost' in data) return onLost()
    const call = waiting.get(data.id)
    waiting.delete(data.id)
    if (data.error) call?.reject(Object.assign(new Error(data.error.message), { name: data.error.name }))
    else call?.resolve(data.result)
  }
  worker.onerror = event => {
    for (const call of waiting.values()) call.reject(new Error(event.message || 'The database did not start.'))
    waiting.clear()
  }
  const ask = (request: Sent) =>
    new Promise<unknown>((resolve, reject) => {
      last += 1
      waiting.set(last, { resolve, reject })
      worker.postMessage({ ...request, id: last })
    })

  try {
    await ask({ open: how })
  } catch (error) {
    worker.terminate()
    throw error
  }
  return {
    run: statements => ask({ run: statements }) as Promise<Result[]>,
    pull: request => ask({ pull: request }) as Promise<PullOutcome>,
    close: async () => {
      await ask({ close: true })
      worker.terminate()
    },
  }
}
