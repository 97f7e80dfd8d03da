import type { Engine, Result } from './engine'
import type { PullOutcome } from './staging'
import type { Loss, Reply, Request } from './worker'

type RequestWithoutId = Request extends infer R ? (R extends { id: number } ? Omit<R, 'id'> : never) : never

/**
 * Opens the phone's database in a worker. Fails with an error named "OpenElsewhere" while another window
 * holds it, unless told to take it over; with "StorageFull" or "StorageRefused" if there is no room for it. `onLost` runs
 * when another window has taken it from this one, or when it was damaged and had to be made anew.
 */
export async function workerEngine(how: 'wait' | 'take over', onLost: (why: Loss) => void): Promise<Engine> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const pending = new Map<number, { resolve: (result: unknown) => void; reject: (error: Error) => void }>()
  let last = 0

  worker.onmessage = ({ data }: MessageEvent<Reply[] | Loss>) => {
    if (typeof data === 'string') return onLost(data)
    for (const { id, error, result } of data) {
      const call = pending.get(id)
      pending.delete(id)
      if (error) call?.reject(Object.assign(new Error(error.message), { name: error.name }))
      else call?.resolve(result)
    }
  }
  worker.onerror = event => {
    for (const call of pending.values()) call.reject(new Error(event.message || 'The database did not start.'))
    pending.clear()
  }
  // A page that waits in the back/forward cache must not keep the database from the page that is shown.
  addEventListener('pagehide', ({ persisted }) => persisted && worker.terminate())
  // The other page may have changed the member, so the app starts again.
  addEventListener('pageshow', ({ persisted }) => persisted && location.reload())
  // Statements that are sent together are answered together, so twenty pictures redraw the screen once, not twenty times.
  let batch: Request[] = []
  function flush(): void {
    if (batch.length > 0) worker.postMessage(batch)
    batch = []
  }
  const send = (request: RequestWithoutId) =>
    new Promise<unknown>((resolve, reject) => {
      last += 1
      pending.set(last, { resolve, reject })
      if ('run' in request) {
        batch.push({ ...request, id: last })
        queueMicrotask(flush)
      } else {
        // A pull waits for the network and must not hold up a batch.
        flush()
        worker.postMessage([{ ...request, id: last }])
      }
    })

  try {
    await send({ open: how })
  } catch (error) {
    worker.terminate()
    throw error
  }
  return {
    run: statements => send({ run: statements }) as Promise<Result[]>,
    pull: request => send({ pull: request }) as Promise<PullOutcome>,
    savePreviews: async value => void (await send({ previews: value })),
    close: async () => {
      await send({ close: true })
      worker.terminate()
    },
  }
}
