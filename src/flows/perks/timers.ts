/** The stops of the countdowns that run in perk lists, by key. */
export const myTimers = new Map<string, () => void>()

/** Keeps the keys apart, also when one perk is shown twice. */
let mySequence = 0

/** Registers a running countdown, and returns its key. `Screen` is the tag of its list. */
export function registerTimer(Screen: string, PerksID: string, stop: () => void): string {
  const key = `PERK_${Screen}_${PerksID}_${mySequence}`
  mySequence += 1
  myTimers.set(key, stop)
  return key
}

export function DestroyTimer(TimerID: string): void {
  myTimers.get(TimerID)?.()
  if (myTimers.delete(TimerID)) console.debug(`Stopped ${TimerID}. Still running: ${[...myTimers.keys()].join(', ')}`)
}

/** Stops the countdowns of the lists whose tags start with this text. */
export function DestroyTimers(Screen: string): void {
  for (const key of [...myTimers.keys()]) if (key.startsWith(`PERK_${Screen}`)) DestroyTimer(key)
}
