import { beforeEach, expect, test } from 'vitest'
import { atLogin, cutOff, enter, local, newPhone, type Phone, withBrowser } from './browser'

withBrowser()
beforeEach(() => local('reset', {}))

const PATIENT = { timeout: 8000 }

/** Waits until the whole catalogue is on the phone. */
const catalogue = ({ query }: Phone) =>
  expect.poll(() => query('SELECT COUNT(*) FROM TAVO_I3S_LOCALPERKSIMAGES'), PATIENT).not.toEqual([[0]])

/** A member who has just signed in on a new phone. */
async function memberPhone(email: string): Promise<Phone> {
  const phone = await atLogin()
  await catalogue(phone)
  await enter(phone, email)
  await phone.page.getByRole('button', { name: 'Skip' }).click()
  return phone
}

/** What the lists say, once each coupon has its picture. */
async function lists({ page }: Phone): Promise<string[]> {
  await expect.poll(() => page.locator('.home li:not(:has(.coupon-image img))').count(), PATIENT).toBe(0)
  return page.locator('.home section').allInnerTexts()
}

test('a member who comes back finds Home filled, though no call gets through', async () => {
  // One failure holds up nothing else of the start.
  await local('answers', { operation: 'Func_GetSiteProperties', error: {} })
  const phone = await memberPhone('ben@example.com')
  const { page, context, query, visit } = phone
  await expect.poll(() => query('SELECT COUNT(*) FROM TAVO_I3S_LOCALCOUPONS WHERE HAS_TARGETTED'), PATIENT).not.toEqual([[0]])
  await page.getByText('A free dessert with dinner').first().waitFor()
  const before = await lists(phone)
  expect(before.map(text => text.split('\n')[0])).toEqual(['Picks For You', 'Latest Offers', 'Featured Coupons'])
  await cutOff(context)
  await visit()
  await page.getByRole('heading', { name: 'Picks For You' }).waitFor()
  expect(await lists(phone)).toEqual(before)
  expect(await page.locator('.home-carousel img').count()).toBeGreaterThan(0)
  expect(await page.locator('.feedback-message').count()).toBe(0)
})

test('a guest is shown around once, and sees the catalogue arrive', async () => {
  await local('answers', { operation: 'GET_ALL_COUPON_INFO', delay: 1500 })
  await local('answers', { operation: 'GetFlashDeal', outputs: { Success: false }, times: 9 })
  await local('answers', { operation: 'GET_COUPON_MAIN_IMG', delay: 1500 })
  const phone = await newPhone()
  const { page, query } = phone
  await page.getByText('Skip and look around').click()
  await page.getByRole('button', { name: 'Next' }).click()
  await page.getByRole('button', { name: 'Skip' }).click()
  await page.getByText('Your coupons and offers appear here').waitFor()
  await page.getByRole('heading', { name: 'Featured Coupons' }).waitFor()
  expect(await page.locator('.home .coupon-image img').count()).toBe(0)
  await lists(phone)
  await page.getByRole('button', { name: 'Account' }).click()
  await page.waitForURL('**/RiROZAd2/UnverifiedHome')
  await page.getByRole('button', { name: 'Home' }).click()
  await page.locator('.home li button').first().click()
  await page.waitForURL('**/RiROZAd2/Offers')
  await page.goBack()
  await page.locator('.home li button').last().click()
  await page.waitForURL('**/RiROZAd2/Coupons')
  expect(await query('SELECT Description FROM TAVO_I3S_LOCALAPPTUTORIAL')).toEqual([['HOME']])
})

test('the flash deal counts down on the server’s clock, is for members, and ends', async () => {
  const phone = await newPhone()
  const { page, query, visit } = phone
  await catalogue(phone)
  await query("INSERT INTO TAVO_I3S_LOCALAPPTUTORIAL (Description) VALUES ('HOME')")
  const PERKS_ID = (await query('SELECT PERKS_ID FROM TAVO_I3S_LOCALPERKS'))[0]?.[0]
  const times = { SERVER_DATE: '2020-02-28 23:59:50', DATE_END: '2020-02-28 23:59:55' }
  const ActiveFlashDeal = { PERKS_ID, HEADLINE: 'Ice cream at ₱9', TYPE: 2, ...times }
  await local('answers', { operation: 'GetFlashDeal', outputs: { Success: true, ActiveFlashDeal }, times: 9 })
  await page.getByText('Skip and look around').click()
  const deal = page.getByRole('dialog', { name: 'Ice cream at ₱9' })
  await deal.getByText('00:00:04').waitFor()
  await deal.getByRole('button', { name: 'Redeem' }).click()
  await page.getByRole('dialog', { name: 'Unlock exclusive features' }).getByRole('button', { name: 'Close' }).click()
  await deal.getByText('Time’s up').waitFor()
  expect(await deal.getByRole('button').count()).toBe(1)
  await deal.getByRole('button', { name: 'Close' }).click()
  // It comes once for each start of the app.
  await page.getByRole('button', { name: 'Home' }).click()
  await page.waitForTimeout(500)
  expect(await deal.count()).toBe(0)
  await visit('/RiROZAd2/Home')
  await deal.waitFor()
})

test('a reminder arrives when it is due, and opens its screen', async () => {
  const phone = await memberPhone('ana@example.com')
  const { page, query } = phone
  await expect.poll(() => query('SELECT NotifNearlyExpiredSavedCoupo FROM TAVO_I3S_LOCALPNOTIFHOME'), PATIENT).toEqual([[1]])
  await local('clock', { seconds: 8 * 86_400 })
  await page.getByText(/There are \d+ TAVO Exclusive offers available at +Orla Tala/).click()
  await page.waitForURL('**/RiROZAd2/Offers')
  // The other one waits until it is tapped.
  await page.getByText(/You have \d+ coupons you can use at Orla Tala/).click()
  await page.waitForURL('**/RiROZAd2/Coupons')
})
