/*
 * Checks a mailed link and sets a new password for its address. The link is checked on opening,
 * and again on submitting unless it was accepted; then the password is sent. Two flags carry state
 * between tries: an unknown outcome clears `isLinkAccepted`, so the next submit checks the link
 * again, and sets `isUnanswered`, which changes how a used link is explained. After a confirmed
 * change, a mail goes out in the background and the member is led to the login or to the home
 * screen.
 */
import { GetDevicePlatform } from '@/core/device'
import { isForOtherAccount } from '@/core/loginEmail'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { EmailNotifMessageCodeStructureRec } from '@/model/content'
import { email, longInteger, text } from '@/model/fields'
import {
  GetAccountDetail,
  RESET_DONE_TEMPLATE,
  ResetPasswordAction,
  UpdateNotifEmailUsed,
  ValidateEmailNotif,
} from '@/model/operations/recovery'
import { SendEmailCU_FG } from '@/model/operations/verification'
import { inBackground } from '@/runtime/errors'
import type { OpenOptions } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { settings } from '@/runtime/settings'
import { PASSWORDS_DIFFER } from '@/ui/forms/texts'
import { backToLogin } from './steps'

/**
 * The codes are the default values of this record, so creating it without arguments yields the
 * constants to compare with.
 */
const { INVALID_USED_LINK, INVALID_EXPIRED_LINK, INVALID_NOT_LATEST } = EmailNotifMessageCodeStructureRec()

const NOTICE = 'For security purposes, \r\nplease change your password\r\n-New Password\r\n-Confirm New Password\r\n'

/** The mailed link opens this screen. The server sets a password only for a session that has had a good link checked. */
export class ResetPassword extends Screen(
  'ForgotCredentials',
  'ResetPassword',
  { EmailAddress: email(), EmailNotifID: longInteger(), Type: text() },
  { guests: true, linkInputs: ['EmailAddress', 'EmailNotifID', 'Type'] },
) {
  NewPassword = ''
  ConfPassReset2 = ''
  private isLinkAccepted = false
  /** The new password may be set, by a request whose answer was lost. */
  private isUnanswered = false

  override async OnReady() {
    // Shown only if the link passed, since a refused link has already opened a popup of its own.
    if (await this.busy(() => this.checkLink())) this.popup.error(NOTICE)
  }

  /** Returns false for a refused link, and says why. */
  private async checkLink(): Promise<boolean> {
    const { EmailNotifID, Type, EmailAddress: EmailAdd } = this
    // With an id of 0 there is nothing to validate, and an accepted link is not sent to the server
    // twice.
    if (EmailNotifID === 0 || this.isLinkAccepted) return true
    const { MessageCode } = await this.call(ValidateEmailNotif, { EmailNotifID, Type, EmailAdd })
    if (MessageCode === INVALID_USED_LINK) {
      const text = this.isUnanswered ? 'Please sign in with your new password.' : 'This confirmation link has already been used.'
      this.popup.notice(text, () => backToLogin(this))
    } else if (MessageCode === INVALID_EXPIRED_LINK || MessageCode === INVALID_NOT_LATEST) {
      this.popup.notice('The confirmation link sent to your email has already expired.', () => this.startOver())
    } else this.isLinkAccepted = true
    return this.isLinkAccepted
  }

  async OnClickSubmit() {
    if (this.NewPassword === '' || this.ConfPassReset2 === '') return this.popup.error('Please enter the new password twice.')
    if (this.NewPassword !== this.ConfPassReset2) return this.popup.error(PASSWORDS_DIFFER)
    // The member can leave while the link is being checked, so `hasLeft` is asked after that wait
    // and before the password is sent.
    await this.busy(async () => {
      // The check at the opening may have failed for lack of a connection.
      if ((await this.checkLink()) && !this.hasLeft()) await this.busy(() => this.reset(), { outlivesScreen: true })
    })
  }

  private async reset() {
    const { NewPassword, EmailAddress } = this
    // `refusal` sorts the reply: undefined stands for success, and a text is the reason for a
    // refusal.
    const sent = await sendChange(() => this.call(ResetPasswordAction, { NewPassword, EmailAddress }), {
      refusal: ({ Response }) => (Response.Status ? undefined : Response.Message),
    })
    // Suppose the server set the password and its answer got lost. The next submit checks the link
    // again, and if that is now reported as used, the member is told to sign in with the new
    // password instead of being sent away with a dead link.
    if (sent.outcome === 'unknown') {
      this.isUnanswered = true
      this.isLinkAccepted = false
    }
    // An unknown outcome arrives here as well, after its flags are set. The steps below therefore
    // run only for a change that was made.
    if (sent.outcome !== 'made')
      return this.reportOutcome('error', problemOf(sent, pleaseRepeat('your new password is set', 'submit it again')))
    // The password is set already, so a failure here is only traced.
    inBackground('ResetPassword.Confirm', () => this.confirmByMail())
    if (await isForOtherAccount(EmailAddress))
      return this.reportOutcome('success', `The new password of ${EmailAddress} is set.`, () =>
        this.open('Home', {}, { insteadOf: 'Home' }),
      )
    // The change can count as made without an answer at hand, hence the empty text as a fallback.
    this.reportOutcome('success', sent.answer?.Response.Message ?? '', () =>
      this.open('Login', { FCEmail: EmailAddress }, { insteadOf: 'Login' }),
    )
  }

  /**
   * The calls run one after another: the link is marked as used, then the first name is read for
   * the mail, then the mail is sent. A failure in one skips those after it.
   */
  private async confirmByMail() {
    const { EmailNotifID, EmailAddress } = this
    if (EmailNotifID !== 0) await this.call(UpdateNotifEmailUsed, { EmailNotifID })
    const { AccDetails } = await this.call(GetAccountDetail, { Email: EmailAddress })
    await this.call(SendEmailCU_FG, {
      ...SendEmailCU_FG.inputs(),
      From: settings.MailSenderAddress,
      To: EmailAddress,
      Subject: 'Your password has been changed',
      Template: RESET_DONE_TEMPLATE,
      FirstName: AccDetails.Firstname,
      Platform: await GetDevicePlatform(),
    })
  }

  OnAndroidBack() {
    return this.startOver({ transition: 'slide' })
  }

  /**
   * Replaces this screen, so going back does not return to a link that was refused. `options` are
   * spread last and would win over `insteadOf` if they held one.
   */
  private startOver(options?: OpenOptions) {
    return this.open('ForgotPasswordStep1', {}, { insteadOf: 'ResetPassword', ...options })
  }
}
