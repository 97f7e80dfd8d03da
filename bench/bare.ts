import { LocalCouponsRec } from '../src/model/local'
import { openFile } from '../src/store/engine'
import { toColumn } from '../src/store/values'
import { couponRows } from './rows'

/** The same rows in the same database, written by nothing but a statement in a loop. */
self.onmessage = async ({ data }: MessageEvent<{ rows: number; runs: number }>) => {
  const db = await openFile()
  const names = LocalCouponsRec.all.map(([name]) => `"${name}"`)
  db.exec(
    `CREATE TABLE IF NOT EXISTS bare (${names.map((name, at) => (at === 0 ? `${name} BIGINT PRIMARY KEY NOT NULL` : name)).join(', ')})`,
  )
  const rows = couponRows(data.rows).map(row =>
    LocalCouponsRec.all.map(([name, field]) => toColumn(field, row[name as keyof LocalCouponsRec])),
  )
  const times: number[] = []
  for (let run = 0; run < data.runs; run++) {
    const start = performance.now()
    db.transaction(() => {
      const statement = db.prepare(`INSERT OR REPLACE INTO bare VALUES (${names.map(() => '?').join(', ')})`)
      for (const row of rows) statement.bind(row).stepReset()
      statement.finalize()
    })
    times.push(performance.now() - start)
  }
  db.exec('DROP TABLE bare')
  db.close()
  postMessage(times)
}
