/*
 * Runs the catalogue through the same answers that phones ask for, and checks what comes back.
 * `ask` finds the handler of an operation, calls it with the current world and a session, and
 * passes the result through the operation's own `outputs`. The tests then change the world through
 * the change route, uploaded redemptions, direct calls on the catalogue or a clock moved ahead,
 * and ask again to see the effect. Every test starts from a new world and a new guest session, so
 * uses and withdrawals from one test never reach the next.
 */
import { answers } from '@server/answers/catalogue'
import type { Session } from '@server/session'
import { newSession } from '@server/session'
import { World } from '@server/world'
import { beforeEach, expect, test } from 'vitest'
import { NULL_DATE_TIME } from '@/model/fields'
import type { AnyOperation, Inputs, Outputs } from '@/model/operation'
import * as content from '@/model/operations/catalogue'
import { STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec } from '@/model/ZaREDA_VOZ_UZA'
import { catalogueRoutes } from './routes'

/**
 * Both are replaced before each test. Helpers must read them when they are called, not keep a copy
 * from when the module loads.
 */
let world: World
let guest: Session
beforeEach(() => {
  world = new World()
  guest = newSession()
})

/**
 * Answers are matched by the identity of the operation object, not by name. The default session is
 * looked up at each call, so it is the guest of the running test.
 */
function ask<O extends AnyOperation>(operation: O, inputs: Inputs<O>, session = guest): Outputs<O> {
  const handle = answers.find(answer => answer.operation === operation)?.handle
  return operation.outputs(handle?.(inputs as never, { world, session, place: '', maxRecords: 0, request: '' }) as object) as Outputs<O>
}

/**
 * Gives back a promise, so a test must await it before it pulls again. The route gets a function
 * rather than the world itself.
 */
const change = (body: object) => catalogueRoutes(() => world).request('/', { method: 'POST', body: JSON.stringify(body) })

const pullCoupons = (LastSyncDate: string) =>
  ask(content.GET_ALL_COUPON_INFO, {
    InputParam: { IValidationMessage: '', IValidationSuccess: false, LastSyncDate, MaxCoupons: 0 },
  }).Response.ResponseData.map(({ COUPON_ID, IS_DELETED }) => ({ id: COUPON_ID, IS_DELETED }))
const pullPerks = (LastSyncDate: string) =>
  ask(content.GET_ALL_PERKS_INFO, { LastSyncDate }).Perks.map(({ PERKS_ID, IS_DELETED }) => ({ id: PERKS_ID, IS_DELETED }))
const goneCoupons = (CouponIds: string) => ask(content.GET_ALL_DELETED_COUPONS, { CouponIds }).DeletedCoupons.map(row => row.COUPON_ID)
const gonePerks = (PerksIDs: string) => ask(content.GET_ALL_PERKS_DELETED, { PerksIDs }).DeletedPerks.map(row => row.PERKS_ID)

// Coupons and perks go through the same steps, each with its own pull and deletion query. The
// number is the smallest catalogue that passes.
test.each([
  ['coupons', pullCoupons, goneCoupons, 60],
  ['perks', pullPerks, gonePerks, 40],
] as const)('of %s, a phone gets all at first and then the changes alone', async (_, pull, gone, least) => {
  const all = pull(NULL_DATE_TIME).map(({ id }) => id)
  expect(all.length).toBeGreaterThanOrEqual(least)
  // The catalogue dates itself one second back, so a sync in the very second of its making already
  // finds nothing new.
  const synced = world.now()
  expect(pull(synced)).toEqual([])

  // The defaults only satisfy the type checker, since the length check above has shown that there
  // are enough ids.
  const [withdrawn = 0, changed = 0] = all
  await change({ withdraw: [withdrawn], touch: [changed] })
  // A phone that has synced must be told of a withdrawal, so the withdrawn item comes back marked
  // as deleted instead of just missing. The touched one comes back as an ordinary change.
  expect(pull(synced)).toEqual([
    { id: withdrawn, IS_DELETED: true },
    { id: changed, IS_DELETED: false },
  ])
  expect(gone(all.join(','))).toEqual([withdrawn])
  expect(gone(String(changed))).toEqual([])
  // A phone that starts from nothing never had the withdrawn item and does not hear of it. It was
  // the first of the list, so the rest is `all.slice(1)`.
  expect(pull(NULL_DATE_TIME).map(({ id }) => id)).toEqual(all.slice(1))

  await change({ touch: [withdrawn] })
  expect(gone('')).toEqual([])
})

