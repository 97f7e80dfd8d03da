import { Func_GetServerDateTime } from '@/core/time'
import { onResume } from '@/device/foreground'
import type { TextTextText3Record } from '@/model/state'
import { clockFrom, secondsBetween } from '@/runtime/clock'
import { inBackground } from '@/runtime/errors'
import { every } from '@/runtime/timers'

const two = (part: number) => String(part).padStart(2, '0')

let asking: ReturnType<typeof Func_GetServerDateTime> | undefined

/** All countdowns of a list ask at the same moment, so they share one request. */
function askServerTime() {
  asking ??= Func_GetServerDateTime().finally(() => {
    asking = undefined
  })
  return asking
}

/**
 * Counts down to a deal's end, and returns its stop. It starts from the server's time, which is fetched again when the app
 * comes back: the clock may have stood still while the phone was asleep. `onTick` runs at once and then every second, until the deal is over.
 */
export function startCountdown(end: string, serverTime: string, onTick: (left: TextTextText3Record, isOver: boolean) => void): () => void {
  let clock = clockFrom(serverTime)
  function tick() {
    const seconds = secondsBetween(clock(), end)
    const left = Math.max(0, seconds)
    if (seconds < 0) stop()
    onTick({ Hour: two(Math.floor(left / 3600)), Minutes: two(Math.floor(left / 60) % 60), Seconds: two(left % 60) }, seconds < 0)
  }
  async function correct() {
    const { Success, ServerDateTime } = await askServerTime()
    if (Success) clock = clockFrom(ServerDateTime)
  }
  const stops = [every(1000, tick), onResume(() => inBackground('Countdown', correct))]
  const stop = () => {
    for (const end of stops) end()
  }
  tick()
  return stop
}
