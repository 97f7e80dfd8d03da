/*
 * Exercises the helper actions of this folder, with a new phone and local server for each test.
 * Small actions share one table of calls and expected results, while stored coupons, offers and
 * pictures have tests of their own. The catalogue block first runs the older sync, then changes
 * something on the phone or the server and checks what an action restores, removes or leaves
 * alone. Tests steer the server through `server.local`, which sets its answers, its withdrawn
 * coupons or its clock.
 */
import { PASSWORD } from '@server/sample/accounts'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { Func_GetLastDateSync, Insert_LastSyncDate } from '@/core/lastSync'
import { memberRow } from '@/core/member'
import { CouponFilterTypesRec, CouponMainTypeRec, CouponRec, SetFiltersRec } from '@/model/content'
import { NULL_DATE_TIME } from '@/model/fields'
import { SecurityDetailsRec } from '@/model/memberService'
import {
  LocalCouponBanners,
  LocalCoupons,
  LocalImages,
  LocalOffers,
  LocalPerks,
  LocalPerksImages,
  LocalPerksMerchantCodes,
  LocalSetting,
} from '@/store/tables'
import * as sideModule from './Android_back_button'
import { CardDetialList } from './accountCardNumbers'
import * as coupons from './coupons'
import * as member from './member'
import * as pictures from './pictures'
import * as properties from './properties'
import * as sync from './sync'
import * as texts from './texts'

let server: LocalServer
beforeEach(async () => {
  server = await newPhone()
})

/**
 * The id 2 is there twice on purpose. Removing 2, 9 and 1 must leave 2 and 3: one argument takes
 * away one question at most, and 9, which matches nothing, changes nothing.
 */
const questions = ['1', '2', '2', '3'].map(QId => SecurityDetailsRec({ QId }))

/**
 * `validate` returns no verdict. It refuses a key by cancelling the event, so a fake event that
 * counts the cancellations is enough to test it.
 */
function isRefused(key: string): boolean {
  const preventDefault = vi.fn()
  texts.validate({ key, preventDefault })
  return preventDefault.mock.calls.length > 0
}

const isEmail = async (text: string) => (await texts.CheckEmail(text)).IsValidEmail

// Each action is wrapped in a function, because the table is built before any test runs. Called
// directly, the actions would work on a phone that `beforeEach` has not made yet. In the
// `Func_StringSplit` row, only the empty piece after the last separator is dropped: `;a;;b;` gives
// four pieces, two of them empty.
test.each<[what: string, action: () => unknown, result: unknown]>([
  [
    'CardNumberMask',
    () => ['123456789', '3782822463100055', '12-3456'].map(texts.CardNumberMask),
    ['1234 5678 9', '3782 8224 6310 0055', '12-3456'],
  ],
  ['only_char', () => ['', 'Ana', 'Ana M', 'A1'].map(texts.only_char), [true, true, false, false]],
  ['no_alpha_char', () => [texts.no_alpha_char('Ana-Maria'), texts.no_alpha_char('Ana-Maria', 'name on card')], [false, true]],
  ['validate', () => ['a', '7', ' ', 'Enter', '@', 'ñ'].map(isRefused), [false, false, false, false, true, true]],
  ['Func_StringSplit', () => [';a;;b;', 'a;b', ''].map(text => texts.Func_StringSplit(text, ';')), [['', 'a', '', 'b'], ['a', 'b'], []]],
  ['RemoveQuestionFromList', () => texts.RemoveQuestionFromList('2', '9', '1', questions).map(({ QId }) => QId), ['2', '3']],
  [
    'CheckEmail',
    () => Promise.all(['Ana.R@example.com', '"a b"@example.com', 'a..b@example.com', 'ana@example'].map(isEmail)),
    [true, true, false, false],
  ],
  [
    'the redirect flag',
    async () => [
      await member.GetRedirect(),
      await member
        .SetRedirect(false)
        .then(() => member.SetRedirect(true))
        .then(member.GetRedirect),
    ],
    [false, true],
  ],
  ['the syncing flag of a guest', () => member.Func_SetIsSyncing(true).then(member.Func_GetIsSyncing), false],
  [
    'the syncing flag of a member',
    () =>
      signInAs('ana@example.com')
        .then(() => member.Func_SetIsSyncing(true))
        .then(member.Func_GetIsSyncing),
    true,
  ],
  [
    'GetLocalCacheSettings',
    () => LocalSetting.CreateOrUpdateAll([{ OneSignalAppId: 'b' }, { OneSignalAppId: 'a' }]).then(member.GetLocalCacheSettings),
    [expect.objectContaining({ OneSignalAppId: 'a' })],
  ],
  [
    'DoLoginClientAction',
    () => member.DoLoginClientAction(PASSWORD, 'ana@example.com').then(memberRow),
    expect.objectContaining({ Email: 'ana@example.com' }),
  ],
  [
    'Func_GetLastDateSyncBK',
    () => Insert_LastSyncDate('', '2026-01-02 03:04:05').then(() => Promise.all(['', 'PERKS'].map(sync.Func_GetLastDateSyncBK))),
    ['2026-01-02 03:04:05', NULL_DATE_TIME],
  ],
  [
    "the side module's sync",
    () => sideModule.OfflineDataSync('PERKS').then(() => server.local('requests')),
    [{ path: 'Android_back_button/ActionServerDataSync', inputs: { SyncUnit: 'PERKS' } }],
  ],
])('%s', async (_, action, result) => {
  // Awaiting also works for the actions that return a plain value, so one test body serves both
  // kinds.
  expect(await action()).toEqual(result)
})

