import { email, integer, type Rec, record, text } from '../../model/fields'
import { PopupRec, told } from '../../model/state'
import { openScreen } from '../../runtime/navigation'
import type { Part } from '../../runtime/part'
import { LogoutCurrentUser } from '../../session/signOut'

/** An operation that waits until the member has proven to be themselves. Host screens fill in what theirs needs. */
export const PendingRec = record({
  ReqType: text(), // a key of `requests`
  Email: email(),
  MobileNumber: text(), // gets the code
  CardNumber: text(), // may have blanks between its groups
  CardName: text(),
  Fname: text(),
  PtDestCardNo: text(),
  PtAmount: text('0'),
  MemUpdFields: text(), // names of changed personal data; in an online application the address of the payment page
  MemUpdPrevData: text(),
  MemUpdNewData: text(),
  Password: text(), // the new one
  TAVOType: integer(),
  Bday: text(),
  CardExpiry: text(),
})
export type PendingRec = Rec<typeof PendingRec>

/** The request type of a password change. */
export const CHANGE_PASSWORD = 'CP'

/** A popup that may lead on when the member closes it. */
export interface Told extends PopupRec {
  readonly next?: () => unknown
  /** It offers another code. */
  readonly offersCode?: boolean
}

export const failure = (Message: string, next?: Told['next']): Told => ({ ...told(Message), next })
export const success = (Message: string, next: Told['next']): Told => ({ ...told(Message, 1), next })

/** The block that has the proof. Its inputs are the operation, which it finishes under its own path. */
export interface Verifier extends PendingRec, Pick<Part, 'call' | 'open' | 'back' | 'busy' | 'isLeft'> {
  Popup: Told
  VerificationAccepted?(): Promise<void>
}

/** A popup that leads on stays until the next screen is there: if that fails, the member can try again. */
export async function closePopup(it: Verifier): Promise<void> {
  const { next } = it.Popup
  if (next) await it.busy(async () => next())
  else it.Popup = PopupRec()
}

/** Where a member goes whose account is blocked. */
export async function signOut(): Promise<void> {
  await LogoutCurrentUser()
  await openScreen('Login', {}, { insteadOf: 'Login' })
}

export const withoutBlanks = (cardNumber: string) => cardNumber.replaceAll(' ', '')