test('what is aimed at a card goes to its holder alone, and is no part of the general catalogue', () => {
  // Asks for coupons and perks with the same card numbers and joins their ids in one list. `every`
  // also holds for an empty list, so the cases below that expect nothing still get past the check
  // inside.
  const targeted = (numbers: string, session: Session) => {
    const { ResponseData } = ask(
      content.GET_TARGETTED_COUPON_INFO,
      { InputParam: { Cardnumbers: numbers, LastSyncDate: NULL_DATE_TIME, MaxRecords: 0 } },
      session,
    ).Response
    const { TargettedPerks } = ask(content.GET_ALL_PERKS_INFO_TARGETTED, { CardNumbers: numbers }, session)
    expect(ResponseData.every(row => row.HAS_TARGETTED) && TargettedPerks.every(row => row.IS_TARGETTED)).toBe(true)
    return [...ResponseData.map(row => row.COUPON_ID), ...TargettedPerks.map(row => row.PERKS_ID)]
  }
  const { cards } = world.members
  // Two cards of one member: type 1 is the regular card, type 2 the premium one.
  const [regular, premium] = ['1', '2'].map(wanted =>
    cards.find(({ type, owner }) => type === wanted && owner?.email === 'ben@example.com'),
  )
  const ben = { ...guest, userId: regular?.owner?.id ?? 0 }
  const [forRegular, forPremium] = [targeted(String(regular?.number), ben), targeted(String(premium?.number), ben)]
  expect([forRegular.length, forPremium.length].every(count => count > 2)).toBe(true)

  // Asking with both cards must give the two separate results together, with nothing lost or
  // doubled. Both sides are sorted because the order is not part of the rule.
  const both = targeted(`${regular?.number},${premium?.number}`, ben)
  expect(both.toSorted()).toEqual([...forRegular, ...forPremium].toSorted())
  const general = [...pullCoupons(NULL_DATE_TIME), ...pullPerks(NULL_DATE_TIME)].map(({ id }) => id)
  expect(general.filter(id => both.includes(id))).toEqual([])

  // Knowing a card number is not enough. A guest who names every card gets nothing, and neither
  // does a member who names the card of somebody else.
  const everyCard = cards.map(({ number }) => number).join(',')
  expect(targeted(everyCard, guest)).toEqual([])
  expect(targeted(String(premium?.number), { ...guest, userId: 1001 })).toEqual([])
})

/** A redemption as a phone uploads it, with the card of one of the sample members. */
const redemption = (perk: number, EXTERNAL_ID: string, changes = {}) => {
  // The code comes from the perk itself, so a redemption is valid unless `changes` spoils it. A
  // perk without any merchant code would already fail here, at the destructuring.
  const { PERKS_ID, MERCHANT_CODE } = ask(content.GET_PERKS_MERCHANT_CODES, { PerkIds: String(perk), LastSyncDate: NULL_DATE_TIME })
    .PerkMerchantCodes[0] as { PERKS_ID: number; MERCHANT_CODE: string }
  const CARD_NUMBER = world.members.cards.find(({ type }) => type === '1')?.number
  return STRUCT_RORUZE_CMS_PERKS_REDEEMEDRec({
    ...{ PERKS_ID: String(PERKS_ID), MERCHANT_CODE, TRANSACTION_AMOUNT: 99_999, CARD_NUMBER, EXTERNAL_ID },
    ...changes,
  })
}

/**
 * Undefined if the perk has no row in the counts, hence the fallback where the first count is
 * taken.
 */
const countOf = (perk: number) =>
  ask(content.GET_PERKS_REDEEMED_COUNT, {}).PerksRedeemedCount.find(row => row.PERKS_ID === perk)?.REDEEM_COUNT

