import { text } from '@/model/fields'
import { Screen } from '@/runtime/part'

/** The airline partner's page inside the app. Every way out leads to Home. */
export class JourneyWebInApp extends Screen('Journey', 'JourneyWebInApp', { URL: text() }) {
  OnExitInAppBrowser() {
    return this.open('Home', {}, { insteadOf: 'Home' })
  }
}
