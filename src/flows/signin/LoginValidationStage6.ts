import { EventTrack } from '../../core/analytics'
import { Function_GetDeviceId, GetDeviceInformation } from '../../core/device'
import { LoginFacebook, LoginGoogle } from '../../core/social'
import { isDevicePresent } from '../../device/phone'
import { DONE } from '../../model/memberService'
import { DoLogin } from '../../model/operations/member'
import { DeviceSession, SocialNetworkLink } from '../../model/operations/signin'
import { PopupRec } from '../../model/state'
import { handled, ServerError, sentence } from '../../runtime/errors'
import { waiting } from '../../runtime/feedback'
import { LocalUserInfoTempo } from '../../store/tables'
import { welcome } from './signedIn'
import { StageScreen } from './stages'

/** Offers to link a social account where there is none yet, then signs in. */
export class LoginValidationStage6 extends StageScreen('LoginValidationStage6') {
  PopupConfirm = PopupRec()
  SocialEmail = ''
  SocialLink = 0
  /** It has not gone on by itself. */
  HasStopped = false
  private isDeviceKnown = false

  override async OnInitialize() {
    if (!this.isUnderWay()) return
    EventTrack('Login', 'Successful Login')
    try {
      await waiting(() => (this.SocialMedia === 0 ? this.IntroduceDevice() : this.Complete()))
    } finally {
      this.HasStopped = true
    }
  }

  /** From now on this phone holds the member's session, and no other. */
  private async IntroduceDevice() {
    if (isDevicePresent()) await this.call(DeviceSession, { Email: this.Email, DeviceID: Function_GetDeviceId().DeviceId })
    await GetDeviceInformation(this.Email)
    this.isDeviceKnown = true
  }

  /** Who goes back meanwhile still waits: two sign-ins at a time would mix. */
  private Complete() {
    return waiting(async () => {
      if (!this.isDeviceKnown) await this.IntroduceDevice()
      const pending = await LocalUserInfoTempo.first({ where: { Email: this.Email }, order: 'Id', descending: true })
      try {
        await this.call(DoLogin, { Email: this.Email, Password: this.Password })
      } catch (error) {
        if (!(error instanceof ServerError && error.kind === 'SignInRefused')) throw error
        // The member service has accepted this password: a change of it was cut off half-way, and has to be done again.
        return this.open('LoginValidationStage1', { ...this.signIn, PasswordExpired: true }, { insteadOf: 'LoginValidationStage6' })
      }
      await welcome({
        Email: this.Email,
        MobileNumber: pending?.MobileNo ?? '',
        SecuPreference: pending?.SecPreference ?? '',
        PrimaryCard: pending?.PrimaryCard ?? '',
        Notification: pending?.Notification ?? '',
        PromoPreference: pending?.PromoPreference ?? '',
      })
    })
  }

  OnClickSkip() {
    return this.busy(() => this.Complete())
  }

  async OnClickFB() {
    await this.Choose('OnClickFB', async () => {
      const { MessageType, MessageText, GraphAPIUserInformation } = await LoginFacebook()
      if (MessageType === 0) return this.tell(MessageText)
      this.ask(1, GraphAPIUserInformation.Email, 'Are you sure you want to link this Facebook account to your account?')
    })
  }

  async OnClickGoogle() {
    await this.Choose('OnClickGoogle', async () => {
      const { MessageType, MessageText, Gmail } = await LoginGoogle()
      if (MessageType === 0) return this.tell(MessageText)
      this.ask(2, Gmail, 'Are you sure you want to link this Gmail account to your account?')
    })
  }

  private Choose(name: string, action: () => Promise<void>) {
    return this.busy(() => handled(`LoginValidationStage6.${name}`, action, error => this.feedback('error', sentence(error))))
  }

  private ask(SocialLink: number, SocialEmail: string, Message: string) {
    this.SocialLink = SocialLink
    this.SocialEmail = SocialEmail
    this.PopupConfirm = PopupRec({ Hidden: false, Message, MessageType: 0, Type: 'confirm' })
  }

  async SocialLinking() {
    this.CloseConfirmPopup()
    await this.busy(async () => {
      const link = { email: this.Email, sociallink: String(this.SocialLink), socialnetemail: this.SocialEmail }
      const { Response } = await this.call(SocialNetworkLink, link)
      if (Response.MessageCode !== DONE) return this.tell(Response.MessageText)
      await this.Complete()
    })
  }

  CloseConfirmPopup() {
    this.PopupConfirm = PopupRec()
  }
}
