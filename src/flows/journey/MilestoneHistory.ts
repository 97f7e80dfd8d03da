/*
 * Loads the stamp history of one card in one promotion, and turns back to the circle when it is
 * opened without a card number.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { secret, text } from '@/model/fields'
import { GetStampHistoryByCardnum } from '@/model/operations/journey'
import { Screen } from '@/runtime/part'
import { backToCircle } from './navigation'

/** The purchases that earned a card its stamps. */
export class MilestoneHistory extends Screen('Journey', 'MilestoneHistory', { Cardnumber: secret(), PromoId: text() }) {
  /**
   * Without a card number the query waits on demand, since OnInitialize leaves the screen anyway.
   */
  GetStampHistoryByCardnum = this.data(GetStampHistoryByCardnum, { onDemand: this.Cardnumber === '' })

  override OnInitialize() {
    if (this.Cardnumber === '') return backToCircle(this)
  }

  override OnReady() {
    TrackLayoutScreen('Track My Journey Page')
  }

  OnClickBack() {
    return backToCircle(this)
  }
}
