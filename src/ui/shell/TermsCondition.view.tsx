import { view } from '../../runtime/view'
import { TermsCondition } from './TermsCondition'
import './TermsCondition.css'

export default view(TermsCondition, ({ ReqType, Terms, AcceptAgreement }) => (
  <label className="terms-condition">
    <input type="checkbox" checked={Terms} onChange={AcceptAgreement} />
    <span>
      {ReqType === 'LOG'
        ? 'I have read and agree to the updated Membership Terms & Conditions and Privacy Policy.'
        : 'I agree to the Membership Terms & Conditions and Privacy Policy.'}
    </span>
  </label>
))