test('a queued redemption counts once for a card and day, however often it is uploaded', () => {
  // Type 1 is needed because the queue refuses flash deals, which are type 2.
  const { PERKS_ID = 0 } = ask(content.GET_ALL_PERKS_INFO, { LastSyncDate: NULL_DATE_TIME }).Perks.find(row => row.PERK_TYPE === 1) ?? {}
  const before = countOf(PERKS_ID) ?? 0
  const upload = (...ids: string[]) =>
    ask(content.INSERT_ALL_PERKS_REDEMPTIONS, { PerksRedemptions: ids.map(id => redemption(PERKS_ID, id)) })
  upload('2026-12-21|a')
  // The first id is known already and is skipped. The second has the same card and day as the
  // first, so it does not count. The third is for another day and does, which makes two in all.
  // Both days must lie before the server's today, because the earlier of the two is taken and the
  // next upload needs a today that is still unused.
  upload('2026-12-21|a', '2026-12-21|b', '2026-12-22|a')
  expect(countOf(PERKS_ID)).toBe(before + 2)
  // Ids without a day count for today, and a day to come is pulled back to today. All three
  // therefore share one card and day, and add one use.
  upload('no day', 'no day either', '2999-01-01|a day to come')
  expect(countOf(PERKS_ID)).toBe(before + 3)

  // Each entry spoils one field of a valid redemption, except the last, which puts a flash deal in
  // its place.
  for (const wrong of [
    { MERCHANT_CODE: 'NONE' },
    { TRANSACTION_AMOUNT: -1 },
    { CARD_NUMBER: '1' },
    { CARD_NUMBER: '5888010020262039' }, // expired
    { CARD_NUMBER: '5888010020262047' }, // blocked
    { PERKS_ID: '1' },
    { EXTERNAL_ID: '' },
    redemption(ask(content.GetFlashDeal, {}).ActiveFlashDeal.PERKS_ID, 'e'),
  ]) {
    // The wrong one follows a valid one, and the whole upload must throw. The card has redeemed
    // this perk today already, but the checks run before the daily rule, so the error is not
    // swallowed as a mere repeat.
    const PerksRedemptions = [redemption(PERKS_ID, 'c'), redemption(PERKS_ID, 'd', wrong)]
    expect(() => ask(content.INSERT_ALL_PERKS_REDEMPTIONS, { PerksRedemptions }), JSON.stringify(wrong)).toThrow()
  }
  expect(countOf(PERKS_ID)).toBe(before + 3)
})

test('all answers agree on how many units of a flash deal are left, and when it is over', () => {
  // Asked anew each time, because another deal takes over once this one is sold out.
  const current = () => ask(content.GetFlashDeal, {})
  const { ActiveFlashDeal: deal, Success } = current()
  expect(Success).toBe(true)
  const PerksID = String(deal.PERKS_ID)
  const status = () => ask(content.GetPerkSubStatus, { PerksID }).Response
  // In this answer `QTY_LEFT` holds the units already taken, not those left. The comparison below
  // relies on that: the maximum minus what the deal itself says is left.
  const taken = () => ask(content.GetFlashDealRdmpCount, { PerksIDs: PerksID }).Response.FlashDealRedemption[0]?.QTY_LEFT ?? 0
  const units = ask(content.GET_ALL_PERKS_INFO, { LastSyncDate: NULL_DATE_TIME }).Perks.find(row => row.PERKS_ID === deal.PERKS_ID)
  expect(taken()).toBe((units?.MAX_REDEEM_COUNT ?? 0) - deal.QTY_LEFT)
  expect(status()).toEqual({ Status: true, SubStatus: 0 })

  // Only the merchant code of this redemption is used.
  const { MERCHANT_CODE: merchantCode } = redemption(deal.PERKS_ID, '')
  // Every id stands for a new member with a card of their own, since a member gets a perk only
  // once a day. The id must be new as well: `redeemNow` returns without an error for one that it
  // knows.
  const redeem = (id: number) => {
    const card = { number: String(id), type: '1', isActive: true, owner: { id } }
    world.catalogue.redeemNow({ id: String(id), perk: deal.PERKS_ID, merchantCode, amount: 99_999, card })
  }
  // `deal` was read before the first redemption, so its `QTY_LEFT` stays the same while the loop
  // uses up exactly that many units.
  for (let member = 1; member <= deal.QTY_LEFT; member++) redeem(member)
  expect(taken()).toBe(units?.MAX_REDEEM_COUNT)
  expect(status()).toEqual({ Status: false, SubStatus: 2 })
  // One more member, so the refusal comes from the sold-out deal and not from the daily rule.
  expect(() => redeem(deal.QTY_LEFT + 1)).toThrow()

  const next = current().ActiveFlashDeal
  expect(next.PERKS_ID).not.toBe(deal.PERKS_ID)
  // A week on, the next deal has ended too, which is reason 3 instead of 2, and no other flash
  // deal is left to take its place.
  world.ahead += 7 * 86_400
  expect(ask(content.GetPerkSubStatus, { PerksID: String(next.PERKS_ID) }).Response).toEqual({ Status: false, SubStatus: 3 })
  expect(current().Success).toBe(false)
  // An unknown perk gives an empty list, but the server date is still filled in. Only its day is
  // compared, because the seconds may move on between the two calls.
  expect(ask(content.GetFlashDealRdmpCount, { PerksIDs: '-1' }).Response).toMatchObject({
    ResponseCode: 101,
    FlashDealRedemption: [],
    ServerDate: expect.stringContaining(world.now().slice(0, 10)),
  })
})

