import { isBusy } from '@/runtime/feedback'

const DOUBLE_TAP_MS = 400
const DOUBLE_TAP_PX = 30

function isSecondTap(first: PointerEvent, second: PointerEvent): boolean {
  // iOS does not count taps, so touches are compared by time and place.
  const isNear = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY) < DOUBLE_TAP_PX
  return (
    second.detail > 1 ||
    (second.pointerType !== 'mouse' && second.detail > 0 && isNear && second.timeStamp - first.timeStamp < DOUBLE_TAP_MS)
  )
}

const isGone = (target: Element) => !target.isConnected || target.closest('[inert]') !== null

/**
 * Ignores taps while the app is busy, and the second tap of a double tap if the first one has changed the screen or
 * opened or closed a popup. It would hit a control that the member has not seen yet.
 */
export function guardTaps(app: HTMLElement): () => void {
  let last: { tap: PointerEvent; target: Element } | undefined
  const ignore = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  const onClick = (tap: PointerEvent) => {
    const target = tap.target as Element
    if (!app.contains(target) || target.closest('#app > [aria-live]')) return
    if (isBusy() || (last && isSecondTap(last.tap, tap) && isGone(last.target))) ignore(tap)
    else last = { tap, target }
  }
  const onSubmit = (event: Event) => isBusy() && app.contains(event.target as Element) && ignore(event)
  window.addEventListener('click', onClick, true)
  window.addEventListener('submit', onSubmit, true)
  return () => {
    window.removeEventListener('click', onClick, true)
    window.removeEventListener('submit', onSubmit, true)
  }
}
