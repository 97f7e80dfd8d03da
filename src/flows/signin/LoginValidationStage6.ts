import { EventTrack } from '@/core/analytics'
import { takeDeviceSession } from '@/core/device'
import { signedInFrom } from '@/core/member'
import { LoginFacebook, LoginGoogle } from '@/core/social'
import { DONE } from '@/model/memberService'
import { DoLogin } from '@/model/operations/member'
import { SocialNetworkLink } from '@/model/operations/signin'
import { ServerError } from '@/runtime/errors'
import { signIn } from '@/session/signIn'
import { LocalUserInfoTempo } from '@/store/tables'
import { openHome, StageScreen } from './stages'

/** Offers to link a social account where there is none yet, then signs in. */
export class LoginValidationStage6 extends StageScreen('LoginValidationStage6') {
  /** The automatic sign-in has ended. If this screen is still shown, it has failed. */
  HasStopped = false
  private isDeviceKnown = false

  override async OnInitialize() {
    if (!this.isUnderWay()) return
    EventTrack('Login', 'Successful Login')
    try {
      await this.busy(() => (this.SocialMedia === 0 ? this.CheckSession() : this.Complete()))
    } finally {
      this.HasStopped = true
    }
  }

  private async CheckSession() {
    await takeDeviceSession(this.call, this.Email)
    this.isDeviceKnown = true
  }

  private async Complete() {
    if (!this.isDeviceKnown) await this.CheckSession()
    const { Email, Password } = this
    const pending = await LocalUserInfoTempo.first({ where: { Email } })
    // The row is removed when a sign-in is left.
    if (!pending) return this.open('Login', {}, { insteadOf: 'Login' })
    try {
      await signIn(this.call, DoLogin, { Email, Password }, signedInFrom(pending))
    } catch (error) {
      if (!(error instanceof ServerError && error.kind === 'SignInRefused')) throw error
      // `ProcessLogin` accepted this password, so the two stores differ: a change was cut off and must be repeated.
      return this.open('LoginValidationStage1', { ...this.signIn, PasswordExpired: true }, { insteadOf: 'LoginValidationStage6' })
    }
    await openHome()
  }

  OnClickSkip() {
    return this.busy(() => this.Complete())
  }

  async OnClickFB() {
    const { MessageType, MessageText, GraphAPIUserInformation } = await this.busy(LoginFacebook)
    if (MessageType === 0) return this.popup.error(MessageText)
    const question = 'Are you sure you want to link this Facebook account to your account?'
    this.popup.confirm(question, () => this.SocialLinking('1', GraphAPIUserInformation.Email), { MessageType: 1 })
  }

  async OnClickGoogle() {
    const { MessageType, MessageText, Gmail } = await this.busy(LoginGoogle)
    if (MessageType === 0) return this.popup.error(MessageText)
    const question = 'Are you sure you want to link this Gmail account to your account?'
    this.popup.confirm(question, () => this.SocialLinking('2', Gmail), { MessageType: 2 })
  }

  private async SocialLinking(sociallink: string, socialnetemail: string) {
    const { Response } = await this.call(SocialNetworkLink, { email: this.Email, sociallink, socialnetemail })
    if (Response.MessageCode !== DONE) return this.popup.error(Response.MessageText)
    await this.Complete()
  }
}
