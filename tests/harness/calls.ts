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
