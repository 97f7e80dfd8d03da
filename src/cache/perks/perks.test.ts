/*
 * Checks the perks cache on a new phone with a local server: expiry, redeemed marks, answers about
 * flash deals, branches, counts and lists. A typical test fills tables or sets a server answer,
 * calls the functions and compares the rows left or the values returned. `phone` is shared and
 * replaced before each test, so clock shifts, answers and the offline switch are set inside the
 * test that needs them. Dates are built from the current day, which keeps them on the intended
 * side of each limit whenever the tests run.
 */
import { type LocalServer, newPhone } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { NULL_DATE_TIME } from '@/model/fields'
import { addDays, dayOf, now } from '@/runtime/clock'
import { setUserId } from '@/runtime/member'
import {
  LocalLastLoggedInCards,
  LocalMallBranches,
  LocalPerks,
  LocalPerksImages,
  LocalPerksMerchantCodes,
  LocalPerksRedemptions,
  LocalPerksSaved,
  LocalPerksUserRedemptions,
} from '@/store/tables'
import { Func_GetServerMallBranches, Insert_LocalMallBranches } from './branches'
import { Func_DeleteExpiredPerks } from './catalogue'
import { Func_CheckingPerkSubStatus, Func_DeleteInactiveFlashDeals } from './flashDeals'
import { type PerkList, perkRows } from './lists'
import { Func_HasAlreadyRedeemed, Func_RefreshRedeemedPerks, Insert_LocalPerksUserRedeemption, perksMember } from './member'
import { Func_GetRedemptionCount } from './redemptionCounts'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

const today = dayOf()
const yesterday = dayOf(addDays(now(), -1))
/**
 * Sorted by id, so whole lists can be compared whatever the order of storage.
 */
const perkIds = async () => (await LocalPerks.rows({ order: 'PERKS_ID' })).map(({ PERKS_ID }) => PERKS_ID)

test('regular perks go with their last second, flash deals with their last day, targeted ones stay', async () => {
  const perks = [
    { PERKS_ID: 1, PERKS_TYPE: 1, DATE_END: `${yesterday} 23:59:59` },
    { PERKS_ID: 2, PERKS_TYPE: 1, DATE_END: `${dayOf(addDays(now(), 1))} 00:00:00` },
    { PERKS_ID: 3, PERKS_TYPE: 2, DATE_END: `${yesterday} 23:59:59` },
    { PERKS_ID: 4, PERKS_TYPE: 2, DATE_END: `${today} 00:00:00` },
    { PERKS_ID: 5, PERKS_TYPE: 0, DATE_END: `${yesterday} 23:59:59` },
  ]
  // Each perk has a picture of its own, numbered ten times its id. The last check can thus tell
  // that pictures 10 and 30 went with perks 1 and 3.
  await LocalPerks.CreateOrUpdateAll(perks.map(perk => ({ ...perk, PERKS_IMAGE_ID: perk.PERKS_ID * 10 })))
  await LocalPerksImages.CreateOrUpdateAll(perks.map(({ PERKS_ID }) => ({ PERKS_IMAGE_ID: PERKS_ID * 10 })))
  await Func_DeleteExpiredPerks(now())
  // Perk 3 ended in the same second as perk 1, but type 2 is left to the next call.
  expect(await perkIds()).toEqual([2, 3, 4, 5])
  await Func_DeleteInactiveFlashDeals()
  // Perk 4 ended at midnight today, which is past by the second but not by the day, so it stays.
  expect(await perkIds()).toEqual([2, 4, 5])
  expect((await LocalPerksImages.rows({ order: 'PERKS_IMAGE_ID' })).map(({ PERKS_IMAGE_ID }) => PERKS_IMAGE_ID)).toEqual([20, 40, 50])
})

test('the server says which day it is, and the phone where it cannot be asked', async () => {
  // Gives the rows that are left, redemptions first and perks second.
  const redeemed = async () => {
    await Func_RefreshRedeemedPerks()
    await Func_DeleteInactiveFlashDeals()
    return [await LocalPerksUserRedemptions.count(), await LocalPerks.count()]
  }
  await LocalPerks.Create({ PERKS_ID: 1, PERKS_TYPE: 2, DATE_END: `${today} 23:59:59` })
  await Insert_LocalPerksUserRedeemption(1, `${today} 00:00:00`)
  // One day is 86,400 seconds. Offline, the phone's own date still matches both rows and they
  // stay. Once the server can be asked, its day is the next one and both go.
  await phone.local('clock', { seconds: 86_400 })
  phone.offline = true
  expect(await redeemed()).toEqual([1, 1])
  phone.offline = false
  expect(await redeemed()).toEqual([0, 0])
})

