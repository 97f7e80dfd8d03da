import { text } from '@/model/fields'
import { TextTextDateTimeDateTimeIntegerRecord } from '@/model/perks'
import { TextTextText3Record } from '@/model/state'
import { Block } from '@/runtime/part'
import { startCountdown } from '@/ui/catalogue/countdown'
import { DestroyTimer, registerTimer } from './timers'

/** The strip of a flash deal. The quantity follows the input; the countdown keeps the times that it started with. */
export class FlashDealTimer extends Block('Perks', 'FlashDealTimer', { FlashDeal: TextTextDateTimeDateTimeIntegerRecord, Screen: text() }) {
  CountdownValue = TextTextText3Record()
  TimerID = ''

  override OnInitialize() {
    const { DateEnd, ServerDateTime, PerksID } = this.FlashDeal
    const stop = startCountdown(DateEnd, ServerDateTime, left => {
      this.CountdownValue = left
    })
    this.TimerID = registerTimer(this.Screen, PerksID, stop)
  }

  override OnDestroy() {
    DestroyTimer(this.TimerID)
  }
}
