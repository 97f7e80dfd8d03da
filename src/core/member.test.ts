/*
 * Checks how a sign-in replaces the member before, and how the sign-in stages edit the one waiting
 * row. The steps from `StoreUserInfo` run in one `transaction`, and `memberRow` then reads by the
 * id that `setUserId` has set, so each test looks at the tables themselves as well.
 */
import { newPhone } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { setUserId } from '@/runtime/member'
import { transaction } from '@/store/sql'
import { LocalLastLoggedInCards, LocalUserCards, LocalUserInfo, LocalUserInfoTempo } from '@/store/tables'
import { memberRow, StoreTempoUserInfo, StoreUserInfo, UpdateTempoUserInfo } from './member'

beforeEach(newPhone)

const ana = {
  Email: 'ana@example.com',
  MobileNumber: '0917',
  SecuPreference: '1',
  PrimaryCard: '5888',
  Notification: '01',
  PromoPreference: '5;',
}
const row = { Email: ana.Email, MobileNo: '0917', SecPreference: '1', PrimaryCard: '5888', Notification: '01', PromoPreference: '5;' }

test('whoever signs in finds no row of the member before', async () => {
  setUserId(7)
  await transaction(...StoreUserInfo(7, { ...ana, Email: 'ben@example.com' }))
  await LocalUserCards.Create({ Id: 'b', UserId: 7 })
  // Row 'a' already belongs to member 8, so it must outlive the sign-in that removes 'b'.
  await LocalLastLoggedInCards.CreateOrUpdateAll([
    { Id: 'b', UserId: 7 },
    { Id: 'a', UserId: 8 },
  ])
  // Member 7's row is still stored here, but `memberRow` filters by the new id.
  setUserId(8)
  expect(await memberRow()).toBeUndefined()
  await transaction(...StoreUserInfo(8, ana))
  expect(await memberRow()).toEqual({ Id: 8, ...row, IsSyncing: false })
  expect(await LocalUserInfo.count()).toBe(1)
  expect(await LocalUserCards.count()).toBe(0)
  expect((await LocalLastLoggedInCards.rows()).map(({ Id }) => Id)).toEqual(['a'])
})

test('the sign-in steps change the one waiting member, and only by what they give', async () => {
  await StoreTempoUserInfo({ ...ana, Email: 'ben@example.com' })
  await StoreTempoUserInfo(ana)
  await UpdateTempoUserInfo({ Email: ana.Email, Mobilenumber: '0918' })
  await UpdateTempoUserInfo({ Email: ana.Email, PromoPref: '9;' })
  // Both members were stored under id 0, so Ana has replaced Ben and this update finds no row to
  // change.
  await UpdateTempoUserInfo({ Email: 'ben@example.com', Mobilenumber: '0919' })
  expect(await LocalUserInfoTempo.rows()).toEqual([{ Id: 0, ...row, MobileNo: '0918', PromoPreference: '9;' }])
})
