import { isMobileNumber, loginAddressProblem } from '@/core/validations'
import { email, integer, NULL_DATE, phoneNumber, secret, text } from '@/model/fields'
import { DONE } from '@/model/memberService'
import { HOME_CODE, joinMobile, sameNumber, splitMobile } from '@/model/mobile'
import { PERSONALISED_CARD, RegistrationCountryCodes, RegValidation, Sleep, UserData } from '@/model/operations/registration'
import { ActionAddCard } from '@/model/operations/verification'
import { oneLine } from '@/model/texts'
import { inBackground } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { TERMS_NOT_AGREED } from '@/ui/forms/texts'
import { endRegistration, registerAccount } from '@/ui/verify/registration'
import { birthDateOf, typedDate } from './dates'

/** These fields are inputs, so they are still filled in when the member comes back from the code to correct the number. */
const keptFields = {
  LastName: text(),
  FirstName: text(),
  MI: text(),
  TempBday: secret(),
  CardExpiryVar: text(),
  Gender: integer(1),
  CountryCodeVal: text(HOME_CODE),
  InputMobileNumber: phoneNumber(),
  Email: email(),
}

/** The fields that are faulty. `true` marks an empty one. */
type Errors = Partial<Record<keyof typeof keptFields | 'Password' | 'PasswordConfirm', string | boolean>>

