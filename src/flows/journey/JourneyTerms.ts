import { TrackLayoutScreen } from '@/core/analytics'
import { text } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { backToCircle } from './navigation'

/** The terms of one promotion, as HTML, and its permit line. */
export class JourneyTerms extends Screen('Journey', 'JourneyTerms', { Terms: text(), DTI: text() }) {
  override OnInitialize() {
    if (this.Terms === '' && this.DTI === '') return backToCircle(this)
  }

  override OnReady() {
    TrackLayoutScreen('TAVO Journey Terms and Conditions')
  }

  OnClickBack() {
    return backToCircle(this)
  }
}
