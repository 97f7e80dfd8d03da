import { cardDate } from '@/core/cardFormat'
import { isMobileNumber } from '@/core/validations'
import { NULL_DATE } from '@/model/fields'
import { HOME_CODE, joinMobile, splitMobile } from '@/model/mobile'
import { OTHER_COUNTRY } from '@/model/operations/profile'
import { oneLine } from '@/model/texts'
import { dayOf, showDate } from '@/runtime/clock'
import { makeLive } from '@/runtime/live'
import type { Column, Details } from './details'
import { COLUMNS } from './details'

const ADDRESS: readonly Column[] = ['Province', 'Municipality', 'StreetName', 'ZipCode']
const REQUIRED = 'Please fill out this field.'

/** The fields of the personal details form, and the rules between them. */
export class DetailsForm {
  MobileCountryCode = HOME_CODE
  InputMobileNumber = ''
  LandLineAreaCode = ''
  InputLandLine = ''
  /** `1991-04-12`, or empty. */
  Birthday = ''
  InputGender = ''
  InputCivilStatus = ''
  InputAreYouFilipino = ''
  InputCountry = ''
  InputProvince = ''
  InputMunicipality = ''
  InputBldgandStreetName = ''
  InputVillageSubdivision = ''
  InputZipCode = ''
  InputHomeOwnership = ''
  InputCarOwnership = ''
  InputMotherFirstName = ''
  InputMotherMiddleInitial = ''
  InputMotherLastName = ''
  EmailNtify = ''
  /** The member has tried to save, so faulty fields are marked. */
  showsErrors = false
  /** The values as the fields held them after loading. */
  readonly loaded: Details

  constructor(
    private readonly stored: Details,
    private readonly countryCodes: readonly string[],
    /** Fields with a change that is not decided yet. */
    readonly pending: readonly string[],
    /** Nothing on this card can be changed in the app. */
    readonly isReadOnly: boolean,
  ) {
    this.fill(stored)
    this.loaded = this.details
    makeLive(this)
  }

  /** Sets the fields of the given columns, and leaves the others. */
  fill(given: Partial<Details>): void {
    const details = { ...this.details, ...given }
    const born = cardDate(details.DOB)
    const [, areaCode = '', landLine = details.LandLine] = /^(\d+)-(\d*)$/.exec(details.LandLine) ?? []
    ;[this.MobileCountryCode, this.InputMobileNumber] = splitMobile(details.Mobile, this.countryCodes)
    this.LandLineAreaCode = areaCode
    this.InputLandLine = landLine
    this.Birthday = born === NULL_DATE ? '' : born
    this.InputGender = details.Gender
    this.InputCivilStatus = details.CivilStatus
    this.InputAreYouFilipino = details.Citizenship
    this.InputCountry = details.Country
    this.InputProvince = details.Province
    this.InputMunicipality = details.Municipality
    this.InputBldgandStreetName = details.StreetName
    this.InputVillageSubdivision = details.Barangay
    this.InputZipCode = details.ZipCode
    this.InputHomeOwnership = details.HomeOwnership
    this.InputCarOwnership = details.CarOwnership
    this.InputMotherFirstName = details.MotherFirstName
    this.InputMotherMiddleInitial = details.MotherMiddleInitial
    this.InputMotherLastName = details.MotherLastName
    this.EmailNtify = details.EmailNotification
  }

  get details(): Details {
    return {
      Mobile: this.InputMobileNumber && joinMobile(this.MobileCountryCode, this.InputMobileNumber, this.stored.Mobile),
      Gender: this.InputGender,
      CivilStatus: this.InputCivilStatus,
      LandLine: this.LandLineAreaCode ? `${this.LandLineAreaCode}-${this.InputLandLine}` : this.InputLandLine,
      Citizenship: this.InputAreYouFilipino,
      Country: this.InputCountry,
      Province: this.InputProvince,
      Municipality: this.InputMunicipality,
      StreetName: oneLine(this.InputBldgandStreetName),
      Barangay: oneLine(this.InputVillageSubdivision),
      ZipCode: this.InputZipCode,
      HomeOwnership: this.InputHomeOwnership,
      CarOwnership: this.InputCarOwnership,
      MotherFirstName: oneLine(this.InputMotherFirstName),
      MotherMiddleInitial: this.InputMotherMiddleInitial,
      MotherLastName: oneLine(this.InputMotherLastName),
      DOB: this.Birthday && showDate(this.Birthday),
      EmailNotification: this.EmailNtify,
    }
  }

  /** The values that differ from the loaded ones. */
  get edits(): Partial<Details> {
    const { details, loaded } = this
    return Object.fromEntries(COLUMNS.filter(column => details[column] !== loaded[column]).map(column => [column, details[column]]))
  }

  /** A locked field tells why when it is tapped. */
  isLocked(column: Column): boolean {
    if (this.isReadOnly || this.pending.includes(column)) return true
    return this.InputCountry === OTHER_COUNTRY && (column === 'Province' || column === 'Municipality')
  }

  /** A blocked field waits for the part of the address before it. It keeps its text. */
  isBlocked(column: Column): boolean {
    const isAbroad = this.InputCountry === OTHER_COUNTRY
    if (column === 'Municipality') return this.InputProvince === '' && this.InputMunicipality === ''
    if (column === 'StreetName') return isAbroad || this.InputMunicipality === ''
    if (column === 'Barangay') return this.isBlocked('StreetName') || this.InputBldgandStreetName === ''
    return column === 'ZipCode' && isAbroad
  }

  /** What is wrong with each field. Stored data may be incomplete, so only the parts that the member has changed are checked. */
  get errors(): Partial<Details> {
    const { details, edits } = this
    const errors: Partial<Record<Column, string>> = {}
    const isEdited = (columns: readonly Column[]) => columns.some(column => column in edits)
    const demand = (columns: readonly Column[]) => {
      for (const column of columns) if (details[column].trim() === '' && !this.isLocked(column)) errors[column] = REQUIRED
    }
    if (isEdited(['DOB']) && !(this.Birthday > NULL_DATE && this.Birthday <= dayOf())) errors.DOB = 'Please enter your date of birth.'
    // The code that confirms the change may go to this number.
    if ((isEdited(['Mobile']) || details.Mobile === '') && !isMobileNumber(this.MobileCountryCode, this.InputMobileNumber))
      errors.Mobile = 'Please enter a valid mobile number.'
    if (this.LandLineAreaCode !== '' && this.InputLandLine === '' && isEdited(['LandLine'])) errors.LandLine = REQUIRED
    if (this.InputCountry !== OTHER_COUNTRY && isEdited([...ADDRESS, 'Barangay'])) demand(ADDRESS.filter(column => !this.isBlocked(column)))
    const mother = ['MotherFirstName', 'MotherMiddleInitial', 'MotherLastName'] as const
    if (isEdited(mother) && mother.some(column => details[column] !== '')) demand(['MotherFirstName', 'MotherLastName'])
    return errors
  }
}
