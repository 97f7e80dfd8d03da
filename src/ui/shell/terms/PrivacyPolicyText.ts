import { TrackLayoutScreen } from '@/core/analytics'
import { GetPrivacyPolicy } from '@/model/operations/settings'
import { Block } from '@/runtime/part'

/** The privacy policy. It is fetched each time it is shown. */
export class PrivacyPolicyText extends Block('Settings', 'PrivacyPolicyText') {
  GetPrivacyPolicy = this.data(GetPrivacyPolicy)

  /** The block reports the page, because members mostly read it over a form. */
  override OnReady() {
    TrackLayoutScreen('Privacy Policy Page')
  }
}