test('without anybody signed in, the member before keeps redeemed perks apart from other members', async () => {
  expect(await perksMember()).toBe(0)
  await LocalLastLoggedInCards.CreateOrUpdateAll([{ Id: '1', UserId: 7 }])
  // No member is signed in here, so the redemption is filed under member 7, taken from the cards
  // of the last login. The next one is made as member 8.
  await Insert_LocalPerksUserRedeemption(1, now())
  setUserId(8)
  await Insert_LocalPerksUserRedeemption(2, now())
  // The outer list is by member, the inner one by perk: member 7 has redeemed perk 1 only, member
  // 8 perk 2 only.
  const redeemed = [7, 8].map(member => Promise.all([1, 2].map(perk => Func_HasAlreadyRedeemed(perk, member))))
  expect(await Promise.all(redeemed)).toEqual([
    [true, false],
    [false, true],
  ])
})

// A false `Status` blocks the deal with `SubStatus` 2 or 3, but not with 1. A true `Status` wins
// over `SubStatus` 2, and a failed call also leaves the deal open.
test.each([
  [
    { Status: false, SubStatus: 2 },
    { Message: 'Perks already sold!', Status: false, SubStatus: 2 },
  ],
  [
    { Status: false, SubStatus: 3 },
    { Message: 'This perk is already expired.', Status: false, SubStatus: 3 },
  ],
  [
    { Status: false, SubStatus: 1 },
    { Message: '', Status: true, SubStatus: 0 },
  ],
  [
    { Status: true, SubStatus: 2 },
    { Message: '', Status: true, SubStatus: 0 },
  ],
  [undefined, { Message: '', Status: true, SubStatus: 0 }],
])('a flash deal of which the server says %o', async (Response, expected) => {
  // The `undefined` case makes the server answer with an error instead of a response.
  await phone.local('answers', { operation: 'GetPerkSubStatus', ...(Response ? { outputs: { Response } } : { error: {} }) })
  expect(await Func_CheckingPerkSubStatus(1)).toEqual(expected)
})

test('mall branches come with their coordinates as numbers', async () => {
  await Insert_LocalMallBranches(await Func_GetServerMallBranches(NULL_DATE_TIME))
  const branch = await LocalMallBranches.first({ where: { BRANCH_CODE: 'TAL' } })
  // One digit of precision accepts a difference below 0.05. `closeTo` matches numbers only, so
  // coordinates left as text would fail.
  expect(branch).toMatchObject({ NAME: 'Orla Tala', LATITUDE: expect.closeTo(14.55, 1), LONGTITUDE: expect.closeTo(121.02, 1) })
})

test('what the server counts of flash deals', async () => {
  expect(await Func_GetRedemptionCount('')).toMatchObject({ HasError: false, Redemptions: [] })
  expect((await Func_GetRedemptionCount('-1')).ServerDate.slice(0, 10)).toBe(today)
  const FlashDealRedemption = [{ PERKS_ID: '12', QTY_LEFT: 3 }]
  // Both codes come with the same row. Code 102 lets it through, while 103 must drop it and set
  // `HasError`.
  for (const [ResponseCode, HasError] of [
    [102, false],
    [103, true],
  ]) {
    await phone.local('answers', { operation: 'GetFlashDealRdmpCount', outputs: { Response: { ResponseCode, FlashDealRedemption } } })
    const Redemptions = HasError ? [] : [{ PerksId: '12', RedemptionCount: 3 }]
    expect(await Func_GetRedemptionCount('12')).toMatchObject({ HasError, Redemptions })
  }
})

