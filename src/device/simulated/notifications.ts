import type { Services } from '@/device/services'
import { device } from './device'
import styles from './notifications.module.css'

/**
 * The notifications of the simulated phone. They come from the local server, or from the console:
 * `device.push('Three coupons near you', '/RiROZAd2/Coupons')`.
 */
type PushEvents = Parameters<Services['startPush']>[1]

let events: PushEvents | undefined

const shade = document.createElement('div')
shade.className = styles.notifications as string
shade.role = 'log'
document.body.append(shade)

function button(text: string, action: () => void): HTMLButtonElement {
  const made = document.createElement('button')
  made.type = 'button'
  made.textContent = text
  made.onclick = action
  return made
}

/** How long a banner stays. */
const SHOWN_MS = 10_000

function push(message: string, launchUrl = '', title = 'TAVO'): void {
  const notification = { payload: { title, body: message, launchURL: launchUrl } }
  const banner = document.createElement('div')
  const open = button(message, () => {
    banner.remove()
    events?.onOpened({ notification })
  })
  const heading = document.createElement('strong')
  heading.textContent = title
  open.prepend(heading)
  const dismiss = button('×', () => banner.remove())
  dismiss.ariaLabel = 'Dismiss'
  banner.append(open, dismiss)
  shade.prepend(banner)
  setTimeout(() => banner.remove(), SHOWN_MS)
  events?.onReceived(notification)
}

interface Pushed {
  readonly id: number
  readonly title: string
  readonly message: string
  readonly launchUrl: string
}

const STORAGE_KEY = 'tavo.pushes'

/** Fetches the notifications since the last one, so none is shown twice. */
async function fetchNew(): Promise<void> {
  if (!device.present || !device.online) return
  const answer = await fetch(`/local/pushes?after=${localStorage.getItem(STORAGE_KEY) ?? 0}`)
  for (const { id, title, message, launchUrl } of (await answer.json()) as Pushed[]) {
    localStorage.setItem(STORAGE_KEY, String(id))
    if (device.isSubscribed) push(message, launchUrl, title)
  }
}

function listen(): void {
  const again = () => setTimeout(listen, 3000)
  // Keep polling after a failure too.
  fetchNew().then(again, again)
}

export function startNotifications(listener: PushEvents): void {
  events = listener
  Object.assign(device, { push })
  listen()
}
