import { addressOf } from '@/runtime/address'
import { userId } from '@/runtime/member'
import { openAddress } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'

/**
 * The splash screen, for its own address. The one in `index.html` shows the progress of the start, because no screen can be
 * drawn that early. So the load is complete when this one is ready.
 */
export class Splash extends Screen('Common', 'Splash', {}, { guests: true }) {
  override OnReady() {
    return this.OnLoadComplete(addressOf(userId() === 0 ? 'OnboardScreen' : 'Home'))
  }

  OnLoadComplete(RedirectURL: string) {
    return openAddress(RedirectURL, { insteadOf: 'Splash', transition: 'fade' })
  }
}
