import { email, integer, type Rec, record, text } from '@/model/fields'
import { userId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'
import { endUnusedSession, LogoutCurrentUser } from '@/session/signOut'

/** An operation that waits for verification. Each host screen fills in the fields that its request type needs. */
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

/** The block that has obtained the proof. Its inputs describe the operation, which it finishes under its own path. */
export interface Verifier extends PendingRec, Pick<Part, 'call' | 'open' | 'back' | 'busy' | 'hasLeft' | 'reportOutcome'> {
  VerificationAccepted?(): Promise<void>
  /** The question block tells its host that the password was changed. */
  OnCorrectSQ?(): Promise<void>
}

/** Signs out the member, after a blocked account or a changed password, and opens the sign-in. */
export async function signOut(): Promise<void> {
  // A guest has no rows on the phone, so nothing waits for the server.
  if (userId() === 0) endUnusedSession()
  else await LogoutCurrentUser()
  await openScreen('Login', {}, { insteadOf: 'Login' })
}
