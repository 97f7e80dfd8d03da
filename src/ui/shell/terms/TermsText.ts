import { text } from '@/model/fields'
import { GetTerms } from '@/model/operations/settings'
import { Block } from '@/runtime/part'

/** The membership terms. They are fetched each time they are shown. */
export class TermsText extends Block('Settings', 'TermsText', { AgreementType: text() }) {
  GetTerms = this.data(GetTerms)
}
