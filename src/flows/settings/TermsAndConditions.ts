import { memberRow } from '@/core/member'
import { text } from '@/model/fields'
import { Screen } from '@/runtime/part'

/** The membership terms. With an `AgreementType`, a button replaces the back arrow. */
export class TermsAndConditions extends Screen(
  'Settings',
  'TermsAndConditions',
  { AgreementType: text() },
  { guests: true, linkInputs: ['AgreementType'] },
) {
  async Redirect() {
    await this.open((await memberRow()) ? 'Home' : 'UnverifiedHome')
  }
}
