import { TrackLayoutScreen } from '@/core/analytics'
import { BY_CODE, BY_QUESTION, memberRow, updateMember } from '@/core/member'
import { SecurityPreferenceUpdate } from '@/model/operations/settings'
import { Screen } from '@/runtime/part'
import { saveChoice } from './saveChoice'

/** How the member confirms an operation: with a security question, or with a one-time password. A tap saves. */
export class SecurityPreferences extends Screen('Settings', 'SecurityPreferences') {
  /** The checked option. It differs from the stored one only while a request is open. */
  SecurityPreference = ''
  GetLocalUserInfoById = this.load(memberRow, { after: (): Promise<void> => this.SetSelectedOption() })

  override OnReady() {
    TrackLayoutScreen('Security Preference Page')
  }

  private async SetSelectedOption() {
    const stored = this.GetLocalUserInfoById.value?.SecPreference
    this.SecurityPreference = stored === BY_CODE ? BY_CODE : BY_QUESTION
    if (stored !== this.SecurityPreference) await updateMember({ SecPreference: this.SecurityPreference })
  }

  async OnClickRadioBtn(secpref: string) {
    const member = this.GetLocalUserInfoById.value
    if (!member) return
    const stored = this.SecurityPreference
    this.SecurityPreference = secpref
    const request = () => this.call(SecurityPreferenceUpdate, { email: member.Email, secpref })
    const save = async () => {
      if (await saveChoice(this, request)) await updateMember({ SecPreference: secpref })
      else this.SecurityPreference = stored
    }
    await this.busy(save, { outlivesScreen: true })
  }
}