test('every list shows what it should, the most redeemed first', async () => {
  // Visible since yesterday and until the end of today. Each perk below changes just what its case
  // needs, so perks 7, 8 and 9 fail on one point each: ended, not yet showing, deleted.
  const window = { DATE_START_SHOWING: `${yesterday} 00:00:00`, DATE_END: `${today} 23:59:59`, PERKS_TYPE: 1, CATEGORY_ID: 1 }
  await LocalPerks.CreateOrUpdateAll([
    { ...window, PERKS_ID: 1, HEADLINE: 'Two for one in PARAÑAQUE', MERCHANT_ID: 'm' },
    { ...window, PERKS_ID: 2, MERCHANT_NAME: 'ONE Bakery', CATEGORY_ID: 3 },
    { ...window, PERKS_ID: 3, IS_POPULAR: true, IS_RECOMMENDED: true },
    { ...window, PERKS_ID: 4 },
    { ...window, PERKS_ID: 5, IS_PRESTIGE: true, MERCHANT_ID: 'm' },
    { ...window, PERKS_ID: 6, PERKS_TYPE: 2, DATE_END: `${yesterday} 00:00:01` },
    { ...window, PERKS_ID: 7, DATE_END: `${yesterday} 00:00:01` },
    { ...window, PERKS_ID: 8, DATE_START_SHOWING: `${dayOf(addDays(now(), 1))} 00:00:00` },
    { ...window, PERKS_ID: 9, IS_DELETED: true },
  ])
  // Perk 7 has the highest count, so it would lead the lists if its end were ignored. Perks 3, 4
  // and 5 have no row and must still be listed.
  await LocalPerksRedemptions.CreateOrUpdateAll([
    { PerkId: 1, RedemptionCount: 5, LastRedemptionDate: now() },
    { PerkId: 2, RedemptionCount: 12 },
    { PerkId: 6, RedemptionCount: 5 },
    { PerkId: 7, RedemptionCount: 99 },
  ])
  // The row names perk 1, but perk 5 has the same merchant and is expected at the branch too.
  await LocalPerksMerchantCodes.CreateOrUpdateAll([{ ID: '1', PERKS_ID: '1', MERCHANT_ID: 'm', BRANCH_CODE: 'TAL' }])
  // Saved in descending order and perk 1 twice, yet the saved list must be ascending and show it
  // once.
  for (const PERKS_ID of [7, 5, 4, 1, 1]) await LocalPerksSaved.Create({ PERKS_ID, USER_ID: 7 })
  await LocalPerksSaved.Create({ PERKS_ID: 2, USER_ID: 8 })
  await LocalPerksUserRedemptions.Create({ PERKS_ID: 1, USER_ID: 7, DATE_REDEEMED: now() })

  // Each entry holds the filter, the limit (0 for no limit) and the expected ids in order. Without
  // a filter, perk 2 leads with 12 redemptions, 1 and 6 follow with 5, and prestige perk 5 is left
  // out. Searches ignore case, even for Ñ, and `%` and `_` work as wildcards: `parañaq_e` finds
  // PARAÑAQUE. Saved perks include 7, which has ended, and 5, although the member is not premium.
  const lists: [Partial<PerkList>, number, number[]][] = [
    [{}, 0, [2, 1, 6, 3, 4]],
    [{}, 2, [2, 1]],
    [{}, 4, [2, 1, 6, 3]],
    [{ isPremium: true }, 0, [2, 1, 6, 3, 5, 4]],
    [{ category: '3' }, 0, [2]],
    [{ isRecommended: true }, 0, [3]],
    [{ branch: 'TAL', isPremium: true }, 0, [5, 1]],
    [{ search: 'one' }, 0, [2, 1]],
    [{ search: 'ONE%parañaq_e' }, 0, [1]],
    [{ isSaved: true }, 0, [1, 4, 5, 7]],
  ]
  for (const [list, limit, expected] of lists) {
    // The list's own fields come last, so `isPremium` can override the default.
    const rows = await perkRows({ member: 7, isPremium: false, ...list }, limit)
    // The filter stands on both sides, so that a failure shows which list it was.
    expect({ list, found: rows.map(({ LocalPerks }) => LocalPerks.PERKS_ID) }).toEqual({ list, found: expected })
    // Member 7 has redeemed perk 1 alone, so it is the one marked row, and lists without it must
    // have none.
    const marked = rows.filter(row => row.LocalPerksUserRedemptions.USER_ID === 7).map(({ LocalPerks }) => LocalPerks.PERKS_ID)
    expect(marked).toEqual(expected.filter(id => id === 1))
  }
})
