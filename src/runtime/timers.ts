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

/** Runs once after a delay, and returns its stop. Starting a timer in a named slot stops the one that was there. */
export function after(milliseconds: number, action: () => void, slot?: string): Stop {
  const timer = setTimeout(action, milliseconds)
  return hold(slot, () => clearTimeout(timer))
}

export function every(milliseconds: number, action: () => void, slot?: string): Stop {
  const timer = setInterval(action, milliseconds)
  return hold(slot, () => clearInterval(timer))
}

/** Runs once when the page has nothing else to do, or after `longestWait`. Returns its stop. Safari cannot tell, so it always waits. */
export function whenIdle(action: () => void, longestWait = 1000): Stop {
  if (!globalThis.requestIdleCallback) return after(longestWait, action)
  const request = requestIdleCallback(action, { timeout: longestWait })
  return () => cancelIdleCallback(request)
}
