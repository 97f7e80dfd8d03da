import { FuncGetServerCouponInfo, Insert_LocalCouponsInfo } from '@/cache/coupons/catalogue'
import { NULL_DATE_TIME } from '@/model/fields'
import { GET_ALL_COUPON_INFO } from '@/model/operations/catalogue'
import { workerEngine } from '@/store/client'
import type { Engine } from '@/store/engine'
import { openStore } from '@/store/table'
import { LocalCouponImages, LocalCoupons, tables } from '@/store/tables'
import { Sync_Coupons } from '@/sync/coupons'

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
  async pullBare(runs: number): Promise<number[]> {
    await (await opened()).close()
    const body = JSON.stringify({ version: GET_ALL_COUPON_INFO.version, inputs: {} })
    const worker = new Worker(new URL('./bare.ts', import.meta.url), { type: 'module' })
    const times = new Promise<number[]>((resolve, reject) => {
      worker.onmessage = ({ data }) => resolve(data)
      worker.onerror = ({ message }) => reject(new Error(message))
    })
    worker.postMessage({ request: { url: '/screenservices/RiROZAd2/ActionGET_ALL_COUPON_INFO', body }, runs })
    return times.finally(() => worker.terminate())
  },

  async pullThroughApp(runs: number): Promise<number[]> {
    await opened()
    return timesOf(runs, async () => Insert_LocalCouponsInfo(await FuncGetServerCouponInfo(NULL_DATE_TIME)))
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
