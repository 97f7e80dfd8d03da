import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { LocalFormInputTempo } from '../../store/tables'

/**
 * The tick with which a member agrees to the programme's terms. Its hosts flip a flag of their own at every
 * event, so there must be exactly one for each change, and nothing is written back.
 */
export class TermsCondition extends Block('Common', 'TermsCondition', { ReqType: text() }, { TriggerPopup: [] }) {
  Terms = false
  private isTouched = false

  GetLocalFormInputTempoes = this.query(limit => LocalFormInputTempo.rows({ limit }), { limit: 50, after: (): unknown => this.SetTerms() })

  SetTerms() {
    // What the member has ticked while the table was being read is what the host has heard of.
    if (!this.isTouched) this.Terms = this.GetLocalFormInputTempoes.value[0]?.TermsAgreement ?? false
  }

  AcceptAgreement() {
    this.isTouched = true
    this.Terms = !this.Terms
    return this.TriggerPopup()
  }
}
