interface Drag {
  /** The position when a touch starts: 0 closed, 1 open. */
  from(): number
  move(out: number): void
  release(out: number): void
}

const EDGE = 24
const WIDTH = 280

/** Follows a swipe that pulls something out from the left edge or pushes it back. */
export function onSideDrag({ from, move, release }: Drag): () => void {
  let start: { x: number; y: number; out: number } | undefined
  let out: number | undefined

  const down = ({ touches: [touch], target }: TouchEvent) => {
    // Ignore touches on a popup.
    if (!touch || (target as Element).closest('[aria-modal]:not([aria-label=Menu])')) return
    const now = from()
    out = undefined
    start = now > 0 || touch.clientX < EDGE ? { x: touch.clientX, y: touch.clientY, out: now } : undefined
  }
  const drag = (event: TouchEvent) => {
    const [touch] = event.touches
    if (!start || !touch) return
    const across = touch.clientX - start.x
    if (out === undefined) {
      const along = Math.abs(touch.clientY - start.y)
      if (Math.max(Math.abs(across), along) < 10) return
      // The touch is a vertical scroll.
      if (along > Math.abs(across)) start = undefined
    }
    if (!start) return
    // Otherwise the browser uses the swipe for its own back gesture.
    event.preventDefault()
    out = Math.min(1, Math.max(0, start.out + across / WIDTH))
    move(out)
  }
  const up = () => {
    if (out !== undefined) release(out)
    start = out = undefined
  }

  const listeners = { touchstart: down, touchmove: drag, touchend: up, touchcancel: up }
  for (const [name, listener] of Object.entries(listeners)) window.addEventListener(name, listener as () => void, { passive: false })
  return () => {
    for (const [name, listener] of Object.entries(listeners)) window.removeEventListener(name, listener as () => void)
  }
}
