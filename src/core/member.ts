import type { LocalUserInfoRec, LocalUserInfoTempoRec } from '@/model/local'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { type Sql, sql } from '@/store/sql'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo, LocalUserInfoTempo } from '@/store/tables'
import { endOldChanges } from './openChanges'

/** The values of a member's security preference: how they confirm an operation. Any other value means none was chosen. */
export const BY_QUESTION = '1'
export const BY_CODE = '2'

/** A member's data as the sign-in receives it. */
export interface SignedIn {
  readonly Email: string
  readonly MobileNumber: string
  readonly SecuPreference: string
  readonly PrimaryCard: string
  readonly Notification: string
  readonly PromoPreference: string
}

const toRow = (Id: number, { MobileNumber, SecuPreference, ...same }: SignedIn) => ({
  ...same,
  Id,
  MobileNo: MobileNumber,
  SecPreference: SecuPreference,
})

/** The member in the row that the sign-in stages have kept. */
export function signedInFrom({ Id, MobileNo, SecPreference, ...same }: LocalUserInfoTempoRec): SignedIn {
  return { ...same, MobileNumber: MobileNo, SecuPreference: SecPreference }
}

/** The steps that remove other members' rows. Some readers take the first row of these tables without a filter. */
export const deleteOtherMembers = (member: number): Sql[] => [
  sql`DELETE FROM ${LocalUserInfo} WHERE ${LocalUserInfo.Id} IS NOT ${member}`,
  sql`DELETE FROM ${LocalUserCards} WHERE ${LocalUserCards.UserId} IS NOT ${member}`,
  sql`DELETE FROM ${LocalLastLoggedInCards} WHERE ${LocalLastLoggedInCards.UserId} IS NOT ${member}`,
  endOldChanges(member),
]

/** The steps that store the member who signs in. `signIn` runs them in one transaction with the removal of the last member. */
export const StoreUserInfo = (id: number, member: SignedIn) => [
  ...deleteOtherMembers(id),
  LocalUserInfo.steps.CreateOrUpdateAll([toRow(id, member)]),
  LocalUserInfoTempo.steps.DeleteAll(),
]

/** Stores the member during the sign-in stages. The table holds one row, with id 0. */
export async function StoreTempoUserInfo(member: SignedIn): Promise<void> {
  await LocalUserInfoTempo.CreateOrUpdate(toRow(0, member))
}

/** Empty and missing values leave the stored ones unchanged. */
export async function UpdateTempoUserInfo({
  Email,
  Mobilenumber = '',
  PromoPref = '',
}: {
  Email: string
  Mobilenumber?: string
  PromoPref?: string
}) {
  const pending = await LocalUserInfoTempo.first({ where: { Email } })
  if (!pending) return
  await LocalUserInfoTempo.Update({
    ...pending,
    MobileNo: Mobilenumber || pending.MobileNo,
    PromoPreference: PromoPref || pending.PromoPreference,
  })
}

/** The signed-in member's row; a guest has none. */
export const memberRow = (): Promise<LocalUserInfoRec | undefined> => LocalUserInfo.first({ where: { Id: userId() } })

/**
 * Changes some columns of the signed-in member's row, and leaves the others as they are now. The server has accepted most
 * of these changes already, so a full phone must not report them as failed.
 */
export async function updateMember(changes: Partial<Omit<LocalUserInfoRec, 'Id'>>): Promise<void> {
  const member = await memberRow()
  if (member) await handled('Member.Update', () => LocalUserInfo.Update({ ...member, ...changes }))
}
