import { EventTrack } from '@/core/analytics'
import { GetDevice } from '@/core/device'
import { imagesOf } from '@/core/images'
import { exitApp, isDevicePresent } from '@/device/phone'
import { SyncFunctions } from '@/model/state'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalPerksTransactions } from '@/store/tables'
import { TriggerOfflineDataSync } from '@/sync/runner'

let isPlatformChecked = false

/** The first screen. A member who is still signed in goes straight to Home. */
export class OnboardScreen extends Screen('Onboarding', 'OnboardScreen', {}, { guests: true }) {
  GetLocalImages = this.query(limit => imagesOf('onboarding', limit))

  /** Refreshes the catalogue at every start. This screen's own pictures come first, because a new user is waiting for them. */
  override async OnInitialize() {
    if (userId() !== 0) void this.open('Home')
    if ((await imagesOf('onboarding', 1)).length === 0) TriggerOfflineDataSync(SyncFunctions.SyncOnBoarding)
    if ((await LocalPerksTransactions.count()) > 0) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
    TriggerOfflineDataSync(SyncFunctions.SyncCoupons)
    TriggerOfflineDataSync(SyncFunctions.SyncPerks)
  }

  override OnReady() {
    if (!isPlatformChecked && isDevicePresent()) this.CheckPlatform()
  }

  private CheckPlatform() {
    isPlatformChecked = true
    const { OutDevice, OutDeviceMessage } = GetDevice()
    if (!OutDevice) this.feedback('info', OutDeviceMessage)
  }

  RefreshLocalStorage() {
    return this.GetLocalImages.refresh()
  }

  OnClickRegistration() {
    EventTrack('OnBoarding', 'OnClick Register Button')
    return this.open('RegStep1')
  }

  OnClickLogin() {
    EventTrack('OnBoarding', 'OnClick Login Button')
    return this.open('Login')
  }

  OnClickHome() {
    EventTrack('OnBoarding', 'OnTap Skip Link')
    return this.open('Home')
  }

  OnAndroidBack() {
    return exitApp()
  }
}
