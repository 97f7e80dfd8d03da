import type { TextTextText3Record } from '@/model/state'
import { secondsBetween } from '@/runtime/clock'
import { every } from '@/runtime/timers'

const two = (part: number) => String(part).padStart(2, '0')

/**
 * Counts down to a deal's end, and returns its stop. It starts from the server's time, because the phone's clock may be
 * wrong. The phone's clock only measures the seconds since then, because timers stop while the phone sleeps. `onTick`
 * runs at once and then every second, until the deal is over.
 */
export function startCountdown(end: string, serverTime: string, onTick: (left: TextTextText3Record, isOver: boolean) => void): () => void {
  const total = secondsBetween(serverTime, end)
  const start = Date.now()
  function tick() {
    const seconds = total - Math.round((Date.now() - start) / 1000)
    const left = Math.max(0, seconds)
    if (seconds < 0) stop()
    onTick({ Hour: two(Math.floor(left / 3600)), Minutes: two(Math.floor(left / 60) % 60), Seconds: two(left % 60) }, seconds < 0)
  }
  const stop = every(1000, tick)
  tick()
  return stop
}
