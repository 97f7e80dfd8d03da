import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { memberRow } from '@/core/member'
import { Screen } from '@/runtime/part'

export class LoginDetails extends Screen('AccountPage', 'LoginDetails') {
  GetLocalUserInfoes = this.load(memberRow)

  get CurrentEmailAddressVar() {
    return this.GetLocalUserInfoes.value?.Email ?? ''
  }

  override OnReady() {
    TrackLayoutScreen('Login Details Page')
  }

  OnClickEditEmail() {
    EventTrack('Login Details', 'OnClick Edit Email Address Button')
    return this.open('ChangeEmail', { CurrentEmail: this.CurrentEmailAddressVar })
  }

  OnClickEditPassword() {
    EventTrack('Login Details', 'OnClick Edit Password Button')
    return this.open('ChangePassword', { Email: this.CurrentEmailAddressVar })
  }
}
