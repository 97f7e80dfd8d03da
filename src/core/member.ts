import type { LocalUserInfoRec } from '../model/local'
import { userId } from '../runtime/member'
import { inOneStep, type Sql, sql } from '../store/sql'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo, LocalUserInfoTempo } from '../store/tables'

/** The signed-in member as the sign-in road knows them. */
interface SignedIn {
  readonly Email: string
  readonly MobileNumber: string
  readonly SecuPreference: string
  readonly PrimaryCard: string
  readonly Notification: string
  readonly PromoPreference: string
}

const toRow = ({ MobileNumber, SecuPreference, ...same }: SignedIn) => ({
  ...same,
  Id: userId(),
  MobileNo: MobileNumber,
  SecPreference: SecuPreference,
})

/** Some readers take the first row they find, so no other member's may be left beside this one's. */
export const dropOthers = (member: number): Sql[] => [
  sql`DELETE FROM ${LocalUserInfo} WHERE ${LocalUserInfo.Id} IS NOT ${member}`,
  sql`DELETE FROM ${LocalUserCards} WHERE ${LocalUserCards.UserId} IS NOT ${member}`,
  sql`DELETE FROM ${LocalLastLoggedInCards} WHERE ${LocalLastLoggedInCards.UserId} IS NOT ${member}`,
]

/** Run `clearMember` before it: the last member may have left more than the rows that go here. */
export async function StoreUserInfo(member: SignedIn): Promise<void> {
  await inOneStep(...dropOthers(userId()), LocalUserInfo.steps.CreateOrUpdateAll([toRow(member)]))
}

/** Keeps the member while the sign-in steps run. Nobody is signed in then, so there is one such row. */
export async function StoreTempoUserInfo(member: SignedIn): Promise<void> {
  await LocalUserInfoTempo.CreateOrUpdate(toRow(member))
}

/** What is not given, or empty, stays as it was. */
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
