import { EventTrack } from '../../core/analytics'
import { imagesOf } from '../../core/images'
import { StoreTempoUserInfo } from '../../core/member'
import { LoginGoogle } from '../../core/social'
import { email, integer } from '../../model/fields'
import { DONE } from '../../model/memberService'
import { ActivationLink, DoSocialLogin, LoginSocialNetwork, ProcessLogin } from '../../model/operations/signin'
import { PopupRec, told } from '../../model/state'
import { handled, sentence } from '../../runtime/errors'
import { waiting } from '../../runtime/feedback'
import { userId } from '../../runtime/member'
import { Screen } from '../../runtime/part'
import { welcome } from './signedIn'
import { nextStage, SignIn } from './stages'

/** Sign-in with address and password, which goes on through its steps, or with a linked Google account. */
export class Login extends Screen('MainFlow', 'Login', { FCEmail: email(), IsRegSuccess: integer(), RegEmail: email() }) {
  Email = ''
  Password = ''
  LoginValidation = SignIn()
  PopupGeneral = PopupRec()
  PopupConfirmRegister = PopupRec()
  PopupExpiring = PopupRec()
  GetLocalImages = this.query(limit => imagesOf('logo', limit), { limit: 50 })

  override OnInitialize() {
    if (userId() !== 0) return void this.open('Home')
    this.Email = this.FCEmail
    if (this.IsRegSuccess !== 1) return
    // Whoever comes back here has been welcomed.
    this.IsRegSuccess = 0
    return this.WelcomeNewMember()
  }

  private async WelcomeNewMember() {
    await this.call(ActivationLink, { email: this.RegEmail })
    this.tell('Welcome to My TAVO App!', 1)
  }

  private tell(Message: string, MessageType = 0) {
    this.PopupGeneral = told(Message, MessageType)
  }

  async OnClickLogin() {
    const Email = this.Email.trim()
    if (Email === '' || this.Password === '') return this.tell('Please enter your email address and password.')
    await this.busy(() => this.SignIn(Email, this.Password))
  }

  private async SignIn(Email: string, Password: string) {
    const { Response } = await this.call(ProcessLogin, { Email, Password })
    const { LoginDetails, FFValidations } = Response
    if (!Response.InitialValidationSuccess) return this.tell(Response.Message)
    if (!Response.FFValidationSuccess) {
      const Message = 'There is no card in your account yet. Would you like to register one?'
      this.PopupConfirmRegister = PopupRec({ Hidden: false, Message, MessageType: 0, Type: 'confirm', ConfirmText: 'REGISTER' })
      return
    }
    const { CardNumber, SocialMedia } = LoginDetails
    const { PasswordExpired, AgreedWithTerms, WithPromoPreference, WithMobileNumber, WithSecuQuestions } = FFValidations
    this.LoginValidation = SignIn({
      Email,
      Password,
      CardNumber,
      SocialMedia,
      PasswordExpired,
      AgreedTerms: AgreedWithTerms,
      WithPromoPreference,
      WithMobileNumber,
      WithSecQuestions: WithSecuQuestions,
    })
    await StoreTempoUserInfo({
      Email,
      MobileNumber: LoginDetails.MobileNumber,
      SecuPreference: String(LoginDetails.SecuPreference),
      PrimaryCard: CardNumber,
      Notification: LoginDetails.Notification,
      PromoPreference: LoginDetails.PromoPreference,
    })
    if (!PasswordExpired && FFValidations.NearlyExpire) return this.WarnOfExpiry(LoginDetails.DaysToExpire)
    await this.GoOn()
  }

  private WarnOfExpiry(days: number) {
    const Message = `Your password expires ${days === 1 ? 'tomorrow' : `in ${days} days`}. Would you like to change it now?`
    const captions = { ConfirmText: 'CHANGE NOW', CancelText: 'LATER' }
    this.PopupExpiring = PopupRec({ Hidden: false, Message, Type: 'confirm', ...captions })
  }

  private GoOn() {
    return this.open(nextStage(this.LoginValidation), this.LoginValidation)
  }

  WaivePassword() {
    this.PopupExpiring = PopupRec()
    return this.busy(() => this.GoOn())
  }

  ChangePassword() {
    this.LoginValidation = { ...this.LoginValidation, PasswordExpired: true }
    return this.WaivePassword()
  }

  async OnClickGoogleLogin() {
    const action = () =>
      handled(
        'Login.OnClickGoogleLogin',
        () => this.SignInWithGoogle(),
        error => this.feedback('error', sentence(error)),
      )
    await this.busy(action)
  }

  private async SignInWithGoogle() {
    const { MessageType, MessageText, Gmail } = await LoginGoogle()
    if (MessageType === 0) return this.tell(MessageText)
    const { Response } = await this.call(LoginSocialNetwork, { email: Gmail, socnetlink: '02' })
    if (Response.MessageCode !== DONE) {
      return this.tell('The Facebook/Gmail account you provided is not linked to your account.')
    }
    const { RegEmail, MobileNo, WithSQ, PrimaryCard, Notification, WithPreference } = Response.LoginDetails
    await waiting(async () => {
      await this.call(DoSocialLogin, { Email: RegEmail })
      await welcome({
        Email: RegEmail,
        MobileNumber: MobileNo,
        SecuPreference: WithSQ,
        PrimaryCard,
        Notification,
        PromoPreference: WithPreference,
      })
    })
  }

  ClosePopup() {
    this.PopupGeneral = PopupRec()
    this.PopupConfirmRegister = PopupRec()
  }

  OnClickRegister() {
    return this.open('RegStep1')
  }

  OnClickForgotEmail() {
    EventTrack('Login', 'OnTap Forgot Email')
    return this.open('ForgotEmailStep1')
  }

  OnClickForgotPassword() {
    EventTrack('Login', 'OnTap Forgot Password')
    return this.open('ForgotPasswordStep1')
  }

  OnAndroidBack() {
    return this.open('OnboardScreen')
  }
}
