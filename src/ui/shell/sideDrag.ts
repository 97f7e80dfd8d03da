interface Drag {
  /** How far it is out when a finger comes down: 0 shut, 1 open. */
  from(): number
  move(out: number): void
  release(out: number): void
}

const EDGE = 24
const WIDTH = 280

/** Follows a finger that pulls something out of the screen's left side, or pushes it back there. */
export function onSideDrag({ from, move, release }: Drag): () => void {
  let start: { x: number; y: number; out: number } | undefined
  let out: number | undefined

  const down = ({ touches: [touch], target }: TouchEvent) => {
    // What lies over the screen keeps it from being touched.
    if (!touch || (target as Element).closest('.layer:not(.menu)')) return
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
      // This finger scrolls.
      if (along > Math.abs(across)) start = undefined
    }
    if (!start) return
    // Else a browser takes it for a swipe of its own.
    event.preventDefault()
    out = Math.min(1, Math.max(0, start.out + across / WIDTH))
    move(out)
  }
  const up = () => {
    if (out !== undefined) release(out)
    start = out = undefined
  }

  const heard = { touchstart: down, touchmove: drag, touchend: up, touchcancel: up }
  for (const [name, listener] of Object.entries(heard)) window.addEventListener(name, listener as () => void, { passive: false })
  return () => {
    for (const [name, listener] of Object.entries(heard)) window.removeEventListener(name, listener as () => void)
  }
}
