/*
 * Runs the perk sync against a phone and a server from the test harness and checks what the local
 * tables hold afterwards. Each test starts with a new phone, then changes the catalogue, moves the
 * clock, breaks a call or a table, and syncs again. The checks read the tables directly, and the
 * server's list of requests shows whether anything was fetched twice. The last group repeats this
 * for perks aimed at a member's cards, where a change of member during the run matters too.
 */
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { beforeEach, describe, expect, test } from 'vitest'
import { Delete_LocalPerksHasTargets } from '@/cache/perks/targeted'
import { Func_GetLastDateSync } from '@/core/lastSync'
import { NULL_DATE_TIME } from '@/model/fields'
import { setUserId } from '@/runtime/member'
import { debugQuery } from '@/store/database'
import { sql, transaction } from '@/store/sql'
import { LocalPerks, LocalPerksImages, LocalPerksMerchantCodes, LocalPerksRedemptions } from '@/store/tables'
import { Sync_LocalPerksRedemptions, Sync_Perks, Sync_TargettedPerks } from './perks'

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

const requests = () => phone.local<{ path: string; inputs: { PerkImageIds: string } }[]>('requests')

/**
 * Ids that were asked for twice appear twice, so the length of the list reveals a repeated fetch.
 * Requests that failed count as well.
 */
async function imagesAskedFor(): Promise<string[]> {
  return (await requests()).filter(({ path }) => path === 'ActionGET_PERKS_IMAGES').flatMap(({ inputs }) => inputs.PerkImageIds.split(','))
}

test('the first run brings every perk with its picture and codes, the next one nothing twice', async () => {
  await Sync_Perks()
  const perks = await LocalPerks.rows()
  expect(perks.length).toBeGreaterThan(30)
  for (const { PERKS_ID, PERKS_IMAGE_ID } of perks) {
    expect((await LocalPerksImages.Get(PERKS_IMAGE_ID))?.IMAGE_BINARY.length).toBeGreaterThan(100)
    expect(await LocalPerksMerchantCodes.count({ PERKS_ID: String(PERKS_ID) })).toBeGreaterThan(0)
  }
  // Nothing has changed and no picture is missing, so this run must add no id to the list.
  await Sync_Perks()
  expect(await imagesAskedFor()).toHaveLength(perks.length)
})

describe('a run that fails leaves what was there, and the next one brings what is missing', () => {
  // Each step breaks one part of a run: five fail a server call, four make every insert into one
  // table abort. The trigger stays until it is dropped, whereas a failed call is not reset
  // anywhere in the test.
  const steps: [string, () => Promise<unknown>][] = [
    ...['GetServerDateTime', 'GET_ALL_PERKS_INFO', 'GET_PERKS_IMAGES', 'GET_ALL_PERKS_DELETED', 'GET_PERKS_MERCHANT_CODES'].map(
      (operation): (typeof steps)[number] => [operation, () => phone.failCall(operation)],
    ),
    ...['LocalPerks', 'LocalPerksImages', 'LocalPerksMerchantCodes', 'LocalLastSyncDate'].map((table): (typeof steps)[number] => [
      `writing ${table}`,
      () =>
        debugQuery(
          `CREATE TEMP TRIGGER broken BEFORE INSERT ON "MAIN"."TAVO_I3S_${table.toUpperCase()}" BEGIN SELECT RAISE(ABORT, 'full'); END`,
        ),
    ]),
  ]

  test.each(steps)('%s', async (_, fail) => {
    await Sync_Perks()
    const [changed, withdrawn] = await LocalPerks.rows({ where: { PERKS_TYPE: 1 }, order: 'PERKS_ID', limit: 2 })
    const PERKS_ID = changed?.PERKS_ID as number
    // DATE_UPDATED is blanked because touching the perk on the server changes it, which would
    // spoil the final comparison with `fresh`.
    const state = async () => ({
      perk: { ...(await LocalPerks.Get(PERKS_ID)), DATE_UPDATED: '' },
      image: await LocalPerksImages.Get(changed?.PERKS_IMAGE_ID as number),
      codes: await LocalPerksMerchantCodes.rows({ where: { PERKS_ID: String(PERKS_ID) }, order: 'ID' }),
    })
    const fresh = await state()
    const perks = await LocalPerks.count()

    // The phone has an older state of a perk that the server has changed.
    await transaction(
      sql`UPDATE ${LocalPerks} SET "HEADLINE" = 'old'`,
      sql`UPDATE ${LocalPerksImages} SET "IMAGE_BINARY" = x'01'`,
      sql`UPDATE ${LocalPerksMerchantCodes} SET "MERCHANT_CODE" = 'old'`,
    )
    // The clock moves before and after the change, so that it falls clearly between the stored
    // sync time and the time of the next run.
    await phone.local('clock', { seconds: 60 })
    await phone.local('catalogue', { touch: [PERKS_ID], withdraw: [withdrawn?.PERKS_ID] })
    await phone.local('clock', { seconds: 60 })

    await fail()
    await Sync_Perks()
    // Old or new content is fine here, even the single byte x'01'. What must not happen is a gap,
    // such as codes deleted before their successors are stored.
    expect((await state()).codes).toHaveLength(fresh.codes.length)
    expect((await state()).image?.IMAGE_BINARY.length).toBeGreaterThan(0)
    // The steps that fail a call create no trigger, hence IF EXISTS.
    await debugQuery('DROP TRIGGER IF EXISTS broken')
    await Sync_Perks()

    // The values 'old' and x'01' can only disappear if the perk, its picture and its codes were
    // all fetched again, so the broken run must not have stored its sync time too early.
    expect(await state()).toEqual(fresh)
    expect(await LocalPerks.count()).toBe(perks - 1)
    expect(await LocalPerksImages.Get(withdrawn?.PERKS_IMAGE_ID as number)).toBeUndefined()
    expect(await LocalPerksMerchantCodes.count({ PERKS_ID: String(withdrawn?.PERKS_ID) })).toBe(0)
    // Pulled rows wait in temporary tables, and a run that breaks off must drop its own too.
    expect(await debugQuery("SELECT name FROM temp.sqlite_master WHERE type = 'table'")).toEqual([])
  })
})

