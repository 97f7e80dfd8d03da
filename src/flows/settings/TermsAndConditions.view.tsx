/*
 * Shows the terms with either the back arrow or the SUBMIT button. The header and the content test
 * the same `AgreementType`, so the two conditions must change together, or the page would show
 * both controls or neither.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { BackButton, Frame, Header } from '@/ui/kit/Frame'
import { PageContent } from '@/ui/kit/Page'
import TermsText from '@/ui/shell/terms/TermsText.view'
import { TermsAndConditions } from './TermsAndConditions'

export default view(TermsAndConditions, ({ AgreementType, Redirect }) => (
  <Frame header={<Header left={AgreementType === '' && <BackButton />} title="Terms & Conditions" />}>
    <PageContent>
      <TermsText AgreementType={AgreementType} />
      {AgreementType !== '' && <Button onClick={Redirect}>SUBMIT</Button>}
    </PageContent>
  </Frame>
))