test('the nearest mall comes first, and so do its coupons', () => {
  // Asks three operations about one position. The branch found by the first is handed to the last
  // to get its name.
  const near = (Latitude: number, Longtitude: number) => {
    const { NearestBranch } = ask(content.GetNearMallBrnchId, { Latitude, Longtitude })
    const ids = ask(content.GET_NEAR_COUPON_IDS, { Latitude, Longtitude }).NearCouponsIdList.map(({ COUPON_ID }) => COUPON_ID)
    return { ...NearestBranch, name: ask(content.GetNearestBranchName, { GetNearestMallBranch: NearestBranch }).Response, ids }
  }
  const placeOf = (id: number | undefined) => world.catalogue.coupons.get(id ?? 0)?.row.DISPLAY_BRANCH
  const city = near(14.5507, 121.0262)
  // With a precision of 1, `closeTo` accepts a distance that is less than 0.05 away from 0.4.
  expect(city).toMatchObject({ name: 'Orla Tala', BranchDistance: expect.closeTo(0.4, 1) })
  const hills = near(14.1, 120.96)
  expect(hills.name).toBe('Orla Habagat')
  // The first coupon belongs to a shop in the nearest mall. Its text names that mall, or all malls
  // if the shop is in each of them.
  expect(placeOf(hills.ids[0])).toMatch(/Habagat|All Orla malls/)
  expect(hills.ids.length).toBeLessThan(city.ids.length)
  // Far from every mall the answers are empty values, not errors.
  expect(near(0, 0)).toEqual({ BranchCode: '', BranchDistance: 0, name: '', ids: [] })
})

test('every perk has a picture, and codes that the app takes and no other merchant has', () => {
  const perks = ask(content.GET_ALL_PERKS_INFO, { LastSyncDate: NULL_DATE_TIME }).Perks
  const PerkImageIds = perks.map(row => row.PERK_IMAGE_ID).join(',')
  const { PerkImages } = ask(content.GET_PERKS_IMAGES, { PerkImageIds })
  // Compares whole lists, so each perk has exactly one picture and the pictures come in the order
  // of the perks.
  expect(PerkImages.map(image => image.PERKS_ID)).toEqual(perks.map(row => row.PERKS_ID))

  const codes = ask(content.GET_PERKS_MERCHANT_CODES, { PerkIds: perks.map(row => row.PERKS_ID).join(','), LastSyncDate: NULL_DATE_TIME })
  // A perk may have several codes. The set counts perks rather than rows, so it shows that none is
  // without a code.
  expect(new Set(codes.PerkMerchantCodes.map(row => row.PERKS_ID)).size).toBe(perks.length)
  const merchants = new Map<string, string>()
  for (const { MERCHANT_CODE, MERCHANT_ID } of codes.PerkMerchantCodes) {
    expect(MERCHANT_CODE).toMatch(/^[A-Z0-9 -]{1,8}$/)
    // A code seen for the first time is compared with its own merchant and passes. Later it must
    // belong to the merchant stored for it, so one merchant may repeat a code on several perks,
    // but two merchants may not share one.
    expect(merchants.get(MERCHANT_CODE) ?? MERCHANT_ID).toBe(MERCHANT_ID)
    merchants.set(MERCHANT_CODE, MERCHANT_ID)
  }
})
