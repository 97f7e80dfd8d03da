/*
 * Validates a new login address, sends the change and then has the confirmation completed as a
 * separate step. If the answer to the change is lost, the address is kept in a local row, from
 * which the form is filled again at a later visit. The current address is read anew after each
 * try, since it decides what the member is told.
 */
import { EventTrack } from '@/core/analytics'
import { changeLoginEmail, completeEmailChange, loginEmail } from '@/core/loginEmail'
import { pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { CEMAIL_Validation } from '@/core/validations'
import { text } from '@/model/fields'
import { handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { LocalFormInputTempo } from '@/store/tables'

/** Changes the login address. The member stays signed in. */
export class ChangeEmail extends Screen('AccountPage', 'ChangeEmail', { CurrentEmail: text() }) {
  NewEmail = ''
  NewEmailConfirm = ''
  Terms = false

  /**
   * Runs `AssignRecord` after the read, which puts a kept address back into both fields.
   */
  GetLocalFormInputTempoes = this.query(limit => LocalFormInputTempo.rows({ limit }), { after: (): void => this.AssignRecord() })

  override async OnInitialize() {
    this.CurrentEmail ||= await loginEmail()
  }

  /** Brings back the address of a change that was interrupted. */
  AssignRecord() {
    // Without a kept row `kept` is undefined, and the `||` leaves what the fields already hold.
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

  private async Save(newemail: string) {
    // Read before the change, because `CurrentEmail` is overwritten two lines below and the
    // lost-answer case compares old with new.
    const before = this.CurrentEmail
    const sent = await changeLoginEmail(newemail)
    this.CurrentEmail = await loginEmail()
    if (sent.outcome === 'unknown') {
      // The server has answered after all, and the member has been told.
      if (this.CurrentEmail === newemail && before !== newemail) return
      // The form offers the address again at the next visit.
      const kept = await LocalFormInputTempo.first()
      // The spread carries over the other columns of an existing row, so just the two address
      // fields change.
      await LocalFormInputTempo.CreateOrUpdate({ ...kept, Email: newemail, EmailConfirmation: newemail })
      return this.reportOutcome('error', problemOf(sent, pleaseRepeat('your email address was changed')))
    }
    if (sent.outcome === 'refused') return this.reportOutcome('error', sent.reason)
    // The login address has already changed at this point. A failure in here therefore reports the
    // missing mail and not a failed change.
    await handled(
      'ChangeEmail.SaveChangesOnClick',
      async () => {
        await completeEmailChange()
        this.reportOutcome('success', 'Change email address successful. Changes will also applied to the RoRUZE website.')
      },
      () =>
        this.reportOutcome('error', `You now sign in with ${newemail}, but we could not send the confirmation mail. Please save again.`),
    )
  }
}
