import { workerEngine } from '../src/store/client'
import { openStore } from '../src/store/table'
import { LocalCoupons, tables } from '../src/store/tables'
import { couponRows } from './rows'

/** What the measurements run inside the page. Each gives the times of its runs, in milliseconds. */
const measurements = {
  async storeBare(rows: number, runs: number): Promise<number[]> {
    const worker = new Worker(new URL('./bare.ts', import.meta.url), { type: 'module' })
    const times = new Promise<number[]>((resolve, reject) => {
      worker.onmessage = ({ data }) => resolve(data)
      worker.onerror = ({ message }) => reject(new Error(message))
    })
    worker.postMessage({ rows, runs })
    return times.finally(() => worker.terminate())
  },

  async storeThroughApp(count: number, runs: number): Promise<number[]> {
    const engine = await workerEngine('take over', () => {})
    await openStore(engine, tables)
    const rows = couponRows(count)
    const times: number[] = []
    for (let run = 0; run < runs; run++) {
      const start = performance.now()
      await LocalCoupons.CreateOrUpdateAll(rows)
      times.push(performance.now() - start)
    }
    await engine.close()
    return times
  },
}

Object.assign(window, { measurements })
