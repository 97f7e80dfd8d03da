/** One request to the application server. The page makes it, or the database's worker for long lists. */
export interface Exchange {
  readonly url: string
  readonly body: string
  readonly timeout: number
}

export interface Answer {
  outputs?: unknown
  user?: unknown
  error?: { name?: string; message?: string }
}

/** The server's answer, or why there is none. It is plain data, so that it can come from a worker. */
export type Outcome = Answer | { failure: 'late' | 'unreachable' | 'unreadable' }

export async function exchange({ url, body, timeout }: Exchange): Promise<Outcome> {
  let response: Response
  let text: string
  try {
    const headers = { 'content-type': 'application/json' }
    response = await fetch(url, { method: 'POST', headers, body, credentials: 'include', signal: AbortSignal.timeout(timeout) })
    text = await response.text()
  } catch (error) {
    return { failure: error instanceof DOMException && error.name === 'TimeoutError' ? 'late' : 'unreachable' }
  }
  try {
    const answer: Answer = JSON.parse(text)
    return response.ok ? answer : { ...answer, error: answer.error ?? {} }
  } catch {
    return { failure: 'unreadable' }
  }
}
