import { workerEngine } from '@/store/client'

/** The least that a page can do to show something of the phone's database: open it and draw five pictures. */
const engine = await workerEngine('wait', () => {})
const [result] = await engine.run([{ sql: 'SELECT IMAGE_BINARY FROM TAVO_I3S_LOCALCOUPONIMAGES LIMIT 5', rows: [[]] }])
for (const [bytes] of result?.rows ?? []) {
  const src = URL.createObjectURL(new Blob([bytes as Uint8Array<ArrayBuffer>], { type: 'image/svg+xml' }))
  document.body.append(Object.assign(new Image(150), { src }))
}
