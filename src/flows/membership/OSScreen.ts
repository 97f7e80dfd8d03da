import { outcomeUnknown, problemOf } from '@/core/lostAnswer'
import { isEmailAddress, isMobileNumber } from '@/core/validations'
import { boolean, NULL_DATE, secret, text } from '@/model/fields'
import { CODE_DONE, DONE } from '@/model/memberService'
import { HOME_CODE, joinMobile } from '@/model/mobile'
import * as membership from '@/model/operations/membership'
import { GenHashCode_Lib } from '@/model/operations/profile'
import { LONGEST_FIRST_NAME, LONGEST_LAST_NAME } from '@/model/operations/registration'
import { OTPGen } from '@/model/operations/verification'
import { isSameName, oneLine } from '@/model/texts'
import { now, showDate, showTime } from '@/runtime/clock'
import { Draft } from '@/runtime/draft'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { showFirstError } from '@/ui/kit/Form'
import { endRegistration } from '@/ui/verify/registration'

/** An applicant has no card yet. This text takes the place of its number in the requests for a code. */
const NO_CARD = 'RoRUZE Selling'
const SHORTEST_PASSWORD = 6

/** Where the number of the new card goes, while the applicant is on the payment page. */
const paidAddress = new Draft<string>()

/** Somebody without a card applies for one. They pay from a mailed link, or at once. */
export class OSScreen extends Screen(
  'OnlineSelling',
  'OSScreen',
  {
    isAfterPayment: boolean(),
    // The entries are inputs, so they are still there when the applicant comes back from the code.
    txtLastName: text(),
    txtFirstName: text(),
    txtMI: text(),
    Birthday: secret(), // `1991-04-12`, or empty
    txtGenderDropdown: text(),
    mobileCountryCode: text(HOME_CODE),
    TxtMobile: text(),
    TxtEmail: text(),
    TermsandCondition: boolean(),
  },
  { guests: true, resultInputs: ['isAfterPayment'] },
) {
  txtPassword = ''
  txtPasswordConfirm = ''
  /** The applicant wants to pay at once. Only the application by mailed link makes an account, so only that needs a password. */
  private paysNow = false
  /** The applicant has tried to submit, so faulty fields are marked. */
  private showsErrors = false
  /** By its hash code the server knows a repeated application, which must not buy a second card. */
  private lastTry: { readonly text: string; readonly hashcode: string } | undefined

  GetGenders = this.data(membership.GetGenders)
  GetCountryCodes = this.data(membership.ApplicationCountryCodes, { limit: 300 })

  override OnInitialize() {
    if (!this.isAfterPayment) return
    // The payment page does not tell whether they have paid, and the form is empty again.
    const address = paidAddress.get() ?? 'you'
    this.popup.notice(`If you have paid, we will email your card number to ${address}. With it you can register your card in this app.`)
  }

  private get InputGender() {
    return this.txtGenderDropdown.toUpperCase() === 'MALE' ? '1' : '2'
  }

  private get VarGender() {
    return this.InputGender === '1' ? 'M' : 'F'
  }

  private get mobile() {
    return joinMobile(this.mobileCountryCode, this.TxtMobile)
  }

  /** The fields to mark. */
  get errors() {
    return this.showsErrors ? this.faulty : undefined
  }

  /** Which fields are empty or hold something impossible. */
  private get faulty() {
    return {
      lastName: this.txtLastName.trim() === '',
      firstName: this.txtFirstName.trim() === '',
      birthday: this.Birthday <= NULL_DATE,
      gender: this.txtGenderDropdown === '',
      mobile: !isMobileNumber(this.mobileCountryCode, this.TxtMobile),
      email: !isEmailAddress(this.TxtEmail),
      password: !this.paysNow && this.txtPassword.length < SHORTEST_PASSWORD,
      passwordConfirm: !this.paysNow && (this.txtPasswordConfirm === '' || this.txtPasswordConfirm !== this.txtPassword),
    }
  }

  private get FailedMessage(): string {
    const { password, passwordConfirm, ...others } = this.faulty
    const isPasswordMissing = !this.paysNow && (!this.txtPassword || !this.txtPasswordConfirm)
    if (Object.values(others).includes(true) || isPasswordMissing) return 'Please fill–up required fields'
    if (password) return 'Password should be greater or equal to 6 characters.'
    if (!passwordConfirm) return ''
    if (this.txtPasswordConfirm.length < SHORTEST_PASSWORD) return 'Confirm Password should be greater or equal to 6 characters.'
    return "Password and confirm password doesn't matched"
  }

  OnClickNextNew() {
    this.paysNow = false
    return this.submit()
  }

  async OnClickPayNow() {
    this.paysNow = true
    await this.submit()
    // The form does this only for its submit button.
    showFirstError()
  }

  private async submit() {
    this.showsErrors = true
    // Not a popup, so that the first faulty field can take the focus.
    if (this.FailedMessage) return this.feedback('error', this.FailedMessage)
    await this.busy(async () => {
      const { Response: holder } = await this.call(membership.OS_Email_Validation, { emailadd: this.TxtEmail })
      if (!membership.ADDRESS_IS_FREE.includes(holder.MessageCode)) return this.askAboutAccount(holder)
      const { Age } = await this.call(membership.Age, { BirthDate: this.Birthday })
      if (!(Number(Age) >= 18)) return this.popup.error('Birthdate must be 18 years old and above.')
      // The address comes early: on a small phone with large type, the end of the text is out of view.
      const mail = this.paysNow ? 'the number of your card' : 'the link to pay for your card'
      this.askToApply(`Is this address right?\n${this.TxtEmail}\n\nWe will email ${mail} to this address only.`)
    })
  }

  private get names() {
    return { fname: oneLine(this.txtFirstName), mi: this.txtMI, lname: oneLine(this.txtLastName) }
  }

  /** Whether the applicant has the name of the account. The registration may have cut that name. */
  private isHolder(FirstName: string, LastName: string) {
    const { fname, lname } = this.names
    if (isSameName(`${fname} ${lname}`, `${FirstName} ${LastName}`)) return true
    return isSameName(fname, FirstName, LONGEST_FIRST_NAME) && isSameName(lname, LastName, LONGEST_LAST_NAME)
  }

  private askAboutAccount({ MessageCode, MessageText, FirstName, LastName }: membership.OS_Email_ValidationResponseRec) {
    // Without a holder, the check itself has failed.
    if (MessageCode !== DONE && !FirstName && !LastName)
      return this.popup.error(MessageText || 'Your email address could not be checked. Please try again later.')
    if (this.isHolder(FirstName, LastName)) {
      const question = `You already have an account with ${this.TxtEmail}. Do you want to buy another card? Your password stays as it is.`
      return this.askToApply(question)
    }
    this.popup.error('This email address is already in use. Please enter another one.', () => {
      this.TxtEmail = ''
    })
  }

  private askToApply(question: string) {
    this.popup.confirm(question, () => (this.paysNow ? this.payNow() : this.ClickNext()), { ConfirmText: 'Yes', CancelText: 'No' })
  }

  // ---- By a mailed link

  private async ClickNext() {
    const { TxtEmail: email, txtPassword: password } = this
    const entries = { ...this.names, mobile: this.mobile, email, password, dob: showDate(this.Birthday), gender: this.VarGender }
    const text = JSON.stringify(entries)
    if (this.lastTry?.text !== text) this.lastTry = { text, hashcode: await this.GenerateHashCode() }
    const { hashcode } = this.lastTry
    const sent = await sendChange(() => this.call(membership.OS_Sending, { ...entries, hashcode }))
    if (sent.outcome !== 'made')
      return this.reportOutcome('error', problemOf(sent, outcomeUnknown('your application was sent', 'your email')))
    const thanks = 'You have successfully accomplished TAVO Online MAF, please check your email to confirm purchase.'
    this.reportOutcome('success', thanks, endRegistration)
  }

  private async GenerateHashCode(): Promise<string> {
    const { Birthday, InputGender, TxtMobile, TxtEmail } = this
    const { fname, mi, lname } = this.names
    const time = now()
    const parts = [lname, fname, mi, showDate(Birthday), InputGender, TxtMobile, TxtEmail, `${showDate(time)} ${showTime(time)}`]
    return (await this.call(GenHashCode_Lib, { Input_Param: parts.join('') })).HashCode
  }

  // ---- By paying at once

  private async payNow() {
    paidAddress.keep(this.TxtEmail)
    await this.CallOTP(await this.onlinepayment())
  }

  private async onlinepayment(): Promise<string> {
    const { fname, mi, lname } = this.names
    const { IPayURL } = await this.call(membership.OnlinePayment, {
      InEmail: this.TxtEmail,
      InContact: this.mobile,
      InName: `${fname} ${lname}`,
      InRefNo: crypto.randomUUID(),
      InCardNo: '',
      ProcessType: 'NEW',
      InFname: fname,
      InMI: mi,
      InLname: lname,
      InDOB: showDate(this.Birthday),
      InGender: this.VarGender,
    })
    return IPayURL
  }

  private async CallOTP(InIPayURL: string) {
    const { Response } = await this.call(OTPGen, { cardnum: NO_CARD, mobile: this.mobile })
    if (Response.MessageCode !== CODE_DONE) return this.feedback('error', Response.MessageText)
    await this.open('OSOneTimePassword', { InResult: NO_CARD, InRemarks: 'NEW', InIPayURL, InMobile: this.mobile })
  }
}
