import { isEmailAddress } from '@/core/validations'
import { secret, text } from '@/model/fields'
import { now, showDate, showTime } from '@/runtime/clock'
import { Screen } from '@/runtime/part'
import { select, sql } from '@/store/sql'
import { LocalUserSocialEmail } from '@/store/tables'
import { SendEmailForUpdEmailPref } from './notificationAddress'

/** The choice of the typed address. Every other choice is the id of a social account's row. */
const OWN = 0

const NETWORKS: Readonly<Record<number, string>> = { 1: 'Facebook', 2: 'Google' }

/** Chooses where notifications are mailed, and hands the address back to the profile. */
export class EmailPreference extends Screen('AccountPage', 'EmailPreference', {
  InRegisteredEmail: text(),
  InCardnumber: secret(),
  InDOVEmail: text(),
}) {
  DOVEmailAddress = this.InDOVEmail
  choice = OWN
  problem = ''

  GetLocalUserSocialEmails = this.query(async limit => {
    const isOwn = sql`UPPER(${LocalUserSocialEmail.RegisteredEmail}) = UPPER(${this.InRegisteredEmail})`
    const rows = await select({ account: LocalUserSocialEmail }, sql`FROM ${LocalUserSocialEmail} WHERE ${isOwn}`, limit)
    return rows.map(({ account }) => account)
  })

  override OnInitialize() {
    if (this.InRegisteredEmail === '') return this.open('UpdateProfile')
  }

  get options() {
    // The server's list has one empty row where nothing is linked. Its codes come as "1" or "01".
    const social = this.GetLocalUserSocialEmails.value
      .filter(({ SocialEmail }) => SocialEmail !== '')
      .map(({ Id, SocialLink, SocialEmail }) => ({
        value: Id,
        text: `${NETWORKS[Number(SocialLink)] ?? 'Social account'}: ${SocialEmail}`,
      }))
    return [...social, { value: OWN, text: 'An address of my own' }]
  }

  get isOwnChosen() {
    return this.choice === OWN
  }

  get chosenAccount() {
    return this.GetLocalUserSocialEmails.value.find(({ Id }) => Id === this.choice)
  }

  Input_InDOVEmailOnKeyup(address: string) {
    this.DOVEmailAddress = address
    this.problem = ''
  }

  async ButtonOnClick() {
    if (this.chosenAccount) return this.returnToProfile(this.chosenAccount.SocialEmail, '')
    const { InRegisteredEmail: email, InCardnumber: cardnum, DOVEmailAddress: newemail } = this
    if (!isEmailAddress(newemail)) this.problem = 'Invalid email address.'
    else if (newemail.toUpperCase() === this.InDOVEmail.toUpperCase()) this.problem = 'Your notifications already go to this address.'
    if (this.problem) return
    await this.busy(async () => {
      const time = now()
      await SendEmailForUpdEmailPref(this.call, { cardnum, email, newemail }, [
        email,
        cardnum,
        newemail,
        `${showDate(time)} ${showTime(time)}`,
      ])
      await this.returnToProfile(newemail, 'True')
    })
  }

  /** In spite of its name, `InWithSocialEmail` is "True" for the member's own address: a link has been mailed to it. */
  private returnToProfile(EmailNtify: string, InWithSocialEmail: 'True' | '') {
    return this.open('UpdateProfile', { Cardno: this.InCardnumber, EmailNtify, InWithSocialEmail }, { insteadOf: 'UpdateProfile' })
  }
}
