type Stop = () => void

const slots = new Map<string, { stop: Stop }>()

function hold(slot: string | undefined, stop: Stop): Stop {
  if (slot === undefined) return stop
  slots.get(slot)?.stop()
  const mine = { stop }
  slots.set(slot, mine)
  return () => {
    stop()
    if (slots.get(slot) === mine) slots.delete(slot)
  }
}

/** Runs once after a while. Starting it in a named slot ends what ran there; the stop ends only what it started. */
export function after(milliseconds: number, action: () => void, slot?: string): Stop {
  const timer = setTimeout(action, milliseconds)
  return hold(slot, () => clearTimeout(timer))
}

export function every(milliseconds: number, action: () => void, slot?: string): Stop {
  const timer = setInterval(action, milliseconds)
  return hold(slot, () => clearInterval(timer))
}
