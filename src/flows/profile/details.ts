import { cardDate } from '@/core/cardFormat'
import type { LocalUserInfoForUpdateRec } from '@/model/local'
import type { MemberDetailsMemD2Rec, MemDatumRec } from '@/model/memberService'
import type { RequestDetailsRec } from '@/model/operations/profile'
import { PENDING } from '@/model/operations/profile'
import { showDate, showLongDate } from '@/runtime/clock'

/** The personal data that a member can change, and the change request that is made from it. */

/** The columns of `LocalUserInfoForUpdate` in their order, with their labels. A change request names the columns. */
export const LABELS = {
  Mobile: 'Mobile Number',
  Gender: 'Gender',
  CivilStatus: 'Civil Status',
  LandLine: 'LandLine Number',
  Citizenship: 'Are you a filipino',
  Country: 'Country',
  Province: 'Province',
  Municipality: 'Municipality / City',
  StreetName: 'House/Bldg No. & Street Name',
  Barangay: 'Barangay / Village / Subdivision',
  ZipCode: 'Zip Code',
  HomeOwnership: 'Home Ownership',
  CarOwnership: 'Car Ownership',
  MotherFirstName: 'Mother First Name',
  MotherMiddleInitial: 'Mother Middle Initial',
  MotherLastName: 'Mother Last Name',
  DOB: 'Birthday',
  EmailNotification: 'Email Address',
} as const

export type Column = keyof typeof LABELS
export type Details = Readonly<Record<Column, string>>
type Snapshot = Pick<LocalUserInfoForUpdateRec, Column>

export const COLUMNS = Object.keys(LABELS) as readonly Column[]

const isColumn = (name: string): name is Column => Object.hasOwn(LABELS, name)

export function detailsOf({ MemberDetails, MailingAddress, MemberInfo }: MemDatumRec): Details {
  const born = cardDate(MemberDetails.BirthDate)
  return {
    Mobile: MemberDetails.Mobile,
    Gender: MemberDetails.Gender === 0 ? '' : String(MemberDetails.Gender),
    CivilStatus: MemberInfo.CivilStatus,
    LandLine: MemberDetails.LandLine,
    Citizenship: MemberDetails.Citizenship,
    Country: MailingAddress.Country,
    Province: MailingAddress.Address4,
    Municipality: MailingAddress.Address3,
    StreetName: MailingAddress.Address1,
    Barangay: MailingAddress.Address2,
    ZipCode: MailingAddress.Zip,
    HomeOwnership: MemberInfo.HomeOwnership,
    CarOwnership: MemberInfo.CarOwnership,
    MotherFirstName: MemberInfo.MOFirstName,
    MotherMiddleInitial: MemberInfo.MOMiddleInitial,
    MotherLastName: MemberInfo.MOLastName,
    DOB: showDate(born),
    EmailNotification: MemberDetails.EmailAddress,
  }
}

/** The holder's name and birth date, for the top of the form. `born` is empty if the server has no valid date. */
export function holderTexts({ FirstName, MI, LastName, BirthDate }: MemberDetailsMemD2Rec) {
  const born = cardDate(BirthDate)
  const isValid = !Number.isNaN(Date.parse(born))
  return { name: [FirstName, MI, LastName].filter(Boolean).join(' '), born: isValid ? showLongDate(born, '2-digit').toUpperCase() : '' }
}

/** The values that the member has asked for and that are not decided yet. */
export function pendingValues(requests: readonly RequestDetailsRec[], cardNumber: string): Partial<Details> {
  const pending = requests.filter(({ CardNumber, Status }) => CardNumber === cardNumber && Status === PENDING)
  const entries = pending.flatMap(({ Fields, New }) => {
    const values = New.split(';')
    return Fields.split(';').flatMap((name, at) => (isColumn(name) ? [[name, values[at] ?? '']] : []))
  })
  return Object.fromEntries(entries)
}

/** The table holds the zip code as a number, with 0 for none. */
export const toSnapshot = (details: Details): Snapshot => ({ ...details, ZipCode: Number.parseInt(details.ZipCode, 10) || 0 })

const ADDRESS: readonly Column[] = ['Province', 'Municipality', 'StreetName', 'Barangay', 'ZipCode']

/**
 * The three lists of a change request. They are empty if nothing has changed. Other cards than the one on the form may
 * have another address, so they get the whole address, not a new city in their old province.
 */
export function changeRequest(before: Snapshot, now: Details, isForOtherCards = false) {
  const compared = toSnapshot(now)
  const hasChanged = (column: Column) => compared[column] !== before[column]
  // Some cards have no stored country. That must not erase the others'.
  const address: readonly Column[] = now.Country === '' ? ADDRESS : ['Country', ...ADDRESS]
  const isWholeAddress = isForOtherCards && address.some(hasChanged)
  const changed = COLUMNS.filter(column => hasChanged(column) || (isWholeAddress && address.includes(column)))
  // A ";" inside a value would shift all later values into the wrong fields.
  const join = (values: Snapshot | Details) => changed.map(column => String(values[column] || '').replaceAll(';', ' ')).join(';')
  return { FinalFields: changed.join(';'), FinalPrevData: join(before), FinalNewData: join(now) }
}
