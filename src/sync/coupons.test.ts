/*
 * Runs the coupon syncs against a local server and checks both what ends up in the tables and what
 * the server was asked for. Each test starts with a new phone, whose server can shift its clock,
 * change its catalogue, give prepared answers, or fail or hold a call. Failures are placed at
 * different points of a run, and a following run has to complete what is missing. The picture
 * checks rest on one rule: a coupon has one row in each of three picture tables.
 */
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, describe, expect, test } from 'vitest'
import { Func_DeleteExpiredCoupons } from '@/cache/coupons/catalogue'
import { Func_Delete_LocalHasTargets } from '@/cache/coupons/targeted'
import { accountDetails, storeCards } from '@/core/cards'
import { Func_GetLastDateSync } from '@/core/lastSync'
import { NULL_DATE_TIME } from '@/model/fields'
import { SyncFunctions } from '@/model/state'
import { now } from '@/runtime/clock'
import { callServer } from '@/runtime/server'
import { LogoutCurrentUser } from '@/session/signOut'
import { debugQuery } from '@/store/database'
import { transaction } from '@/store/sql'
import {
  LocalCouponBanners,
  LocalCouponBookmark,
  LocalCouponCategories,
  LocalCouponImages,
  LocalCouponStoreImages,
  LocalCoupons,
  LocalLastSyncDate,
} from '@/store/tables'
import { Sync_Categories, Sync_Coupons, Sync_TargettedCoupons } from './coupons'

const { SyncCoupons, SyncLocTargCoupons } = SyncFunctions

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

interface Request {
  path: string
  inputs: { InputParam: { CouponIds: string; LastSyncDate: string } }
}

/** What the server was asked with one operation. */
async function asked(operation: string): Promise<Request['inputs']['InputParam'][]> {
  // The requests are expected in the order in which they were sent; the tests rely on this when
  // they take the last one or skip the earlier ones.
  const requests = await phone.local<Request[]>('requests')
  return requests.filter(({ path }) => path === `Action${operation}`).map(({ inputs }) => inputs.InputParam)
}

const imageTables = [LocalCouponImages, LocalCouponBanners, LocalCouponStoreImages]
/**
 * Adds up all three tables, so a complete catalogue of 50 coupons gives 150.
 */
const countImages = async () => (await Promise.all(imageTables.map(table => table.count()))).reduce((sum, count) => sum + count, 0)
/**
 * Sorted by id, so that taking the first ones apart and comparing whole lists give stable results.
 */
const couponIds = async () => (await LocalCoupons.rows({ order: 'COUPON_ID' })).map(({ COUPON_ID }) => COUPON_ID)

