import { TrackLayoutScreen } from '@/core/analytics'
import { memberCards, primaryNumber } from '@/core/cards'
import { CORVAN_HOTLINE } from '@/core/hotline'
import { signedInMember } from '@/core/loginEmail'
import { updateMember } from '@/core/member'
import { boolean, email, phoneNumber, secret, text } from '@/model/fields'
import { parseOneOrMany } from '@/model/json'
import { LocalUserInfoForUpdateRec } from '@/model/local'
import { DONE } from '@/model/memberService'
import * as profile from '@/model/operations/profile'
import { MemberData } from '@/model/operations/verification'
import { handled } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { transaction } from '@/store/sql'
import { LocalUserCards, LocalUserInfoForUpdate, LocalUserSocialEmail } from '@/store/tables'
import { isCoBranded } from '@/ui/cards/card'
import { DetailsForm } from './DetailsForm'
import type { Column } from './details'
import { changeRequest, detailsOf, holderTexts, LABELS, pendingValues, toSnapshot } from './details'
import { draft } from './draft'
import { verifyChange } from './verifyChange'

const AT_COUNTER = 'These details can only be changed at a Customer Service Counter.'
const UPDATED = 'Your personal details have been updated.'
const FILL_OUT = 'Please fill out the required fields'

/** Shows the personal data of one card, and asks for changes to it on one or more cards. */
export class UpdateProfile extends Screen(
  'AccountPage',
  'UpdateProfile',
  {
    ShowSuccess: boolean(),
    ShowFailed: boolean(),
    FailedMessage: text(),
    /** Good news from elsewhere. */
    SuccessMessage: text(),
    /** The notification address that was chosen on `EmailPreference`. */
    EmailNtify: email(),
    /** Empty for the primary card. */
    Cardno: secret(),
    NewMobile: phoneNumber(),
    /** "True" when `EmailNtify` waits for its mailed link. */
    InWithSocialEmail: text(),
    /** Restores the entries: the member comes back from a later step, or the change was not confirmed as done. */
    hasDraft: boolean(),
  },
  { resultInputs: ['ShowSuccess', 'ShowFailed', 'FailedMessage', 'SuccessMessage', 'EmailNtify', 'NewMobile', 'InWithSocialEmail'] },
) {
  /** The card whose data is shown. */
  primarycard = ''
  /** The cards that the change applies to, joined by ";". */
  Var1Cardno = ''
  /** The cards that are switched on when the form opens. */
  initialCards = ''
  lacksCard = false
  ShowCardDetails = false
  TermsandCondition = false

  GetLocalUserCardsByUserId = this.query(memberCards, { limit: 0, follows: [LocalUserCards] })
  GetCountryCodes = this.data(profile.ProfileCountryCodes, { limit: 300 })
  GetCountry = this.data(profile.GetCountry, { limit: 300 })
  GetProvinces = this.data(profile.GetProvinces, { limit: 200 })
  GetCities = this.data(profile.GetCities, { limit: 100, onDemand: true })
  MemberData = this.load(() => this.StartProcess())

  get form(): DetailsForm | undefined {
    return this.MemberData.value?.form
  }

  /** `GetCities` sends it. */
  get InputProvince(): string {
    return this.form?.InputProvince ?? ''
  }

  get card() {
    return this.GetLocalUserCardsByUserId.value.find(({ CardNumber }) => CardNumber === this.primarycard)
  }

  get TotalRegisterCard() {
    return this.GetLocalUserCardsByUserId.value.length
  }

  get readOnlyReason() {
    return isCoBranded({ CardNumber: this.primarycard }) ? CORVAN_HOTLINE : AT_COUNTER
  }

  /** The new notification address, if it waits for its mailed link. It is no part of the change request. */
  get unconfirmedEmail() {
    return this.InWithSocialEmail === 'True' ? this.EmailNtify : ''
  }

  override OnInitialize() {
    if (this.ShowSuccess) this.popup.success(UPDATED)
    else if (this.SuccessMessage) this.popup.success(this.SuccessMessage)
    else if (this.ShowFailed) this.popup.notice(this.FailedMessage)
    else if (this.unconfirmedEmail)
      this.popup.notice(`We have sent a link to ${this.unconfirmedEmail}. Please open it to get your notifications at this address.`)
  }

  override OnReady() {
    TrackLayoutScreen('Personal Details Page')
  }

  // ---- Loading

  private async StartProcess() {
    const member = await signedInMember()
    const kept = this.hasDraft || this.EmailNtify ? draft.get() : undefined
    const primary = await primaryNumber()
    this.primarycard = kept?.card || this.Cardno || primary
    this.initialCards = kept?.chosenCards || this.primarycard
    const { form, holder } = await this.callmemdata(this.primarycard, member.Email)
    // Codes go to the stored number, and this one may have been changed elsewhere.
    const { Mobile: MobileNo } = form.loaded
    if (!this.ShowSuccess && this.primarycard === primary && !form.isLocked('Mobile') && MobileNo) await updateMember({ MobileNo })
    if ((await memberCards()).length <= 1) this.Var1Cardno = this.primarycard
    if (kept) form.fill(kept.edits)
    if (this.EmailNtify) form.EmailNtify = this.unconfirmedEmail ? form.loaded.EmailNotification : this.EmailNtify
    if (this.ShowSuccess && this.NewMobile) form.fill({ Mobile: this.NewMobile })
    // After a lost answer this tells the member whether the change was made.
    const showsDraft = kept !== undefined && Object.keys(form.edits).length > 0
    // Nothing of the draft is left to change, so the refusal answered a repeated request.
    if (this.ShowFailed && kept && !showsDraft) this.popup.success(UPDATED)
    return { form, holder, showsDraft }
  }

  private async callmemdata(CardNumber: string, Email: string) {
    await LocalUserInfoForUpdate.DeleteAll()
    const [{ Response: data }, requests] = await Promise.all([
      this.call(MemberData, { cardnum: CardNumber }),
      // It only marks what is still pending, so the page opens without it too.
      handled('UpdateProfile.PendingRequests', () => this.call(profile.RequestUpdateStatusNew, { emailadd: Email })),
    ])
    if (data.MessageCode !== DONE) this.fail(data.MessageText)
    const pending = pendingValues(parseOneOrMany(profile.RequestDetailsRec, requests?.Response ?? '', 'RequestDetails'), CardNumber)
    const details = { ...detailsOf(data), ...pending }
    // A foreign number can only be split with the list of codes.
    if (/^\+(?!63)/.test(details.Mobile) && !this.GetCountryCodes.hasValue) await this.GetCountryCodes.refresh()
    const codes = this.GetCountryCodes.value.List.map(({ CountryCodes }) => CountryCodes.COUNTRYCODE)
    const isReadOnly = data.MemberInfo.WithDOBUpd !== '0' || isCoBranded({ CardNumber })
    const form = new DetailsForm(details, codes, Object.keys(pending), isReadOnly)
    // A late answer must not replace the snapshot of a card that was opened meanwhile.
    if (!this.hasLeft()) {
      const { steps } = LocalUserInfoForUpdate
      await transaction(steps.DeleteAll(), steps.CreateOrUpdateAll([{ ...toSnapshot(form.loaded), Email }]))
    }
    return { form, holder: holderTexts(data.MemberDetails) }
  }

  // ---- Cards

  OnClickToggleInfoButton() {
    this.ShowCardDetails = !this.ShowCardDetails
  }

  UpdateCardDetailsUpdateCardDetailsEvent(_name: string, Cardno: string) {
    this.ShowCardDetails = false
    if (Cardno !== this.primarycard) return this.open('UpdateProfile', { Cardno }, { insteadOf: 'UpdateProfile' })
  }

  getCardListEvent(InputCardnumber: string) {
    this.Var1Cardno = InputCardnumber
    this.lacksCard = InputCardnumber === ''
    if (this.lacksCard) this.popup.notice(FILL_OUT)
  }

  // ---- Fields

  explainLock(column: Column, value: string) {
    const field = value ? `${LABELS[column]}: ${value}` : LABELS[column]
    let reason = 'This cannot be changed here.'
    if (this.form?.pending.includes(column)) reason = 'We are still processing your last change of this field.'
    else if (!this.form?.isReadOnly && column === 'EmailNotification') reason = 'To use another address, tap "Edit".'
    else if (!this.form?.isReadOnly) reason = `This cannot be changed while the country is "${profile.OTHER_COUNTRY}".`
    this.popup.notice(`${field}\n\n${reason}`)
  }

  OnClickSelectProvince(form: DetailsForm, province: string) {
    form.InputProvince = province
    for (const column of ['Municipality', 'ZipCode'] as const) if (!form.isLocked(column)) form.fill({ [column]: '' })
    return this.GetCities.refresh()
  }

  async OnClickSelectCity(form: DetailsForm, InputMunicipality: string) {
    form.InputMunicipality = InputMunicipality
    if (form.isLocked('ZipCode')) return
    const { InputProvince, InputZipCode } = form
    const { List } = await this.call(profile.GetZipCodes, { InputProvince, InputMunicipality }, { maxRecords: 1 })
    // The member may have chosen another city or typed the code meanwhile.
    if (form.InputMunicipality === InputMunicipality && form.InputZipCode === InputZipCode)
      form.InputZipCode = String(List[0]?.ZipCode.ZipCode ?? '')
  }

  EDITEmailOnClick(form: DetailsForm) {
    return this.busy(async () => {
      const { Email } = await signedInMember()
      await this.getsocialemail(Email)
      this.keepEntries(form)
      await this.open('EmailPreference', { InRegisteredEmail: Email, InCardnumber: this.primarycard, InDOVEmail: form.EmailNtify })
    })
  }

  private async getsocialemail(RegisteredEmail: string) {
    await LocalUserSocialEmail.DeleteAll()
    const { Response } = await this.call(profile.GetSocialEmail, { email: RegisteredEmail })
    const accounts = parseOneOrMany(profile.SocialEmailDetailsRec, Response, 'SocialEmailDetails')
    await LocalUserSocialEmail.CreateOrUpdateAll(accounts.map(account => ({ ...account, RegisteredEmail })))
  }

  private keepEntries(form: DetailsForm) {
    draft.keep({ card: this.primarycard, chosenCards: this.Var1Cardno, edits: form.edits })
    this.hasDraft = true
  }

  // ---- Saving

  UpdateValidation(form: DetailsForm) {
    form.showsErrors = true
    this.lacksCard = this.Var1Cardno === ''
    // The form brings the first faulty field into view, with its own message.
    if (Object.keys(form.errors).length > 0) return
    if (this.lacksCard) return this.feedback('error', FILL_OUT)
    if (this.Var1Cardno.split(';').some(CardNumber => isCoBranded({ CardNumber })))
      return this.popup.notice('The details of a Corvan card cannot be changed in the app. Please switch this card off.')
    this.popup.confirm('Do you want to save these changes?', () => this.ButtonOnClick(form))
  }

  private async ButtonOnClick(form: DetailsForm) {
    this.popup.close()
    const member = await signedInMember()
    const snapshots = await LocalUserInfoForUpdate.rows()
    const before = snapshots.find(({ Email }) => Email.toUpperCase() === member.Email.toUpperCase()) ?? LocalUserInfoForUpdateRec()
    const request = changeRequest(before, form.details, this.Var1Cardno !== this.primarycard)
    if (request.FinalFields === '') return this.popup.notice('No Record to update.')
    this.keepEntries(form)
    await verifyChange(this, member, form, { ...request, cards: this.Var1Cardno, isMobileChanged: before.Mobile !== form.details.Mobile })
  }

  // ---- Leaving

  DownloadOnClick(form: DetailsForm) {
    this.keepEntries(form)
    return this.open('DownloadPersonalDetailsOLD')
  }

  async CallBack() {
    await LocalUserInfoForUpdate.DeleteAll()
    await this.OnAndroidBack()
  }

  OnAndroidBack() {
    return this.open('UpdateOptions', {}, { insteadOf: 'UpdateOptions' })
  }
}