test('pictures are missing while their table has fewer rows than the catalogue', async () => {
  const missing = async () => [await pictures.Func_GetCouponImagesIsSync(), await pictures.Func_GetPerkImagesIsSync()]
  expect(await missing()).toMatchObject([{ IsImageSync: false }, false])
  await LocalCoupons.CreateOrUpdateAll([{ COUPON_ID: 1 }])
  await LocalCouponBanners.CreateOrUpdateAll([{ COUPON_ID: 1 }])
  await LocalPerks.CreateOrUpdateAll([{ PERKS_ID: 1 }])
  // True means that pictures are still missing. With one coupon and one banner, the banners are
  // complete (1 is not fewer than 1), but the main and store pictures are not (0 is fewer than 1).
  // One incomplete table is enough to make `IsImageSync` true.
  expect(await missing()).toEqual([{ IsImageSync: true, IsBannerImageSync: false, IsMainImageSync: true, IsStoreImageSync: true }, true])
})

describe('coupons and offers per member and class', () => {
  // The picture's only byte is the coupon's id, so a picture joined to the wrong coupon makes the
  // comparison fail.
  const coupon = (COUPON_ID: number) => CouponRec({ COUPON_ID, TITLE: 'Tea', IMAGE_BINARY: Uint8Array.of(COUPON_ID) })

  test.each([
    ['coupons', coupons.Func_InsertLocalCoupon, coupons.Func_GetLocalCoupons, coupons.Func_DeleteAllLocalCoupons],
    ['offers', coupons.Func_InsertLocalOffers, coupons.Func_GetLocalOffers, coupons.Func_DeleteAllLocalOffers],
  ])('%s come back with their pictures, and class 3 is never cleared', async (_, insert, read, clear) => {
    // Two rows share the class and differ in the user, and two share the user and differ in the
    // class. A read that ignored either condition would return one coupon too many.
    await Promise.all([insert(coupon(1), 7, 1), insert(coupon(2), 0, 1), insert(coupon(3), 7, 3)])
    expect([await read(7, 1), await read(0, 1)]).toEqual([[coupon(1)], [coupon(2)]])
    await clear()
    expect([await read(7, 1), await read(7, 3)]).toEqual([[], [coupon(3)]])
  })

  test('an offer without pictures keeps its id, and one class can be deleted', async () => {
    await LocalOffers.CreateOrUpdateAll([
      { COUPON_ID: 5, CLASS: 1 },
      { COUPON_ID: 6, CLASS: 2 },
    ])
    await coupons.Func_DeleteLocalOffers(2)
    // Offer 5 has no row in the picture tables, and its id must still come out as 5, not as the 0
    // of a missing picture. The count of 1 shows that only class 2 was deleted.
    expect([await coupons.Func_GetLocalOffers(0, 1), await LocalOffers.count()]).toEqual([[CouponRec({ COUPON_ID: 5 })], 1])
  })

  test('a claim is found by the exact text of its id, and no mark is removed', async () => {
    await server.local('answers', {
      operation: 'Func_GetClaimedCoupons',
      outputs: { ClaimedCoupons: [{ COUPON_ID: '1' }, { COUPON_ID: '02' }] },
    })
    // Coupon 1 is in the answer. Coupon 2 is not marked, because its id as text is `2` and the
    // server sent `02`. Coupon 3 is not in the answer but was claimed before, so it keeps its
    // mark.
    const marked = await coupons.Func_HandleCouponClaimed([coupon(1), coupon(2), { ...coupon(3), CLAIMED: true }])
    expect(marked.map(({ CLAIMED }) => CLAIMED)).toEqual([true, false, true])
  })
})

