import { EventTrack } from '@/core/analytics'
import { memberCards } from '@/core/cards'
import { GetDevicePlatform } from '@/core/device'
import { loginEmail, notePendingEmail, refreshPendingEmail, storeLoginEmail } from '@/core/loginEmail'
import { pleaseRepeat } from '@/core/lostAnswer'
import { CEMAIL_Validation } from '@/core/validations'
import { text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { ActionChangeEmail, SendEmailCEMAIL } from '@/model/operations/credentials'
import { ActivationLink, GetUserForUpdate, UpdateUser } from '@/model/operations/signin'
import { handled, inBackground, sendChange } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { LocalFormInputTempo } from '@/store/tables'

/** Changes the login address. The member stays signed in. */
export class ChangeEmail extends Screen('AccountPage', 'ChangeEmail', { CurrentEmail: text() }) {
  NewEmail = ''
  NewEmailConfirm = ''
  Terms = false

  GetLocalFormInputTempoes = this.query(limit => LocalFormInputTempo.rows({ limit }), { after: (): void => this.AssignRecord() })

  override async OnInitialize() {
    this.CurrentEmail ||= await loginEmail()
  }

  /** Brings back the address of a change that was interrupted. */
  AssignRecord() {
    const [kept] = this.GetLocalFormInputTempoes.value
    this.NewEmail = kept?.Email || this.NewEmail
    this.NewEmailConfirm = kept?.EmailConfirmation || this.NewEmailConfirm
  }

  TCEvent() {
    this.Terms = !this.Terms
  }

  async SaveChangesOnClick() {
    const { Popup, Result } = CEMAIL_Validation(this.NewEmail, this.NewEmailConfirm)
    if (!Result) return this.popup.show(Popup)
    if (!this.Terms) return
    EventTrack('Change Email', 'OnClick Save Changes Button')
    await this.busy(() => this.Save(this.NewEmail), { outlivesScreen: true })
  }

  /** An earlier change may have gone through without its answer. */
  private async refreshCurrentEmail(): Promise<string> {
    await refreshPendingEmail()
    const email = await loginEmail()
    this.CurrentEmail = email
    return email
  }

  private async Save(newemail: string) {
    const email = await this.refreshCurrentEmail()
    await notePendingEmail(newemail)
    const answer = await sendChange(() => this.call(ActionChangeEmail, { email, newemail }))
    if (!answer) {
      inBackground('RefreshPendingEmail', () => this.refreshCurrentEmail())
      return this.reportOutcome('error', pleaseRepeat('your email address was changed'))
    }
    if (answer.Response.MessageCode !== DONE) {
      await notePendingEmail('')
      return this.reportOutcome('error', answer.Response.MessageText)
    }
    await storeLoginEmail(email, newemail)
    this.CurrentEmail = newemail
    await handled(
      'ChangeEmail.SaveChangesOnClick',
      async () => {
        await this.MoveUserAccount(newemail)
        await this.SendMails(newemail)
        this.reportOutcome('success', 'Change email address successful. Changes will also applied to the RoRUZE website.')
      },
      () =>
        this.reportOutcome('error', `You now sign in with ${newemail}, but we could not send the confirmation mail. Please save again.`),
    )
  }

  /** The application server has its own record of the user, whose name is the login address. */
  private async MoveUserAccount(Email: string) {
    const { Record } = await this.call(GetUserForUpdate, { Id: userId() })
    await this.call(UpdateUser, { Source: { User: { ...Record.User, Username: Email, Email } } })
  }

  private async SendMails(To: string) {
    const FirstName = (await memberCards()).findLast(({ Email }) => Email === To)?.FirstName ?? ''
    await this.call(SendEmailCEMAIL, { To, From: settings.MailSenderAddress, FirstName, Platform: await GetDevicePlatform() })
    await this.call(ActivationLink, { email: To })
  }
}
