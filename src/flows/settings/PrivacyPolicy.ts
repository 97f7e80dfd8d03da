import { TrackLayoutScreen } from '@/core/analytics'
import { Screen } from '@/runtime/part'

export class PrivacyPolicy extends Screen('Settings', 'PrivacyPolicy', {}, { guests: true }) {
  override OnReady() {
    TrackLayoutScreen('Privacy Policy Page')
  }
}
