/*
 * Sends a screen name to analytics once the screen is ready.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { Screen } from '@/runtime/part'

export class UpdateOptions extends Screen('AccountPage', 'UpdateOptions') {
  override OnReady() {
    TrackLayoutScreen('Update Profile Page')
  }
}