describe('the catalogue', () => {
  test('comes whole at first; then only changes travel, and what is withdrawn goes', async () => {
    // The phone's clock is ahead.
    await phone.local('clock', { seconds: -86_400 })
    await Sync_Coupons()
    // Three coupons get a part each: one will change, one will be withdrawn from the catalogue,
    // and one will be reported by the separate call for deleted coupons.
    const [changed, gone, alsoGone, ...others] = (await couponIds()) as [number, number, number]
    expect(others.length).toBeGreaterThan(50)
    expect(await countImages()).toBe(3 * (others.length + 3))
    const noted = await Func_GetLastDateSync(SyncCoupons)

    await LocalCouponBookmark.Create({ CouponId: gone })
    await phone.local('clock', { seconds: 60 })
    await phone.local('catalogue', { touch: [changed], withdraw: [gone] })
    await phone.local('answers', { operation: 'GET_ALL_DELETED_COUPONS', outputs: { DeletedCoupons: [{ COUPON_ID: alsoGone }] } })
    await Sync_Coupons()
    // The first run asks from the null date, which means everything; the second asks from the date
    // noted after the first.
    expect((await asked('GET_ALL_COUPON_INFO')).map(({ LastSyncDate }) => LastSyncDate)).toEqual([NULL_DATE_TIME, noted])
    // Only the changed coupon's id is sent, so pictures of unchanged coupons do not travel again.
    expect((await asked('GET_COUPON_MAIN_IMG')).at(-1)?.CouponIds).toBe(String(changed))
    expect(await couponIds()).toEqual([changed, ...others])
    expect(await countImages()).toBe(3 * (others.length + 1))
    // The bookmark outlives its coupon: `gone` has been removed from the catalogue, but the
    // member's mark stays.
    expect(await LocalCouponBookmark.count()).toBe(1)
  })

  // The trigger makes every insert into the table fail while reads and deletes still work. It
  // stays until it is dropped, so a test has to drop it before the run that should succeed.
  const broken = (table: { table: string }) =>
    debugQuery(`CREATE TRIGGER broken BEFORE INSERT ON "${table.table}" BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END`)

  test.each<[string, () => Promise<unknown>]>([
    ['the time', () => phone.failCall('GetServerDateTime')],
    ['the coupons', () => phone.failCall('GET_ALL_COUPON_INFO')],
    ['a kind of picture', () => phone.failCall('GET_COUPON_BANNER_IMG')],
    [
      'a kind of picture, with an error code',
      () => phone.local('answers', { operation: 'GET_COUPON_MAIN_IMG', outputs: { Response: { ResponseCode: 500 } } }),
    ],
    ['what is withdrawn', () => phone.failCall('GET_ALL_DELETED_COUPONS')],
    ['storing coupons', () => broken(LocalCoupons)],
    ['storing pictures', () => broken(LocalCouponImages)],
  ])('loses nothing when a run fails at %s, and the next run brings the rest', async (_, breakIt) => {
    await Sync_Coupons()
    const [changed, gone, ...others] = (await couponIds()) as [number, number]
    const before = await LocalCoupons.Get(changed)
    // Pretend that the phone's pictures are outdated.
    await debugQuery(`UPDATE "${LocalCouponImages.table}" SET "IMAGE_BINARY" = x'00'`)
    await debugQuery(`UPDATE "${LocalCouponBanners.table}" SET "BANNER_BINARY" = x'00'`)
    await phone.local('clock', { seconds: 60 })
    await phone.local('catalogue', { touch: [changed], withdraw: [gone] })
    // The clock moves before and after the change, so the change lies clearly between the first
    // sync and the failing one.
    await phone.local('clock', { seconds: 60 })
    await breakIt()
    // The failing run is expected to resolve, not to reject; the failure shows only in what is
    // stored.
    await Sync_Coupons()
    // Depending on where the run broke off, the withdrawn coupon may or may not be gone yet, so
    // only the coupons that must survive are required here. The exact list is checked after the
    // next run.
    expect(await couponIds()).toEqual(expect.arrayContaining([changed, ...others]))
    expect(await countImages()).toBeGreaterThanOrEqual(3 * (others.length + 1))

    await debugQuery('DROP TRIGGER IF EXISTS broken')
    await Sync_Coupons()
    expect(await couponIds()).toEqual([changed, ...others])
    expect((await LocalCoupons.Get(changed))?.DATE_UPDATED).not.toBe(before?.DATE_UPDATED)
    expect((await LocalCouponImages.Get(changed))?.IMAGE_BINARY.length).toBeGreaterThan(1)
    expect((await LocalCouponBanners.Get(changed))?.BANNER_BINARY.length).toBeGreaterThan(1)
  })

  test('keeps the pictures that a bad connection brought, and asks for the others alone', async () => {
    await phone.local('catalogue', { coupons: 200 })
    // Together with the failure set up next, this lets the first request for main pictures succeed
    // and the second fail, so exactly one batch of 50 is kept.
    await phone.local('answers', { operation: 'GET_COUPON_MAIN_IMG' })
    await phone.failCall('GET_COUPON_MAIN_IMG')
    await Sync_Coupons()
    const kept = (await LocalCouponImages.rows()).map(({ COUPON_ID }) => COUPON_ID)
    expect(kept.length).toBe(50)
    // Counts the requests so far, so that `later` holds only the ids asked for by the second run.
    const before = (await asked('GET_COUPON_MAIN_IMG')).length
    await Sync_Coupons()
    const later = (await asked('GET_COUPON_MAIN_IMG')).slice(before).flatMap(({ CouponIds }) => CouponIds.split(',').map(Number))
    expect([...kept, ...later].sort()).toEqual(await couponIds())
    expect(await countImages()).toBe(3 * (await LocalCoupons.count()))
    await Sync_Coupons()
    // Banners were never disturbed, so three runs together ask for each batch once: 200 coupons
    // would take 4 requests.
    expect((await asked('GET_COUPON_BANNER_IMG')).length).toBe(Math.ceil((await LocalCoupons.count()) / 50))
  })
})

