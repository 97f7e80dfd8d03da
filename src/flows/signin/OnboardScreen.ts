import { imagesOf } from '../../core/images'
import { userId } from '../../runtime/member'
import { Screen } from '../../runtime/part'
import { SyncOnBoardingImages } from '../../sync/images'

/** Where the app starts for everybody; a member who is still signed in goes straight on. */
export class OnboardScreen extends Screen('Onboarding', 'OnboardScreen') {
  GetLocalImages = this.query(limit => imagesOf('onboarding', limit), { limit: 50, after: (): unknown => this.OnAfterFetchLocalImages() })

  OnReady() {
    if (userId() !== 0) this.open('Home')
  }

  async OnAfterFetchLocalImages() {
    if (this.GetLocalImages.value.length > 0) return
    await SyncOnBoardingImages()
    this.GetLocalImages.value = await imagesOf('onboarding')
  }

  OnClickRegistration() {
    this.open('RegStep1')
  }

  OnClickLogin() {
    this.open('Login')
  }

  OnClickHome() {
    this.open('Home')
  }
}
