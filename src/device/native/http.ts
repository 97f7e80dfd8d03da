import { CapacitorHttp } from '@capacitor/core'
import type { Services } from '@/device/services'
import { type Exchange, type Outcome, readAnswer } from '@/store/exchange'

/**
 * The server is on another origin, and iOS does not send a web view's cookies there. So calls go through the phone's
 * own HTTP client, which keeps the cookie over restarts.
 */
async function send({ url, body, timeout }: Exchange): Promise<Outcome> {
  // The server tells iOS from Android by the user agent, and the iOS client's own does not name the phone.
  const headers = { 'Content-Type': 'application/json', 'User-Agent': navigator.userAgent }
  try {
    const { status, data } = await CapacitorHttp.post({
      url,
      headers,
      data: JSON.parse(body),
      connectTimeout: timeout,
      readTimeout: timeout,
    })
    // JSON arrives parsed; any other answer arrives as text.
    return readAnswer(status, data)
  } catch {
    return { failure: 'unreachable' }
  }
}

/** A request on a dead line must not hold up the next try for long. If it does answer later, the member has to sign in again. */
const LONGEST_WAIT = 20_000

const LATE: Outcome = { failure: 'late' }

let lastSessionChange: Promise<unknown> = Promise.resolve()

/**
 * That client cannot cancel a request, and stores the cookie of an answer that nobody waits for. The late answer to a
 * sign-in that was left would replace the session of the next one. So sign-ins and sign-outs go one after the other.
 */
function afterLastSessionChange<T>(action: () => T | Promise<T>): Promise<T> {
  const done = Promise.race([lastSessionChange, new Promise(resolve => setTimeout(resolve, LONGEST_WAIT))]).then(action)
  lastSessionChange = done
  return done
}

export const post: Services['post'] = (request, cancel) =>
  new Promise(resolve => {
    function end(outcome: Outcome) {
      clearTimeout(timer)
      cancel?.removeEventListener('abort', giveUp)
      resolve(outcome)
    }
    const giveUp = () => end(LATE)
    const timer = setTimeout(giveUp, request.timeout)
    cancel?.addEventListener('abort', giveUp)
    const sent = request.changesSession ? afterLastSessionChange(() => (cancel?.aborted ? LATE : send(request))) : send(request)
    void sent.then(end)
  })
