import { couponsOf } from '../src/cache/coupons/lists'
import { workerEngine } from '../src/store/client'
import type { Engine } from '../src/store/engine'
import { openStore } from '../src/store/table'
import { LocalCouponImages, LocalCoupons, tables } from '../src/store/tables'
import { Sync_Coupons } from '../src/sync/coupons'
import { couponRows } from './rows'

async function opened(): Promise<Engine> {
  const engine = await workerEngine('take over', () => {})
  await openStore(engine, tables)
  return engine
}

async function timesOf(runs: number, work: () => Promise<unknown>): Promise<number[]> {
  const times: number[] = []
  for (let run = 0; run < runs; run++) {
    const start = performance.now()
    await work()
    times.push(performance.now() - start)
  }
  return times
}

/** The longest time in which the page could do nothing else while the work went on. */
async function longestPause(work: () => Promise<unknown>): Promise<number> {
  let last = performance.now()
  let longest = 0
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
    port2.postMessage('')
  }
  port2.postMessage('')
  await work()
  port1.close()
  return longest
}

/** What the measurements run inside the page. Times are in milliseconds, one for each run. */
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
    const engine = await opened()
    const rows = couponRows(count)
    const times = await timesOf(runs, () => LocalCoupons.CreateOrUpdateAll(rows))
    await engine.close()
    return times
  },

  /** The first page of a list, with so many coupons on the phone. */
  async firstPage(count: number, runs: number): Promise<number[]> {
    const engine = await opened()
    await LocalCoupons.DeleteAll()
    await LocalCoupons.CreateOrUpdateAll(couponRows(count))
    const times = await timesOf(runs, () => couponsOf({ families: ['IsOrlaRetailStore'] }, 10))
    await engine.close()
    return times
  },

  /** Fetches and stores the server's catalogue with its pictures, and says how long the page stood still at most. */
  async pullCatalogue(): Promise<{ longest: number; coupons: number; pictures: number }> {
    const engine = await opened()
    const longest = await longestPause(Sync_Coupons)
    const found = { longest, coupons: await LocalCoupons.count(), pictures: await LocalCouponImages.count() }
    await engine.close()
    return found
  },
}

Object.assign(window, { measurements })
