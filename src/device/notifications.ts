import { device } from './bridge'
import { openNotification } from './push'
import './notifications.css'

/**
 * The notifications of the simulated phone. They come from the local server, or from the console:
 * `device.push('Three coupons near you', '/RiROZAd2/Coupons')`.
 */
const shade = document.createElement('div')
shade.className = 'notifications'
shade.role = 'log'
document.body.append(shade)

function button(text: string, action: () => void): HTMLButtonElement {
  const made = document.createElement('button')
  made.type = 'button'
  made.textContent = text
  made.onclick = action
  return made
}

/** A banner lets go of the screen by itself, as on a phone; there is time to read and reach it. */
const SHOWN_MS = 10_000

function push(message: string, launchUrl = '', title = 'TAVO'): void {
  const notification = document.createElement('div')
  const open = button(message, () => {
    notification.remove()
    openNotification(launchUrl)
  })
  const heading = document.createElement('strong')
  heading.textContent = title
  open.prepend(heading)
  const dismiss = button('×', () => notification.remove())
  dismiss.ariaLabel = 'Dismiss'
  notification.append(open, dismiss)
  shade.prepend(notification)
  setTimeout(() => notification.remove(), SHOWN_MS)
}

Object.assign(device, { push })

interface Pushed {
  readonly id: number
  readonly title: string
  readonly message: string
  readonly launchUrl: string
}

const KEPT = 'tavo.pushes'

/** Asks for what was sent since the last one; nobody gets a notification twice. */
async function fetchNew(): Promise<void> {
  if (!device.present || !device.online) return
  const answer = await fetch(`/local/pushes?after=${localStorage.getItem(KEPT) ?? 0}`)
  for (const { id, title, message, launchUrl } of (await answer.json()) as Pushed[]) {
    localStorage.setItem(KEPT, String(id))
    push(message, launchUrl, title)
  }
}

function listen(): void {
  const again = () => setTimeout(listen, 3000)
  // The server may be away for a while.
  fetchNew().then(again, again)
}

listen()
