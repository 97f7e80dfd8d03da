import { view } from '@/runtime/view'
import { Checkbox } from '@/ui/kit/Checkbox'
import { LegalText } from './LegalText'
import { TermsCondition } from './TermsCondition'

export default view(TermsCondition, ({ ReqType, Terms, AcceptAgreement }) => (
  <Checkbox value={Terms} onChange={AcceptAgreement}>
    <LegalText
      text={
        ReqType === 'LOG'
          ? 'I have read and agree to the updated Membership Terms & Conditions and Privacy Policy.'
          : 'I agree to the Membership Terms & Conditions and Privacy Policy.'
      }
      links={{ 'Terms & Conditions': 'terms', 'Privacy Policy': 'privacy' }}
    />
  </Checkbox>
))
