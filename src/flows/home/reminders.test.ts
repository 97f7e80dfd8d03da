/*
 * Runs the reminder job against a simulated phone and server, then moves the clock and compares
 * the pushes that have arrived. phoneOf signs a member in and stores coupons chosen so that each
 * filter has something to leave out. The tests then vary the member's wishes, the position, the
 * catalogue, a failing call and a sign-out in the middle of a run. Expected texts are compared
 * whole and in order, so a change of wording or of sending order in the job fails here.
 */
import { newPhone, signInAs } from '@tests/harness/phone'
import { afterEach, expect, test } from 'vitest'
import { device } from '@/device/simulated/device'
import { addDays, dayOf, now } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { LogoutCurrentUser } from '@/session/signOut'
import { debugQuery } from '@/store/database'
import { LocalCouponBookmark, LocalCoupons, LocalPNotifHome, LocalSiteProperties } from '@/store/tables'
import { Func_HomePnotif } from './reminders'

/**
 * The device object is shared by the tests, and one of them clears the position, so it is put back
 * after each.
 */
const { position } = device
afterEach(() => Object.assign(device, { position }))

/**
 * The order gives the ids: SHOWAPP becomes coupon 1 and OFFERS_OUTSIDE coupon 6. The lists of
 * saved and near coupons below rely on it.
 */
const TYPES = ['SHOWAPP', 'PRESTIGE_SHOWAPP', 'ORLARETAILSTORE', 'OFFERS_INSIDE', 'PRESTIGE_OFFINSIDE', 'OFFERS_OUTSIDE']

/** The day on which the reminders arrive. */
const arrival = () => addDays(now(), 8)

/** A member's phone with a coupon of each type, and one that is no longer shown. One saved coupon ends in the week after the reminder. */
async function phoneOf(Email: string, Notification = '01;02;03;04') {
  const phone = await newPhone()
  await signInAs(Email, { Notification })
  // The last second that still counts for the saved reminder, whose limit is the start of the
  // eighth day after arrival. Coupon 7 ends one second later, exactly on that limit, and so falls
  // outside.
  const shown = { DATE_START_SHOWING: now(), DATE_END_SHOWING: addDays(now(), 30), DATE_END: `${dayOf(addDays(arrival(), 7))} 23:59:59` }
  await LocalCoupons.CreateOrUpdateAll([
    ...TYPES.map((COUPON_MAINTYPE, at) => ({ ...shown, COUPON_ID: at + 1, COUPON_MAINTYPE })),
    {
      ...shown,
      COUPON_ID: 7,
      COUPON_MAINTYPE: 'SHOWAPP',
      DATE_END_SHOWING: addDays(now(), -1),
      DATE_END: `${dayOf(addDays(arrival(), 8))} 00:00:00`,
    },
  ])
  // Just one of these three is to be counted. Coupon 7 ends too late; 1 and 4 have the same dates,
  // so the filter on type must tell them apart.
  const saved = [1, 4, 7].map(CouponId => ({ CouponId, UserId: userId() }))
  await LocalCouponBookmark.CreateOrUpdateAll(saved)
  // Id 99 has no stored coupon and 7 is no longer shown, so counting the server's list alone would
  // give a wrong number.
  const NearCouponsIdList = [1, 2, 3, 4, 5, 6, 7, 99].map(COUPON_ID => ({ COUPON_ID }))
  await phone.local('answers', { operation: 'GET_NEAR_COUPON_IDS', outputs: { NearCouponsIdList } })
  /** What has reached the phone after so many days, and the screens that it opens. */
  const received = async (days: number) => {
    // The clock moves on from where the last call left it. The extra minute carries it past the
    // moment at which a push is due.
    await phone.local('clock', { seconds: days * 86_400 + 60 })
    // The outbox keeps what was sent before, so a later call returns the earlier pushes as well.
    const sent = await phone.local<{ kind: string; text: string; link?: string }[]>('outbox')
    return sent.filter(({ kind }) => kind === 'push').map(({ text, link = '' }) => `${text} ${link}`.trim())
  }
  return { phone, received }
}

/**
 * A regular card is expected to count 2 of the near coupons, a premium card 3.
 */
