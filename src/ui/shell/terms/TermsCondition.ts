import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalFormInputTempo } from '@/store/tables'

/** The checkbox for agreeing to the terms. Hosts flip their own flag at each event, so it raises exactly one per change. */
export class TermsCondition extends Block('Common', 'TermsCondition', { ReqType: text() }, { TriggerPopup: [] }) {
  Terms = false
  private isTouched = false

  GetLocalFormInputTempoes = this.query(limit => LocalFormInputTempo.rows({ limit }), { after: (): unknown => this.SetTerms() })

  SetTerms() {
    // If the member ticked the box while the table was being read, the host already has that value.
    if (!this.isTouched) this.Terms = this.GetLocalFormInputTempoes.value[0]?.TermsAgreement ?? false
  }

  AcceptAgreement() {
    this.isTouched = true
    this.Terms = !this.Terms
    return this.TriggerPopup()
  }
}
