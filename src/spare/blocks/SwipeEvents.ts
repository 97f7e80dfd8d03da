import { decimal, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/**
 * Tells its host about touches on the element with the id `WidgetId`. `OnDrag` gives the offsets while the finger moves.
 * `OnSwipe` gives the direction at the end: left, right, up or down.
 */
export class SwipeEvents extends Block(
  'Common',
  'SwipeEvents',
  { WidgetId: text() },
  { OnDrag: [decimal(), decimal()], OnSwipe: [text()] },
) {
  /** A swipe is at least this long, in pixels. */
  readonly Threshold = 10
  /** A swipe is at least this fast, in pixels per millisecond. */
  readonly Velocity = 0.3
  private start: PointerEvent | undefined = undefined

  override OnReady() {
    const widget = document.getElementById(this.WidgetId)
    if (!widget) return
    // Otherwise the browser scrolls, and the touch never ends on the element.
    const { touchAction } = widget.style
    widget.style.touchAction = 'none'
    const listening = new AbortController()
    const { signal } = listening
    widget.addEventListener('pointerdown', event => this.onPress(event), { signal })
    window.addEventListener('pointermove', event => this.OnGestureMove(event), { signal })
    window.addEventListener('pointerup', event => this.onRelease(event), { signal })
    this.onLeave(() => {
      listening.abort()
      widget.style.touchAction = touchAction
    })
  }

  private onPress(event: PointerEvent) {
    this.start = event
  }

  OnGestureMove({ clientX, clientY }: PointerEvent) {
    if (this.start) void this.OnDrag(clientX - this.start.clientX, clientY - this.start.clientY)
  }

  private onRelease({ clientX, clientY, timeStamp }: PointerEvent) {
    const { start } = this
    this.start = undefined
    if (start) this.OnGestureEnd(clientX - start.clientX, clientY - start.clientY, timeStamp - start.timeStamp)
  }

  OnGestureEnd(OffsetX: number, OffsetY: number, TimeTaken: number) {
    const distance = Math.max(Math.abs(OffsetX), Math.abs(OffsetY))
    if (distance < this.Threshold || distance / TimeTaken < this.Velocity) return
    if (distance === Math.abs(OffsetX)) void this.OnSwipe(OffsetX < 0 ? 'left' : 'right')
    else void this.OnSwipe(OffsetY < 0 ? 'up' : 'down')
  }
}
