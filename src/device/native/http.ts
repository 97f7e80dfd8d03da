import { CapacitorHttp } from '@capacitor/core'
import type { Services } from '@/device/services'
import { readAnswer } from '@/store/exchange'

/**
 * The server is on another origin, and iOS does not send a web view's cookies there. So calls go through the phone's
 * own HTTP client, which keeps the cookie over restarts. It cannot cancel a request; a cancelled answer is dropped.
 */
export const post: Services['post'] = ({ url, body, timeout }, cancel) =>
  new Promise(resolve => {
    const giveUp = () => resolve({ failure: 'late' })
    const timer = setTimeout(giveUp, timeout)
    cancel?.addEventListener('abort', giveUp)
    // The server tells iOS from Android by the user agent, and the iOS client's own does not name the phone.
    const headers = { 'Content-Type': 'application/json', 'User-Agent': navigator.userAgent }
    CapacitorHttp.post({ url, headers, data: JSON.parse(body), connectTimeout: timeout, readTimeout: timeout })
      // JSON arrives parsed; any other answer arrives as text.
      .then(({ status, data }) => resolve(readAnswer(status >= 200 && status < 300, data)))
      .catch(() => resolve({ failure: 'unreachable' }))
      .finally(() => {
        clearTimeout(timer)
        cancel?.removeEventListener('abort', giveUp)
      })
  })
