import { LocalCouponsRec } from '@/model/local'
import { openFile } from '@/store/engine'

const opened = openFile()

/** Fetches the coupons and writes them into the app's own table with one statement in a loop. Answers with the milliseconds. */
self.onmessage = async ({ data: request }: MessageEvent<{ url: string; body: string }>) => {
  const db = await opened
  const columns = LocalCouponsRec.all
  const insert = `INSERT OR REPLACE INTO TAVO_I3S_LOCALCOUPONS (${columns.map(([name]) => `"${name}"`)}) VALUES (${columns.map(() => '?')})`
  const start = performance.now()
  const { outputs } = await (await fetch(request.url, { method: 'POST', body: request.body })).json()
  db.transaction(() => {
    const statement = db.prepare(insert)
    for (const row of outputs.Response.ResponseData) statement.bind(columns.map(([name, field]) => row[name] ?? field.initial)).stepReset()
    statement.finalize()
  })
  postMessage(performance.now() - start)
}
