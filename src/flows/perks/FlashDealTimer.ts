/*
 * Runs the countdown of one flash deal from the deal's end and the server's time. Each new value
 * goes into CountdownValue for the view to draw, and the timer's key is kept from the start until
 * the block is destroyed.
 */
import { integer, text } from '@/model/fields'
import { TextTextDateTimeDateTimeIntegerRecord } from '@/model/perks'
import { TextTextText3Record } from '@/model/state'
import { Block } from '@/runtime/part'
import { startCountdown } from '@/ui/catalogue/countdown'
import { DestroyTimer, registerTimer } from './timers'

/** The strip of a flash deal. The quantity follows the input; the countdown keeps the times that it started with. */
export class FlashDealTimer extends Block('Perks', 'FlashDealTimer', {
  FlashDeal: TextTextDateTimeDateTimeIntegerRecord,
  Screen: text(),
  CurrentRowNumber: integer(),
}) {
  CountdownValue = TextTextText3Record()
  TimerID = ''

  override OnInitialize() {
    this.TimerID = this.StartCountDown()
  }

  private StartCountDown(): string {
    const { DateEnd, ServerDateTime, PerksID } = this.FlashDeal
    const stop = startCountdown(DateEnd, ServerDateTime, left => this.RenderCountdown(left))
    // The block does not keep the stop function itself. The returned key is its only handle for
    // ending the countdown.
    const key = registerTimer(this.Screen, PerksID, stop)
    console.debug(`Started ${key} in row ${this.CurrentRowNumber}, at ${Object.values(this.CountdownValue).join(':')}`)
    return key
  }

  /**
   * Replaces the whole record, so hours, minutes and seconds change together.
   */
  private RenderCountdown(left: TextTextText3Record) {
    this.CountdownValue = left
  }

  override OnDestroy() {
    DestroyTimer(this.TimerID)
  }
}