test('a connection that breaks among the pictures costs none of those that had come', async () => {
  // With 100 pictures in a request, 250 perks need several requests, so one can fail while another
  // succeeds.
  await phone.local('catalogue', { perks: 250 })
  await phone.local('answers', { operation: 'GET_PERKS_IMAGES', delay: 1 })
  await phone.failCall('GET_PERKS_IMAGES')
  await Sync_Perks()
  expect(await LocalPerksImages.count()).toBe(100)
  await Sync_Perks()
  const perks = await LocalPerks.count()
  expect(await LocalPerksImages.count()).toBe(perks)
  // The first run asks for 200 pictures and stores 100. The second asks for the other `perks -
  // 100`, which makes `perks + 100` in all.
  expect(await imagesAskedFor()).toHaveLength(perks + 100)
})

test('the pictures come although the check for withdrawn perks fails', async () => {
  await phone.failCall('GET_ALL_PERKS_DELETED')
  await Sync_Perks()
  expect(await LocalPerksImages.count()).toBeGreaterThan(30)
  // The failed check also skips the codes, so `haveCodes` is not true and no sync time is stored.
  // The next run then asks for everything again.
  expect(await Func_GetLastDateSync('PERKS')).toBe(NULL_DATE_TIME)
})

test('a code that is no longer good leaves the phone', async () => {
  await Sync_Perks()
  const [perk] = await LocalPerks.rows({ where: { PERKS_TYPE: 1 }, limit: 1 })
  await LocalPerksMerchantCodes.Create({ ID: 'old', PERKS_ID: String(perk?.PERKS_ID), MERCHANT_CODE: '123456' })
  await phone.local('clock', { seconds: 60 })
  // Codes are fetched only for perks that the server sends as changed. Without this touch the old
  // code would stay.
  await phone.local('catalogue', { touch: [perk?.PERKS_ID] })
  await Sync_Perks()
  expect(await LocalPerksMerchantCodes.Get('old')).toBeUndefined()
  expect(await LocalPerksMerchantCodes.count({ PERKS_ID: String(perk?.PERKS_ID) })).toBeGreaterThan(0)
})

test('counts stay until the new ones are here', async () => {
  await Sync_LocalPerksRedemptions()
  const before = await LocalPerksRedemptions.rows()
  expect(before.length).toBeGreaterThan(10)
  // The server sends no count for this perk, so the row shows whether the table was replaced: it
  // survives the failed call and goes with the next good one.
  await LocalPerksRedemptions.CreateOrUpdate({ PerkId: 1, RedemptionCount: 3 })
  await phone.failCall('GET_PERKS_REDEEMED_COUNT')
  await expect(Sync_LocalPerksRedemptions()).rejects.toThrow('Closed.')
  expect(await LocalPerksRedemptions.count()).toBe(before.length + 1)
  await Sync_LocalPerksRedemptions()
  expect(await LocalPerksRedemptions.rows()).toEqual(before)
})

describe('perks meant for the cards of a member', () => {
  beforeEach(async () => {
    await signInAs('ben@example.com')
  })

  test('come with their codes and, once, their pictures, and leave with the member', async () => {
    await Sync_TargettedPerks()
    const perks = await LocalPerks.count({ IS_TARGETTED: true })
    expect(perks).toBeGreaterThan(0)
    const coded = await LocalPerksMerchantCodes.rows()
    expect(new Set(coded.map(({ PERKS_ID }) => PERKS_ID)).size).toBe(perks)
    expect(await LocalPerksImages.count()).toBe(perks)
    await Sync_TargettedPerks()
    // The server sends all targeted perks again, but pictures unchanged since the last sync time
    // are not requested.
    expect(await imagesAskedFor()).toHaveLength(perks)
    await transaction(...Delete_LocalPerksHasTargets())
    expect([await LocalPerks.count(), await LocalPerksImages.count()]).toEqual([0, 0])
  })

  test('get their pictures although the check for withdrawn perks fails', async () => {
    await phone.failCall('GET_ALL_PERKS_DELETED')
    // This check runs after the pictures and without `handled`, so its error reaches the caller
    // when the pictures are already stored.
    await expect(Sync_TargettedPerks()).rejects.toThrow('Closed.')
    expect(await LocalPerksImages.count()).toBeGreaterThan(0)
  })

  test('are not stored when the member has left meanwhile', async () => {
    const call = phone.hold('GET_ALL_PERKS_INFO_TARGETTED')
    const running = Sync_TargettedPerks()
    // The member must change only once the request is under way, after the run has taken its
    // `memberGuard`.
    await call.sent
    setUserId(0)
    call.release()
    await expect(running).rejects.toMatchObject({ name: 'MemberChanged' })
    expect(await LocalPerks.count()).toBe(0)
  })
})