describe('with the catalogue on the phone', () => {
  // Runs after the outer `beforeEach`, so the sync always fills the phone that was just made.
  beforeEach(() => sync.OfflineDataSyncBK(''))

  const idOf = async (COUPON_MAINTYPE: string) => (await LocalCoupons.first({ where: { COUPON_MAINTYPE } }))?.COUPON_ID ?? 0

  test('the older sync has filled every table', async () => {
    const reads = [
      properties.Func_GetLocalCouponsProperties,
      properties.Func_GetLocalCouponCategoriesProperties,
      properties.Func_GetLocalMallBranchesProperties,
      properties.Func_GetLocalPerksMerchantCodeProperties,
    ]
    // The function's name is passed as the message, so a failure tells which of the reads came
    // back empty.
    for (const read of reads) expect((await read()).IsEmpty, read.name).toBe(false)
    expect(await LocalImages.count()).toBeGreaterThan(0)
  })

  test('coupons are read by type, and categories by description', async () => {
    const types = (await properties.Func_GetLocalCouponsProperties()).List.map(row => row.COUPON_TYPE)
    const descriptions = (await properties.Func_GetLocalCouponCategoriesProperties()).List.map(row => row.DESCRIPTION)
    // `toSorted` returns a copy. With `sort`, each list would be ordered in place and then
    // compared with itself, and the test could not fail.
    expect([types, descriptions]).toEqual([types.toSorted(), descriptions.toSorted()])
  })

  test('ClearLocalStorage removes the entry pictures and leaves the catalogue', async () => {
    await member.ClearLocalStorage()
    expect([await LocalImages.count(), (await LocalPerksImages.count()) > 0, (await LocalCoupons.count()) > 0]).toEqual([0, true, true])
  })

  test('an offer is inside, unless the server says outside', async () => {
    // The id -1 stands for an offer that the server does not know.
    const ids = [await idOf('OFFERS_INSIDE'), await idOf('OFFERS_OUTSIDE'), -1]
    expect(await Promise.all(ids.map(coupons.Func_GetOfferStoreCategory))).toEqual(['inside', 'outside', 'inside'])
  })

  test('the older near-me list looks only at the first ids', async () => {
    const near = [{ COUPON_ID: await idOf('OFFERS_INSIDE') }, { COUPON_ID: await idOf('SHOWAPP') }]
    const list = (most: number) =>
      coupons.Func_HandleFetching_NearMe(near, SetFiltersRec(), false, CouponMainTypeRec({ IsShowApp: true }), CouponFilterTypesRec(), most)
    // Only the second id is a show-app coupon. A limit of -1 looks at no ids, a limit of 1 sees
    // just the inside offer, which the type filter drops, and a limit of 2 reaches the match.
    expect((await Promise.all([-1, 1, 2].map(list))).map(found => found.length)).toEqual([0, 0, 1])
  })

  test('of the withdrawn coupons, only those asked about are removed', async () => {
    const [asked, other] = [await idOf('OFFERS_INSIDE'), await idOf('SHOWAPP')]
    // The server withdraws both coupons, but only one id is passed to the sync. The other must
    // stay, although the server no longer has it.
    await server.local('catalogue', { withdraw: [asked, other] })
    await sync.Sync_DeleteTaggedCouponsBK(String(asked))
    expect([await LocalCoupons.count({ COUPON_ID: asked }), await LocalCoupons.count({ COUPON_ID: other })]).toEqual([0, 1])
  })

  test('a perk that is marked as deleted goes with its picture and codes', async () => {
    // If the catalogue had no perks, `expect.unreachable` would stop the test here instead of
    // letting it go on with an undefined perk.
    const perk = (await properties.Func_GetLocalPerksProperties()).Perks[0] ?? expect.unreachable()
    await LocalPerks.Update({ ...perk, IS_DELETED: true })
    expect(await properties.Func_GetDeletedPerksProperties()).toMatchObject({ DeletedPerksLength: 1, Perks: [] })
    await sync.Sync_DeleteTaggedPerksBK()
    const { PERKS_ID, PERKS_IMAGE_ID } = perk
    // The merchant codes hold the perk's id as text, unlike the perks themselves, so it is
    // converted for this count.
    const left = [
      LocalPerks.count({ PERKS_ID }),
      LocalPerksImages.count({ PERKS_IMAGE_ID }),
      LocalPerksMerchantCodes.count({ PERKS_ID: String(PERKS_ID) }),
    ]
    expect(await Promise.all(left)).toEqual([0, 0, 0])
  })

  test.each([
    ['Sync_PerksBK', sync.Sync_PerksBK],
    ['Sync_LocalPerksMerchantCodeBK', sync.Sync_LocalPerksMerchantCodeBK],
  ])('%s brings lost merchant codes back', async (_, action) => {
    const codes = await LocalPerksMerchantCodes.count()
    // The table is emptied first, so reaching the old count again proves that the action fetched
    // the codes and did not merely keep them.
    await LocalPerksMerchantCodes.DeleteAll()
    await action()
    expect(await LocalPerksMerchantCodes.count()).toBe(codes)
  })

  test('a failed fetch of codes keeps the old codes, and the sync time', async () => {
    await LocalPerks.Create({ PERKS_ID: 99_999, PERKS_IMAGE_ID: 99_999 })
    const before = [await LocalPerksMerchantCodes.count(), await Func_GetLastDateSync('PERKS')]
    // The server's clock moves on by a minute. Without that, a sync time that was wrongly renewed
    // could equal the old one and go unnoticed.
    await server.local('clock', { seconds: 60 })
    // The error is set for two answers, since two syncs follow. Neither may throw, or the test
    // would end before its comparison.
    await server.local('answers', { operation: 'GET_PERKS_MERCHANT_CODES', error: {}, times: 2 })
    await sync.Sync_LocalPerksMerchantCodeBK()
    await sync.Sync_PerksBK()
    expect([await LocalPerksMerchantCodes.count(), await Func_GetLastDateSync('PERKS')]).toEqual(before)
  })
})

// The order counts here: the numbers must come in the order of the server's records, whichever
// decryption ends first.
test.each([
  ['ana@example.com', ['5888010020261017']],
  ['ben@example.com', ['5888010020262015', '5888000120262021', '5888010020262039', '5888010020262047', '']],
])('the card numbers of %s are decrypted, and end with the single record', async (email, numbers) => {
  await signInAs(email)
  expect((await CardDetialList()).map(({ CardNumber }) => CardNumber)).toEqual(numbers)
})
