/*
 * Shows the login address and leads to the screens that change it or the password. The address
 * comes from the member row and is handed to both.
 */
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { refreshLoginEmail } from '@/core/loginEmail'
import { memberRow } from '@/core/member'
import { handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'

export class LoginDetails extends Screen('AccountPage', 'LoginDetails') {
  GetLocalUserInfoes = this.load(memberRow)

  get CurrentEmailAddressVar() {
    // Empty while there is no row. The change screens then look the address up themselves.
    return this.GetLocalUserInfoes.value?.Email ?? ''
  }

  override async OnReady() {
    TrackLayoutScreen('Login Details Page')
    // A member looks here to see whether an interrupted change has gone through.
    await handled('LoginDetails.OnReady', refreshLoginEmail)
    // Must follow the refresh above, or the page could keep showing the address from before the
    // change.
    await this.GetLocalUserInfoes.refresh()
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
