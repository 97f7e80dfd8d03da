import { now } from '@/runtime/clock'

/** The operation's name in a request path. */
export const operationOf = (path: string) => path.replace(/^(.*\/)?(DataAction|Action|ScreenDataSet|ss)/, '')

/** A promise that the test resolves itself. */
export function deferred() {
  let resolve = () => {}
  const promise = new Promise<void>(done => {
    resolve = done
  })
  return { promise, resolve }
}

/** For tests that redeem a perk: in the last minute of the server's day, it is queued instead of sent. */
export async function keepFromMidnight(local: (path: string, body: object) => Promise<unknown>): Promise<void> {
  if (now().slice(11) > '23:50') await local('clock', { seconds: -3600 })
}
