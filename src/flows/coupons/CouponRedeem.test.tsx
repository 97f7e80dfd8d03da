// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, perform, popupText, shown, startApp, tap, type } from '@tests/harness/screen'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { FuncGetServerCouponInfo, Insert_LocalCouponsInfo } from '@/cache/coupons/catalogue'
import { device } from '@/device/simulated/device'
import { NULL_DATE_TIME } from '@/model/fields'
import { ClaimCoupon } from '@/model/operations/coupons'
import { addDays, dayOf, now, showDay } from '@/runtime/clock'
import { OFFLINE } from '@/runtime/errors'
import { currentFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { LogoutCurrentUser } from '@/session/signOut'
import { LocalCoupons } from '@/store/tables'

/** A show-app coupon for a purchase of ₱650 or more. */
const CAKE = '₱80 off any birthday cake'
/**
 * This matches a part of the sentence, while `USED` is compared as the whole popup text.
 */
const REFUSED = expect.stringContaining('less than the required amount')
const USED = 'You have already claimed this coupon.'

let phone: LocalServer

// The stored catalogue must be filled before a test starts, because `idOf` searches it and the
// screen falls back to it while the server has not answered. A new phone for each test keeps
// claims of one test out of the next.
beforeEach(async () => {
  phone = await newPhone()
  await Insert_LocalCouponsInfo(await FuncGetServerCouponInfo(NULL_DATE_TIME))
})

/**
 * Ids are looked up by title, so a changed catalogue stops the test with the missing title instead
 * of opening coupon `undefined`.
 */
const idOf = async (TITLE: string) =>
  (await LocalCoupons.first({ where: { TITLE } }))?.COUPON_ID ?? expect.fail(`There is no coupon "${TITLE}".`)

/**
 * Calling this again within a test starts the app anew and so makes a later visit. What the second
 * visit knows of the first must come from storage or from the server.
 */
async function openClaim() {
  await startApp('Home', { CouponRedeem: 'real' })
  await goTo('CouponRedeem', { CouponId: await idOf(CAKE) })
}

/**
 * Returns the popup's text, 'claimed' when there is no popup but the confirmation is drawn, or
 * false when there is neither. The popup is closed here, so that the next call can type and tap
 * again.
 */
async function submit(amount: string) {
  await type('PLEASE ENTER THE TRANSACTION AMOUNT', amount)
  await tap('SUBMIT')
  const outcome = popupText() ?? (shown().includes('Congratulations!') && 'claimed')
  if (popupText()) await tap('OK')
  return outcome
}

/** The member leaves the screen before the answer arrives. */
async function claimAndLeave(amount = '650.00') {
  // The answer must be held before the tap and released after the move to Home. In any other order
  // the claim would end while its screen is still open.
  await signInAs('ana@example.com')
  await openClaim()
  const slow = phone.hold('ClaimCoupon')
  await submit(amount)
  await goTo('Home')
  await perform(slow.release)
}

/** A confirmation stays reachable for five. */
function minutesLater(minutes: number) {
  // Faking just `Date` leaves real timers running, so awaited work still finishes. Calls add up,
  // because `Date.now()` is already the moved time: 3 minutes and then 3 more make 6.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + minutes * 60_000 })
}

test('the claim names its coupon without the server', async () => {
  // With no answer to `GetCoupon`, the fetched coupon keeps id 0 and the `coupon` getter takes the
  // stored one.
  phone.offline = true
  await openClaim()
  expect(shown()).toContain(CAKE)
})

test('a coupon is claimed with enough spent, and only once', async () => {
  await signInAs('ana@example.com')
  await openClaim()
  // The amount is one hundredth below 650. This refusal of a first try ends the open claim, so the
  // next submit starts as a first try again.
  expect(await submit('649.99')).toEqual(REFUSED)
  expect(await submit('650.00')).toBe('claimed')
  // A cashier who has looked away does not wait for a slow server.
  phone.hold('GetServerDateTime')
  // The confirmation was noted as shown in the first visit, so this one must draw it without
  // waiting for the held server time.
  await openClaim()
  expect(shown()).toMatch(/Present this message to the cashier.*Claimed\d\d\/\d\d/)
  // After five minutes the open claim no longer counts. `CLAIMED` from the server then leads to
  // the notice on the screen and to the refusal of a new submit.
  minutesLater(5)
  await openClaim()
  expect(shown()).toContain(USED)
  expect(await submit('650.00')).toBe(USED)
})

// Both end dates could be mistaken for the past: the null date, and a midnight that today has
// already passed.
test.each([
  ['without an end date', NULL_DATE_TIME],
  ['on its last day, written as midnight', `${dayOf()} 00:00:00`],
])('a coupon %s is claimed', async (_, DATE_END) => {
  await signInAs('ana@example.com')
  // The answer needs the real id. With id 0 the screen would use the stored coupon, and its end
  // date would be tested instead of this one.
  await phone.local('answers', { operation: 'GetCoupon', outputs: { Coupon: { COUPON_ID: await idOf(CAKE), DATE_END } } })
  await openClaim()
  expect(await submit('650.00')).toBe('claimed')
})

test('a claim whose answer was lost is confirmed by the next try', async () => {
  await signInAs('ana@example.com')
  await openClaim()
  // Both answers are lost, since the check of claimed coupons would otherwise confirm the claim at
  // once. The open claim that remains lets the second submit pass the check for a used coupon.
  for (const operation of ['ClaimCoupon', 'Func_GetClaimedCoupons']) phone.loseAnswer(operation)
  expect(await submit('1,234.56')).toContain('could not confirm')
  expect(await submit('1,234.56')).toBe('claimed')
})

test('a used coupon is not confirmed again, though the server cannot say at first that it is used', async () => {
  await signInAs('ana@example.com')
  await openClaim()
  await submit('650.00')
  minutesLater(5)
  // Without a fetched coupon the screen cannot read `CLAIMED`, so submit has to ask for the list
  // of claimed coupons.
  await phone.failCall('GetCoupon')
  await openClaim()
  if (popupText()) await tap('OK')
  // That question fails before an open claim is kept. If one were kept here, the next submit would
  // count as a repeat and confirm the used coupon, which is why two more tries follow.
  phone.offline = true
  await submit('650.00')
  expect(currentFeedback()?.text).toBe(OFFLINE)
  phone.offline = false
  expect([await submit('650.00'), await submit('650.00')]).toEqual([USED, USED])
})

test('a claim is confirmed also when the coupon arrives only after it', async () => {
  await signInAs('ana@example.com')
  // While `GetCoupon` is held, submit learns from the list of claimed coupons that this one is
  // unused. The same list later confirms the claim whose answer is lost.
  const slow = phone.hold('GetCoupon')
  await openClaim()
  phone.loseAnswer('ClaimCoupon')
  expect(await submit('650.00')).toBe('claimed')
  // The late coupon must not put the notice for a used coupon beside the confirmation.
  // `isAlreadyClaimed` stays false once `shownAt` is set.
  await perform(slow.release)
  expect(shown()).not.toContain('already claimed')
})

test('a try without a network does not make an earlier claim count again', async () => {
  // `device` is shared by the tests of this module, so it is put back even when an expectation
  // fails halfway.
  onTestFinished(() => void Object.assign(device, { online: true }))
  await signInAs('ana@example.com')
  await openClaim()
  await submit('650.00')
  minutesLater(5)
  Object.assign(device, { online: false })
  phone.offline = true
  await openClaim()
  // Submit returns before it reads or keeps an open claim, so this try leaves nothing that could
  // make the next one look like a repeat.
  const withoutNetwork = await submit('650.00')
  Object.assign(device, { online: true })
  phone.offline = false
  expect([await submit('650.00'), withoutNetwork]).toEqual([USED, OFFLINE])
})

test.each([
  ['650.00', 'Your coupon is claimed'],
  ['1.00', 'less than the required amount'],
])('a member who has left the screen still hears the outcome of a claim of %s', async (amount, outcome) => {
  // The screen and its popup are gone by then, so the outcome is read from the app-wide feedback.
  await claimAndLeave(amount)
  expect(currentFeedback()?.text).toContain(outcome)
})

test('a claim that was accepted after the member had left is confirmed at the next visit, also offline, but not for ever', async () => {
  await claimAndLeave()
  phone.offline = true
  // The visits come 0, 3 and 6 minutes after the first look, so the third is past the five
  // minutes.
  for (const isConfirmed of [true, true, false]) {
    await openClaim()
    expect(shown().includes('Present this message to the cashier')).toBe(isConfirmed)
    minutesLater(3)
  }
})

test('the confirmation of an earlier claim names the day on which the cashier sees it first', async () => {
  await claimAndLeave()
  // A day passes between the claim and the first look. The claim is still confirmed, because the
  // five minutes start with the first showing, and the expected day is that of the visit.
  minutesLater(24 * 60)
  await openClaim()
  expect(shown()).toContain(`Claimed${showDay(addDays(now(), 0))}`)
})

test('a confirmation that the cashier has not seen outlasts the next member, who does not see it', async () => {
  await claimAndLeave()
  // Signing out must keep the open claim, and it must stay tied to its member: Ben does not get
  // it, and Ana finds it again.
  await perform(() => LogoutCurrentUser())
  for (const [email, isConfirmed] of [
    ['ben@example.com', false],
    ['ana@example.com', true],
  ] as const) {
    await signInAs(email)
    await openClaim()
    expect(shown().includes('Present this message to the cashier')).toBe(isConfirmed)
  }
})

test('a refused second try does not lose the first one, which the server has made without an answer', async () => {
  await signInAs('ana@example.com')
  await openClaim()
  // The claim reaches the server, but neither its answer nor the check comes back, so it stays
  // open as not accepted.
  phone.loseAnswer('ClaimCoupon')
  await phone.failCall('Func_GetClaimedCoupons')
  expect(await submit('650.00')).toContain('could not confirm')
  // The server has not stored the claim yet.
  await phone.local('answers', { operation: 'ClaimCoupon', outputs: { Response: { ResponseCode: '104' } } })
  // An empty list makes the refusal final for this try. The open claim is from an earlier try, so
  // it is kept, and the next visit confirms it as soon as the coupon comes back as claimed.
  await phone.local('answers', { operation: 'Func_GetClaimedCoupons', outputs: {} })
  expect(await submit('1.00')).toContain('less than the required amount')
  await openClaim()
  expect(shown()).toContain('Present this message to the cashier')
})

// The amount of 90,000 is far above the required 650, so a message about too little spent would be
// wrong in each row. In the last row the refusal cannot be checked, so the claim counts as
// unconfirmed.
test.each<[string, () => unknown, string]>([
  ['a server that fails', () => phone.failCall('ClaimCoupon'), 'Closed. So we could not confirm your claim.'],
  ['a coupon that has ended', () => vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 365 * 86_400_000 }), 'This coupon has ended.'],
  [
    'a refusal that may answer a repeated request',
    async () => {
      await phone.local('answers', { operation: 'ClaimCoupon', outputs: { Response: { ResponseCode: '104' } } })
      await phone.failCall('Func_GetClaimedCoupons')
    },
    'we could not confirm your claim',
  ],
])('%s is not blamed on the purchase', async (_, prepare, reason) => {
  await signInAs('ana@example.com')
  await prepare()
  await openClaim()
  expect(await submit('90,000.00')).toContain(reason)
})

