import { view } from '@/runtime/view'
import { PublishedPage } from '@/ui/shell/content/PublishedPage'
import { PrivacyPolicyText } from './PrivacyPolicyText'

export default view(PrivacyPolicyText, ({ GetPrivacyPolicy }) => <PublishedPage query={GetPrivacyPolicy} />)
