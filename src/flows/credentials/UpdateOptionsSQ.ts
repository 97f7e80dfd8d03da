/*
 * Takes a member from the mailed link to changed security questions. OnReady either reports that
 * the mail is sent or passes the link's values to CheckLink, which has the server make the change
 * and turns the answer into a popup. From there an uncertain answer leads back into CheckLink, an
 * outdated link through OnClickHere to a new mail, and a success, unless it is for another
 * account, through ClosePopup to the login screen.
 */
import { GetDevicePlatform } from '@/core/device'
import { isForOtherAccount } from '@/core/loginEmail'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { boolean, longInteger, text } from '@/model/fields'
import { ProcessSQEmailMemberUpdate, ProcessSQStructureRec, ProcessSQUpdate, QUESTIONS_MAIL } from '@/model/operations/credentials'
import { ForgotPassword } from '@/model/operations/recovery'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { settings } from '@/runtime/settings'
import { LogoutCurrentUser } from '@/session/signOut'
import { LINK_EXPIRED, linkUsed } from './texts'

/** The update menu, with the news about a change of security questions. The mailed link opens it, also for a guest. */
export class UpdateOptionsSQ extends Screen(
  'AccountPage',
  'UpdateOptionsSQ',
  { IsEmailSent: boolean(), EmailNotifID: longInteger(), EmailAdd: text(), Type: text() },
  { guests: true, linkInputs: ['EmailNotifID', 'EmailAdd', 'Type'], resultInputs: ['IsEmailSent'] },
) {
  override async OnReady() {
    if (this.IsEmailSent) return this.popup.success('Please click the link sent to your email address to update your security questions.')
    const { EmailNotifID } = this
    // Without all three link values there is nothing to check, and the menu stands without a
    // popup.
    if (EmailNotifID === 0 || this.EmailAdd === '' || this.Type === '') return
    // Coming back from a menu entry must not check the link again.
    this.EmailNotifID = 0
    await this.busy(() => this.CheckLink(EmailNotifID))
  }

  private async CheckLink(EmailNotifID: number, { isRetry = false } = {}): Promise<void> {
    const { Type, EmailAdd } = this
    const sent = await sendChange(() => this.call(ProcessSQUpdate, { EmailNotifID, Type, EmailAdd }))
    if (sent.outcome === 'refused') return this.popup.error(sent.reason)
    if (sent.outcome === 'unknown') {
      // The id travels as an argument because the field is already 0 by now.
      const retry = () => this.CheckLink(EmailNotifID, { isRetry: true })
      return this.popup.confirm(problemOf(sent, pleaseRepeat('your security questions were updated')), retry, { ConfirmText: 'TRY AGAIN' })
    }
    const { IsSuccess, MessageCode, EmailNotifMessageCodes: codes } = sent.answer ?? ProcessSQUpdate.outputs()
    // An earlier try has used the link up if only its answer was lost.
    if (IsSuccess || (isRetry && MessageCode === codes.INVALID_USED_LINK)) {
      // A change for another account must not sign out the member on this phone, so this popup
      // gets no callback.
      if (await isForOtherAccount(EmailAdd)) return this.reportOutcome('success', `The security questions of ${EmailAdd} are updated.`)
      return this.reportOutcome('success', 'You have successfully updated your security questions. Please sign in again.', () =>
        this.ClosePopup(),
      )
    }
    // Just a replaced or an expired link can be sent again. Other codes end with the notice about
    // a used link.
    if (![codes.INVALID_NOT_LATEST, codes.INVALID_EXPIRED_LINK].includes(MessageCode)) {
      return this.popup.notice(linkUsed('Your security questions', 'Security Questions'))
    }
    this.popup.show({ Message: LINK_EXPIRED, CloseText: 'CLOSE', links: { here: () => this.OnClickHere(EmailNotifID) } })
  }

  /** The popup closes first, so a member without a connection is not locked behind it. */
  private async ClosePopup() {
    this.popup.close()
    await LogoutCurrentUser(this.call)
    await this.open('Login', {}, { insteadOf: 'UpdateOptionsSQ' })
  }

  /**
   * The link may be opened by a guest, so the first name for the mail is fetched by the address
   * from the link.
   */
  private async OnClickHere(expiredId: number) {
    const { Response } = await this.call(ForgotPassword, { email: this.EmailAdd })
    const ProcessSQStructure = ProcessSQStructureRec({
      Type: QUESTIONS_MAIL,
      FirstName: Response.MemberDetails.FName,
      From: settings.MailSenderAddress,
      To: this.EmailAdd,
    })
    await this.call(ProcessSQEmailMemberUpdate, {
      EmailNotifID: String(expiredId),
      ProcessSQStructure,
      Platform: await GetDevicePlatform(),
    })
    // With IsEmailSent set, OnReady of the new screen reports the mail and checks no link.
    await this.open('UpdateOptionsSQ', { IsEmailSent: true }, { insteadOf: 'UpdateOptionsSQ' })
  }
}
