import { LocalCouponsRec } from '@/model/local'
import { openFile } from '@/store/engine'

/** Fetches the coupons and writes them into the app's own table with one statement in a loop. */
self.onmessage = async ({ data: { request, runs } }: MessageEvent<{ request: { url: string; body: string }; runs: number }>) => {
  const db = await openFile()
  const columns = LocalCouponsRec.all
  const insert = `INSERT OR REPLACE INTO TAVO_I3S_LOCALCOUPONS (${columns.map(([name]) => `"${name}"`)}) VALUES (${columns.map(() => '?')})`
  const times: number[] = []
  for (let run = 0; run < runs; run++) {
    const start = performance.now()
    const { outputs } = await (await fetch(request.url, { method: 'POST', body: request.body })).json()
    db.transaction(() => {
      const statement = db.prepare(insert)
      for (const row of outputs.Response.ResponseData)
        statement.bind(columns.map(([name, field]) => row[name] ?? field.initial)).stepReset()
      statement.finalize()
    })
    times.push(performance.now() - start)
  }
  db.close()
  postMessage(times)
}