test('a guest who came by a link is asked to sign in', async () => {
  await openClaim()
  await submit('650.00')
  // The prompt alone would not prove enough: the empty list of calls shows that no claim was sent
  // for user 0.
  expect([shown(), await phone.calls('ClaimCoupon')]).toEqual([expect.stringContaining('LOGIN TO YOUR ACCOUNT'), []])
})

test('a claim that is overtaken by one of the next visit reports no refusal', async () => {
  await signInAs('ana@example.com')
  await openClaim()
  const slow = phone.hold('ClaimCoupon')
  await submit('650.00')
  await openClaim()
  expect(await submit('650.00')).toBe('claimed')
  // The first visit's claim ends after the second has shown the confirmation. Its screen has been
  // left and `shownAt` is set, so it must finish without any feedback.
  await perform(slow.release)
  expect(currentFeedback()).toBeUndefined()
})

test.each([
  ['a guest', '', CAKE, 0, false],
  ['in the name of another member', 'ana@example.com', CAKE, 1, false],
  ['a coupon with a barcode', 'ana@example.com', '25% off table lamps', 0, false],
  ['a premium coupon without a premium card', 'ana@example.com', 'A free dessert with dinner', 0, false],
  ['a premium coupon with one', 'ben@example.com', 'A free dessert with dinner', 0, true],
])('the server judges a claim: %s', async (_, email, title, otherMember, isAccepted) => {
  if (email) await signInAs(email)
  // The operation is called directly, past the checks of the screen. The amount is high enough
  // that a refusal must come from the member or the coupon, and adding 1 to the user id makes it
  // another member's.
  const { Response } = await callServer(ClaimCoupon, {
    Request: { CouponId: await idOf(title), AmountSpent: 99_999, UserId: userId() + otherMember },
  })
  expect(Response.ResponseCode === '101').toBe(isAccepted)
})

test('the cashier reads the server’s time, also from a phone whose clock is a day behind', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 86_400_000 })
  // The phone goes back 86,400 seconds and the server is set 86,400 ahead, so the confirmation
  // must show the phone's today plus one day.
  await phone.local('clock', { seconds: 86_400 })
  await signInAs('ana@example.com')
  await openClaim()
  await submit('650.00')
  expect(shown()).toContain(`Claimed${showDay(addDays(now(), 1))}`)
})
