import { EmailPreference } from '@/flows/credentials/EmailPreference'

/** The notification address screen, with an action that only shows the choice and saves nothing. */
export class EmailPreferencePreview extends EmailPreference {
  SaveChangesOnClick() {
    this.feedback('info', this.chosenAccount?.SocialEmail ?? `${this.InDOVEmail} ${this.DOVEmailAddress}`)
  }
}