test('a reply without any picture does not leave coupons without theirs', async () => {
  await phone.local('answers', { operation: 'GET_COUPON_MAIN_IMG', outputs: { Response: { ResponseCode: 500 } } })
  await Sync_Coupons()
  // The failed reply costs at least part of a batch, but the run still ends normally and the next
  // one fills the gap. The raw query then makes sure that each picture row really has bytes, not
  // just that it exists.
  expect(await LocalCouponImages.count()).toBeLessThan(50)
  await Sync_Coupons()
  expect(await debugQuery('SELECT COUNT(*) FROM LocalCouponImages WHERE LENGTH(IMAGE_BINARY) > 0')).toEqual([[await LocalCoupons.count()]])
})

test('what is shown no longer goes with its pictures', async () => {
  await Sync_Coupons()
  const [over, ...others] = await couponIds()
  // Moves the end date of the first coupon into the past directly in the table, as the server is
  // not involved in this clean-up.
  await debugQuery(`UPDATE "${LocalCoupons.table}" SET "DATE_END_SHOWING" = '2020-01-01 00:00:00' WHERE "COUPON_ID" = ${over}`)
  await Func_DeleteExpiredCoupons(now())
  expect(await couponIds()).toEqual(others)
  expect(await countImages()).toBe(3 * others.length)
})

test('categories come once', async () => {
  await phone.failCall('GET_ALL_CATEGORIES')
  // The first run fails, the second succeeds and the third finds the categories present, which
  // makes two requests in all.
  for (let run = 0; run < 3; run++) await Sync_Categories()
  expect((await asked('GET_ALL_CATEGORIES')).length).toBe(2)
  expect((await LocalCouponCategories.rows()).map(({ DESCRIPTION }) => DESCRIPTION)).not.toContain('')
  expect(await LocalCouponCategories.count()).toBeGreaterThan(3)
})

describe('targeted coupons', () => {
  beforeEach(async () => {
    await signInAs('ana@example.com')
  })

  test('come beside the others with their pictures, and leave with the member', async () => {
    await Sync_Coupons()
    const general = await couponIds()
    await Sync_TargettedCoupons()
    expect(await LocalCoupons.count({ HAS_TARGETTED: true })).toBeGreaterThan(0)
    expect(await countImages()).toBe(3 * (await LocalCoupons.count()))
    expect(await Func_GetLastDateSync(SyncLocTargCoupons)).not.toBe(NULL_DATE_TIME)
    // Removes only the targeted coupons and their pictures; the general catalogue has to be the
    // same as before they came.
    await transaction(...Func_Delete_LocalHasTargets())
    expect(await couponIds()).toEqual(general)
    expect(await countImages()).toBe(3 * general.length)
  })

  test('come also from before, for a card that is added later', async () => {
    await signInAs('ben@example.com', { cards: false })
    const cards = await accountDetails(callServer, 'ben@example.com')
    const found = []
    // First only one card is known, then all of them. The second run must also bring older coupons
    // of the added cards, although a sync has already been noted.
    for (const known of [cards.slice(0, 1), cards]) {
      await storeCards(known, 'ben@example.com')
      await Sync_TargettedCoupons()
      found.push(await LocalCoupons.count({ HAS_TARGETTED: true }))
    }
    // Without noted dates the sync starts from the beginning. Getting the same count as before
    // shows that the step-by-step runs missed nothing.
    await transaction(LocalLastSyncDate.steps.DeleteAll())
    await Sync_TargettedCoupons()
    expect(found[0]).toBeLessThan(found[1] as number)
    expect(await LocalCoupons.count({ HAS_TARGETTED: true })).toBe(found[1])
  })

  test.each(['GET_TARGETTED_COUPON_INFO', 'GET_COUPON_STORE_IMG'])('stay away when the member leaves during %s', async operation => {
    const call = phone.hold(operation)
    const run = Sync_TargettedCoupons()
    // Waits until the request is under way, so the member leaves between question and answer. The
    // reply that arrives afterwards must not be stored for whoever uses the phone next.
    await call.sent
    await LogoutCurrentUser()
    call.release()
    await expect(run).rejects.toMatchObject({ name: 'MemberChanged' })
    expect(await LocalCoupons.count()).toBe(0)
    expect(await countImages()).toBe(0)
  })
})