const near = (count: number) => `You have ${count} coupons you can use at Orla Tala. Tap here to redeem now. /RiROZAd2/Coupons`
const offers = 'There are 1 TAVO Exclusive offers available at  Orla Tala. Tap here to check them out. /RiROZAd2/Offers'
const premiumOffers = 'There are 1 Orla Vadidevi Exclusive offers available at  Orla Tala.. Tap here to check them out. /RiROZAd2/Offers'
const saved = 'You have saved 1 coupons that are about to expire. Tap here to redeem now.'

// The columns are the case, the email, the notification codes, the pushes due within seven days
// and those added on the eighth. Near reminders need codes 01 and 03, saved ones 01 and 02, so
// '02;03;04' gets nothing. A premium member's general offer is sent without delay, which is why it
// alone arrives at once.
test.each<[string, string, string | undefined, string[], string[]]>([
  ['a regular card', 'ana@example.com', undefined, [], [near(2), offers, saved]],
  ['a premium card', 'ben@example.com', undefined, [offers], [near(3), premiumOffers, saved]],
  ['no wish to hear of what is near', 'ana@example.com', '01;02', [], [saved]],
  ['no wish to hear of what is saved', 'ana@example.com', '01;03;04', [], [near(2), offers]],
  ['other wishes', 'ana@example.com', '02;03;04', [], []],
])('who has %s is reminded in time, and once', async (_, email, choices, atOnce, onTheEighthDay) => {
  const { received } = await phoneOf(email, choices)
  await Func_HomePnotif(callServer)
  // The first run has marked all three reminders as done, so this one must add nothing.
  await Func_HomePnotif(callServer)
  expect(await received(7)).toEqual(atOnce)
  expect(await received(1)).toEqual([...atOnce, ...onTheEighthDay])
})

test('a phone that does not tell where it is hears of saved coupons alone', async () => {
  const { received } = await phoneOf('ana@example.com')
  // Without a position there is no branch and no near coupon, so both near reminders count 0 and
  // are not sent.
  device.position = undefined
  await Func_HomePnotif(callServer)
  expect(await received(8)).toEqual([saved])
})

test('no reminder tells of saved coupons that are over when it arrives', async () => {
  const { received } = await phoneOf('ana@example.com', '01;02')
  // Midnight at the start of the arrival day: the right day, but before the hour at which the
  // reminder comes. This catches a comparison by day alone.
  await debugQuery('UPDATE LocalCoupons SET DATE_END = ?', [`${dayOf(arrival())} 00:00:00`])
  await Func_HomePnotif(callServer)
  expect(await received(8)).toEqual([])
})

test('reminders wait for the catalogue, and a push key that cannot be decrypted is fetched again', async () => {
  const { received } = await phoneOf('ana@example.com')
  const coupons = await LocalCoupons.rows()
  // With no coupons the first run stops before it writes a mark, so the second can still send
  // everything.
  await LocalCoupons.DeleteAll()
  await Func_HomePnotif(callServer)
  await debugQuery(`UPDATE LocalSiteProperties SET RESTAPIKEY = 'damaged'`)
  await LocalCoupons.CreateOrUpdateAll(coupons)
  await Func_HomePnotif(callServer)
  expect(await received(8)).toEqual([near(2), offers, saved])
  // Exactly one row must remain: the damaged one is deleted before the new settings are stored.
  expect(await LocalSiteProperties.rows()).toMatchObject([{ RESTAPIKEY: expect.stringMatching(/./) }])
})

test('what a failure has left out comes the next time', async () => {
  const { phone, received } = await phoneOf('ana@example.com')
  // The branch name is asked for before the first reminder is sent or marked, so the next run
  // still has all three to send.
  await phone.failCall('GetNearestBranchName')
  await expect(Func_HomePnotif(callServer)).rejects.toThrow()
  await Func_HomePnotif(callServer)
  expect(await received(8)).toEqual([near(2), offers, saved])
})

test('who signs out meanwhile gets none, and leaves no mark', async () => {
  const { phone, received } = await phoneOf('ana@example.com')
  const call = phone.hold('GetNearestBranchName')
  // The run is not awaited here, so that the sign-out can happen while its call is held. The
  // expectation is attached at once, so that the rejection has a handler when it comes.
  const run = expect(Func_HomePnotif(callServer)).rejects.toMatchObject({ name: 'MemberChanged' })
  await call.sent
  await LogoutCurrentUser()
  call.release()
  await run
  expect(await LocalPNotifHome.count()).toBe(0)
  expect(await received(8)).toEqual([])
})
