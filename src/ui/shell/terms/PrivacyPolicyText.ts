import { GetPrivacyPolicy } from '@/model/operations/settings'
import { Block } from '@/runtime/part'

/** The privacy policy. It is fetched each time it is shown. */
export class PrivacyPolicyText extends Block('Settings', 'PrivacyPolicyText') {
  GetPrivacyPolicy = this.data(GetPrivacyPolicy)
}
