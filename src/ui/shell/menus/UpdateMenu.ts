import { memberRow } from '@/core/member'
import { Block } from '@/runtime/part'

/** The links to all screens that change the account's data. */
export class UpdateMenu extends Block('AccountPage', 'UpdateMenu') {
  GetUserLogs = this.load(memberRow)

  private get email() {
    return this.GetUserLogs.value?.Email ?? ''
  }

  Offer_PromoPreferenceOnClick() {
    return this.open('PromoPreference', { Email: this.email })
  }

  openSecurityQuestions() {
    return this.open('SecurityQuestions', { UserEmail: this.email })
  }

  openSocialNetworks() {
    return this.open('AccountSocialNetwork', { Email: this.email })
  }
}
