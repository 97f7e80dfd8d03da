import { TrackLayoutScreen } from '@/core/analytics'
import { text } from '@/model/fields'
import { GetTerms } from '@/model/operations/settings'
import { Block } from '@/runtime/part'

/** The membership terms. They are fetched each time they are shown. */
export class TermsText extends Block('Settings', 'TermsText', { AgreementType: text() }) {
  GetTerms = this.data(GetTerms)

  /** The block reports the page, because members mostly read it over a form. */
  override OnReady() {
    TrackLayoutScreen('Terms and Condition Page')
  }
}
