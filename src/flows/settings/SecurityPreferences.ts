/*
 * Keeps one setting in step in three places: the server, the member row on the phone and the
 * checked option. Loading the row sets the option. A tap moves the option first and then sends the
 * change, and the row is written only once the server has accepted it.
 */
import { TrackLayoutScreen } from '@/core/analytics'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { BY_CODE, BY_QUESTION, memberRow, updateMember } from '@/core/member'
import { isOnline } from '@/device/network'
import { SecurityPreferenceUpdate } from '@/model/operations/settings'
import { errorMessage, handled, OFFLINE } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'

/** How the member confirms an operation: with a security question, or with a one-time password. A tap saves. */
export class SecurityPreferences extends Screen('Settings', 'SecurityPreferences') {
  /** The checked option. It differs from the stored one only while a request is open. */
  SecurityPreference = ''
  GetLocalUserInfoById = this.load(memberRow, { after: (): Promise<void> => this.SetSelectedOption() })

  override OnReady() {
    TrackLayoutScreen('Security Preference Page')
  }

  /**
   * Whatever is not `BY_CODE` counts as `BY_QUESTION`. The row is corrected too, so a stored '0'
   * becomes '1'.
   */
  private async SetSelectedOption() {
    const stored = this.GetLocalUserInfoById.value?.SecPreference
    this.SecurityPreference = stored === BY_CODE ? BY_CODE : BY_QUESTION
    if (stored !== this.SecurityPreference) await updateMember({ SecPreference: this.SecurityPreference })
  }

  async OnClickRadioBtn(secpref: string) {
    const member = this.GetLocalUserInfoById.value
    if (!member) return
    // Kept so that `restore` can put the option back if `save` fails at any step.
    const stored = this.SecurityPreference
    this.SecurityPreference = secpref
    const save = async () => {
      if (!isOnline()) this.fail(OFFLINE)
      const sent = await sendChange(() => this.call(SecurityPreferenceUpdate, { email: member.Email, secpref }))
      // Has to come before the row is written, or the phone would show a choice that the server
      // may not have.
      if (sent.outcome !== 'made') this.fail(problemOf(sent, pleaseRepeat('your choice was saved', 'choose again')))
      await updateMember({ SecPreference: secpref })
    }
    const restore = (error: Error) => {
      this.SecurityPreference = stored
      this.reportOutcome('error', errorMessage(error))
    }
    await this.busy(() => handled('SecurityPreferences.OnClickRadioBtn', save, restore), { outlivesScreen: true })
  }
}