/** The personal data of the new member. It leads to a new account, or adds the card to the account of the address. */
export class RegStep3 extends Screen(
  'Registration',
  'RegStep3',
  { CardNumberStep1: secret(), NameOnCard: text(), TAVOType: integer(), ReqMobile: phoneNumber(), ...keptFields },
  { guests: true },
) {
  Password = ''
  PasswordConfirm = ''
  Terms = false
  private isSubmitted = false

  UserData = this.data(UserData, { after: (): void => this.AssignRecord() })
  GetCountryCodes = this.data(RegistrationCountryCodes, { limit: 300, after: (): void => this.fillMobile() })

  override OnInitialize() {
    if (this.CardNumberStep1 === '') return this.open('RegStep1')
  }

  get isPersonalised() {
    return this.TAVOType === PERSONALISED_CARD
  }

  private get MobileNumber() {
    return joinMobile(this.CountryCodeVal, this.InputMobileNumber, this.UserData.value.Record.MobileNumber)
  }

  private get FormatedBday() {
    return this.TempBday.replaceAll('/', '-')
  }

  /** Fills in what the server knows. What the member has typed meanwhile stays. */
  AssignRecord() {
    this.fillMobile()
    const { Birthday, CardExpiry, FirstName, LastName, MI, Gender } = this.UserData.value.Record
    this.TempBday ||= typedDate(Birthday)
    this.CardExpiryVar ||= CardExpiry && `${CardExpiry.slice(0, 2)}-${CardExpiry.slice(6, 10)}`
    this.FirstName ||= FirstName
    this.LastName ||= LastName
    this.MI ||= MI
    if (this.isPersonalised) this.Gender = Gender
  }

  /** A foreign number can only be split with the list of codes, which may arrive later. */
  private fillMobile() {
    const codes = this.GetCountryCodes.value.List.map(({ CountryCodes }) => CountryCodes.COUNTRYCODE)
    const [code, national] = splitMobile(this.UserData.value.Record.MobileNumber, codes)
    if (this.InputMobileNumber === '' && code !== '' && national !== '') [this.CountryCodeVal, this.InputMobileNumber] = [code, national]
  }

  ChangeGender(GenderVar: number) {
    this.Gender = GenderVar
  }

  ToggleTerms() {
    this.Terms = !this.Terms
  }

  // ---- Checking the form

  /** Shown from the first submit on, and updated while the member types. */
  get errors(): Errors {
    if (!this.isSubmitted) return {}
    const check = (value: string, isRight = true, problem = '') => value.trim() === '' || (!isRight && problem)
    const { InputMobileNumber: digits, Email, Password, PasswordConfirm, TempBday, CardExpiryVar } = this
    const account = {
      InputMobileNumber: check(digits, isMobileNumber(this.CountryCodeVal, digits), 'Please enter a valid mobile number.'),
      Email: check(Email, false, loginAddressProblem(Email)),
      Password: check(Password),
      PasswordConfirm: check(PasswordConfirm, PasswordConfirm === Password, 'The passwords do not match.'),
    }
    if (this.isPersonalised) return account
    return {
      ...account,
      LastName: check(this.LastName),
      FirstName: check(this.FirstName),
      TempBday: check(TempBday, birthDateOf(TempBday) !== '', 'Please enter month, day and year.'),
      CardExpiryVar: check(CardExpiryVar, /^(0[1-9]|1[0-2])-\d{4}$/.test(CardExpiryVar), 'Please enter month and full year.'),
    }
  }

  async NEXTOnClick() {
    this.isSubmitted = true
    const errors = Object.values(this.errors)
    // Not a popup, so that the first faulty field can take the focus.
    if (errors.includes(true)) return this.feedback('error', 'Please fill-up all the fields')
    if (errors.some(Boolean)) return
    if (!this.Terms) return this.popup.error(TERMS_NOT_AGREED)
    await this.busy(() => this.validate())
  }

  private async validate() {
    const { CardNumberStep1: CardNumber, FormatedBday, CardExpiryVar, MobileNumber, Email, Password, MI } = this
    const { Response } = await this.call(RegValidation, {
      ...{ CardNumber, FormatedBday, CardExpiryVar, MobileNumber, Email, Password, MI },
      FirstName: oneLine(this.FirstName),
      LastName: oneLine(this.LastName),
      TAVOType: String(this.TAVOType),
      Gender: String(this.Gender),
      CivilChoices: '0',
      City: '',
      Bday: birthDateOf(this.TempBday) || NULL_DATE,
    })
    if (Response.Error) return this.popup.error(Response.Message)
    if (Response.Message !== '') {
      const question = `${Response.Message} Add this card to it?\n\nWe will mail a link to ${Email}. The card is added when you open it. The account keeps its password.`
      return this.popup.confirm(question, () => this.AddCard(), { ConfirmText: 'Yes', CancelText: 'No' })
    }
    // The address comes early: on a small phone with large type, the end of the text is out of view.
    const question = `Is this address right?\n${Email}\n\nWe will register the card ending in ${CardNumber.slice(-4)} with it.`
    this.popup.confirm(question, () => this.AssocCardOnClick(), { CancelText: 'NO', onClose: () => this.ClosePopupAssocCard() })
  }

  private async sendCard() {
    return (await this.call(ActionAddCard, { cardnum: this.CardNumberStep1, cardname: oneLine(this.NameOnCard), email: this.Email }))
      .Response
  }

  // ---- The address has an account

  private async AddCard() {
    const { MessageCode, MessageText } = await this.sendCard()
    if (MessageCode !== DONE) return this.popup.error(MessageText)
    // A number without its country code counts as Philippine.
    const MobileNumber = this.CountryCodeVal === HOME_CODE ? this.InputMobileNumber : this.MobileNumber
    const { CardNumberStep1: CardNumber, Email, Password } = this
    await this.open('RegSecurityQuestion', { CardNumber, RegRequest: true, MobileNumber, Email, Password })
  }

  // ---- A new account

  private async AssocCardOnClick() {
    // The account does not exist yet, so the reply may be a refusal.
    await this.sendCard()
    if (this.hasLeft()) return
    const { CardNumberStep1: CardNumber, MobileNumber, Email, Password, FormatedBday, CardExpiryVar } = this
    if (!sameNumber(this.ReqMobile, MobileNumber)) {
      return this.open('RegOTP', { Step: 2, CardNumber, MobileNumber, Email, Password, Bday: FormatedBday, CardExpiry: CardExpiryVar })
    }
    const account = { Email, Password, CardNumber, FormatedBday, CardExpiryVar, MobileNumber, Fname: oneLine(this.FirstName) }
    const isRegistered = await this.busy(() => registerAccount(this, account), { outlivesScreen: true })
    if (isRegistered) inBackground('RegStep3.Sleep', () => this.leaveAfterPause())
  }

  /** Gives the member time to read the thank-you message. */
  private async leaveAfterPause() {
    await this.call(Sleep, { SleepInMs: 5000 })
    if (!this.hasLeft()) await endRegistration()
  }

  private ClosePopupAssocCard() {
    this.Email = ''
  }
}
