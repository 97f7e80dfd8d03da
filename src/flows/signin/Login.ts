/*
 * Signs a member in by password or through Google. The password path checks the server's answer,
 * stores the member's details and hands a `SignIn` record to the first stage that is still due.
 * The Google path has no stages: it signs in at once and opens Home. Someone who is already signed
 * in is sent to Home before either can start.
 */
import { EventTrack } from '@/core/analytics'
import { tryDeviceSession } from '@/core/device'
import { imagesOf } from '@/core/images'
import { StoreTempoUserInfo } from '@/core/member'
import { LoginGoogle } from '@/core/social'
import { email, integer } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { ActivationLink, DoSocialLogin, LoginSocialNetwork, ProcessLogin } from '@/model/operations/signin'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { signIn } from '@/session/signIn'
import { abandonWhenLeft, nextStage, openHome, SignIn } from './stages'

/** Sign-in with e-mail address and password, which continues through the stages, or with a linked Google account. */
export class Login extends Screen(
  'MainFlow',
  'Login',
  { FCEmail: email(), IsRegSuccess: integer(), RegEmail: email() },
  { guests: true, resultInputs: ['IsRegSuccess'] },
) {
  /**
   * Prefilled when another screen passes an address, as `LoginValidationStage1` does when it
   * cannot tell whether the new password was set.
   */
  Email = this.FCEmail
  Password = ''

  GetLocalImages = this.query(limit => imagesOf('logo', limit))

  override async OnInitialize() {
    // Comes first, so that a signed-in user does not set off the activation below.
    if (userId() !== 0) return this.open('Home')
    if (this.IsRegSuccess !== 1) return
    await this.call(ActivationLink, { email: this.RegEmail })
    this.popup.success('Welcome to My TAVO App!')
  }

  async OnClickLogin() {
    // Only the address is trimmed. Blanks in the password are sent as typed.
    const Email = this.Email.trim()
    if (Email === '' || this.Password === '') return this.popup.error('Please enter your email address and password.')
    await this.busy(() => this.ProcessLogin(Email, this.Password))
  }

  /**
   * The order of the checks matters. A failed first validation ends with the server's message, and
   * a missing card with the offer to register. The record for the stages is built only after both
   * have passed.
   */
  private async ProcessLogin(Email: string, Password: string) {
    const { Response } = await this.call(ProcessLogin, { Email, Password })
    const { LoginDetails, FFValidations } = Response
    if (!Response.InitialValidationSuccess) return this.popup.error(Response.Message)
    if (!Response.FFValidationSuccess) {
      const question = 'There is no card in your account yet. Would you like to register one?'
      return this.popup.confirm(question, () => this.OnClickRegister(), { ConfirmText: 'REGISTER' })
    }
    const { CardNumber, SocialMedia, DaysToExpire: days } = LoginDetails
    const { PasswordExpired, AgreedWithTerms, WithPromoPreference, WithMobileNumber, WithSecuQuestions } = FFValidations
    const validation = SignIn({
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
    abandonWhenLeft()
    // `String` turns a preference such as 2 into '2', the form in which `SecurityPreferences`
    // compares it.
    await StoreTempoUserInfo({
      Email,
      MobileNumber: LoginDetails.MobileNumber,
      SecuPreference: String(LoginDetails.SecuPreference),
      PrimaryCard: CardNumber,
      Notification: LoginDetails.Notification,
      PromoPreference: LoginDetails.PromoPreference,
    })
    // With an expired password the question would be pointless, as the stages ask for a new one
    // anyway.
    if (PasswordExpired || !FFValidations.NearlyExpire) return this.openFirstStage(validation)
    // 1 gives 'tomorrow' and 5 gives 'in 5 days'.
    const question = `Your password expires ${days === 1 ? 'tomorrow' : `in ${days} days`}. Would you like to change it now?`
    // A voluntary change takes the same path as an expired password. The flag is set on a copy, so
    // `validation` still holds the real state for `onClose`.
    this.popup.confirm(question, () => this.openFirstStage({ ...validation, PasswordExpired: true }), {
      MessageType: 2,
      ConfirmText: 'CHANGE NOW',
      CancelText: 'LATER',
      // Goes on without a new password. Without this the member would be left on the login screen.
      onClose: () => this.openFirstStage(validation),
    })
  }

  /**
   * The same record selects the stage and becomes its input, so the two cannot disagree.
   */
  private openFirstStage(validation: SignIn) {
    return this.open(nextStage(validation), validation)
  }

  OnClickGoogleLogin() {
    return this.busy(async () => {
      const { MessageType, MessageText, Gmail } = await LoginGoogle()
      // The server is not asked in this case, and the message comes from `LoginGoogle` itself.
      if (MessageType === 0) return this.popup.error(MessageText)
      const { Response } = await this.call(LoginSocialNetwork, { email: Gmail, socnetlink: '02' })
      if (Response.MessageCode !== DONE) return this.popup.error('The Facebook/Gmail account you provided is not linked to your account.')
      const { RegEmail: Email, MobileNo, WithSQ, PrimaryCard, Notification, WithPreference } = Response.LoginDetails
      // This answer names its fields differently from the password sign-in, so they are brought to
      // the names that `StoreTempoUserInfo` is given above.
      const member = { Email, MobileNumber: MobileNo, SecuPreference: WithSQ, PrimaryCard, Notification, PromoPreference: WithPreference }
      await tryDeviceSession(this.call, Email)
      await signIn(this.call, DoSocialLogin, { Email }, member)
      await openHome()
    })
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
