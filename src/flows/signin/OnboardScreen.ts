import { Func_DeleteExpiredCoupons } from '../../cache/coupons/catalogue'
import { Func_DeleteExpiredPerks } from '../../cache/perks/catalogue'
import { EventTrack } from '../../core/analytics'
import { GetDevice } from '../../core/device'
import { imagesOf } from '../../core/images'
import { exitApp, isDevicePresent } from '../../device/phone'
import { SyncFunctions } from '../../model/state'
import { userId } from '../../runtime/member'
import { Screen } from '../../runtime/part'
import { LocalPerksTransactions } from '../../store/tables'
import { TriggerOfflineDataSync } from '../../sync/runner'

let isPlatformChecked = false

/** Where the app starts for everybody; a member who is still signed in goes straight on. */
export class OnboardScreen extends Screen('Onboarding', 'OnboardScreen') {
  GetLocalImages = this.query(limit => imagesOf('onboarding', limit), { limit: 50 })

  /** The catalogue is refreshed at every start, also for those who go straight on. The pictures come first: a new user waits for them. */
  override OnInitialize() {
    if (userId() !== 0) void this.open('Home')
    return Promise.all([this.SyncPictures(), this.SyncRedemptions(), this.SyncCoupons(), this.SyncPerks()])
  }

  private async SyncPictures() {
    if ((await imagesOf('onboarding', 1)).length === 0) TriggerOfflineDataSync(SyncFunctions.SyncOnBoarding)
  }

  private async SyncRedemptions() {
    if ((await LocalPerksTransactions.count()) > 0) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  }

  private async SyncCoupons() {
    await Func_DeleteExpiredCoupons()
    TriggerOfflineDataSync(SyncFunctions.SyncCoupons)
  }

  private async SyncPerks() {
    await Func_DeleteExpiredPerks()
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

  /** The pictures come once and stay, so those on the screen need not be drawn again after every unit. */
  async RefreshLocalStorage() {
    if (this.GetLocalImages.value.length === 0) await this.GetLocalImages.refresh()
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
