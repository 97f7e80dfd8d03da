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

let bare: Worker | undefined
let app: Promise<Engine> | undefined

/** What the measurements run inside the page. Times are in milliseconds. */
const measurements = {
  /** One run with the bare engine, in a worker that stays. */
  async pullBare(): Promise<number> {
    if (!bare) {
      await (await opened()).close()
      bare = new Worker(new URL('./bare.ts', import.meta.url), { type: 'module' })
    }
    const worker = bare
    const time = new Promise<number>((resolve, reject) => {
      worker.onmessage = ({ data }) => resolve(data)
      worker.onerror = ({ message }) => reject(new Error(message))
    })
    const body = JSON.stringify({ version: GET_ALL_COUPON_INFO.version, inputs: {} })
    worker.postMessage({ url: '/screenservices/RiROZAd2/ActionGET_ALL_COUPON_INFO', body })
    return time
  },

  /** The same run through the app. */
  async pullThroughApp(): Promise<number> {
    app ??= opened()
    await app
    const start = performance.now()
    await Insert_LocalCouponsInfo(await FuncGetServerCouponInfo(NULL_DATE_TIME))
    return performance.now() - start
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
