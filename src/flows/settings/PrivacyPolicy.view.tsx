/*
 * Puts the shared policy text on a titled page and reads nothing from the screen object.
 */
import { view } from '@/runtime/view'
import { Page } from '@/ui/kit/Page'
import PrivacyPolicyText from '@/ui/shell/terms/PrivacyPolicyText.view'
import { PrivacyPolicy } from './PrivacyPolicy'

export default view(PrivacyPolicy, () => (
  <Page title="Privacy Policy">
    <PrivacyPolicyText />
  </Page>
))
