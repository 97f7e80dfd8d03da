import { scan } from '@tests/harness/barcodes'
import { arriveAt, button, catalogueStored, cutOff, hold, memberPhone, tapNotification } from '@tests/harness/browser'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

const rows = (page: Page) => page.locator('ion-content li')
const card = (page: Page) => page.locator('.swiper-slide-active article')
const scanned = (page: Page) => expect.poll(async () => scan(await page.screenshot(), 'Code128'))

async function swipe(page: Page): Promise<void> {
  await page.mouse.move(330, 200)
  await page.mouse.down()
  await page.mouse.move(60, 200, { steps: 8 })
  await page.mouse.up()
}

test('without a connection, a member scrolls to a coupon, and the till reads the barcode of each card', async () => {
  const phone = await memberPhone('ana@example.com')
  const { page, context, query } = phone
  await catalogueStored(phone)
  await cutOff(context)
  await query("UPDATE LocalCoupons SET BARCODE = 'Orla^0-' || COUPON_ID WHERE COUPON_ID % 2 = 0")
  const encoder = page.waitForEvent('requestfinished', request => request.url().includes('/code128-'))
  await button(page, 'Coupons').click()
  await expect.poll(() => rows(page).count()).toBe(10)
  // The app has asked for the encoder by itself. This waits until the files that it imports are there too.
  await page.evaluate(`import('${(await encoder).url()}').then(() => {})`)
  await context.setOffline(true)
  await rows(page).last().scrollIntoViewIfNeeded()
  await expect.poll(() => rows(page).count()).toBeGreaterThan(10)

  const titles = await rows(page).locator('b').allTextContents()
  const barcodeOf = async (title = '') => (await query('SELECT BARCODE FROM LocalCoupons WHERE TITLE = ?', [title]))[0]
  await rows(page).nth(11).getByRole('button').first().click()
  for (const title of titles.slice(11, 13)) {
    await expect.poll(() => card(page).getAttribute('aria-label')).toBe(title)
    // The second tap lands where "< BACK" appears.
    await card(page).getByRole('button', { name: 'Redeem' }).dblclick()
    await scanned(page).toEqual(await barcodeOf(title))
    if (title === titles[11]) await swipe(page)
  }
  expect(await page.locator('article').count()).toBeLessThanOrEqual(5)

  await card(page).getByRole('button', { name: 'full screen' }).click()
  const fullScreen = page.getByRole('dialog', { name: 'Barcode' })
  await fullScreen.getByRole('img').waitFor()
  await scanned(page).toEqual(await barcodeOf(titles[12]))
  await page.evaluate(() => Reflect.get(window, 'device').back())
  await fullScreen.waitFor({ state: 'detached' })
  await page.setViewportSize({ width: 320, height: 568 })
  await scanned(page).toEqual(await barcodeOf(titles[12]))
})

test('on a new phone the list fills itself with rows and pictures, and a notification opens a coupon to claim', async () => {
  const phone = await memberPhone('ana@example.com')
  const { page, query } = phone
  await catalogueStored(phone)
  await query('DELETE FROM LocalCoupons')
  await query('DELETE FROM LocalCouponImages')
  const [coupons, pictures] = [await hold(phone, 'GET_ALL_COUPON_INFO'), await hold(phone, 'GET_COUPON_MAIN_IMG')]
  await phone.visit('/RiROZAd2/Coupons')
  await page.getByText('No coupons to show').waitFor()
  coupons.release()
  await expect.poll(() => rows(page).count()).toBe(10)
  expect(await rows(page).locator('img').count()).toBe(0)
  pictures.release()
  await rows(page).first().locator('img').waitFor()

  const [[id] = []] = await query("SELECT COUPON_ID FROM LocalCoupons WHERE TITLE = '₱80 off any birthday cake'")
  await tapNotification(phone, `/RiROZAd2/Coupons?Param_CouponId=${id}`)
  await card(page).getByRole('button', { name: 'Redeem' }).click()
  await arriveAt(page, 'CouponRedeem')
  await page.getByRole('textbox').pressSequentially('12345678')
  expect(await page.getByRole('textbox').inputValue()).toBe('123,456.78')
  await button(page, 'SUBMIT').click()
  await page.getByText('Congratulations!').waitFor()
  await page.goBack()
  await rows(page).first().waitFor()
  expect(await page.locator('article').count()).toBe(0)
})

test('pictures follow a scroll, and the jump to the top of another tab does not count as one', async () => {
  const phone = await memberPhone('ana@example.com', '/RiROZAd2/Coupons')
  const { page } = phone
  await catalogueStored(phone)
  await rows(page)
    .first()
    .getByRole('button', { name: /^Save / })
    .click()
  await rows(page).nth(9).scrollIntoViewIfNeeded()
  await rows(page).nth(10).scrollIntoViewIfNeeded()
  await rows(page).nth(10).locator('img').waitFor()

  await page.locator('ion-segment-button').last().click()
  await expect.poll(() => rows(page).count()).toBe(1)
  await rows(page).locator('img').waitFor()
  expect(await page.locator('[aria-live]').allTextContents()).not.toContain('Saved')
})

test('a card that is removed from the saved ones gives way to the next, and the last one closes the cards', async () => {
  const phone = await memberPhone('ana@example.com', '/RiROZAd2/Offers')
  const { page } = phone
  for (const at of [0, 1, 2])
    await rows(page)
      .nth(at)
      .getByRole('button', { name: /^Save /, pressed: false })
      .click()
  const [first, , third] = await rows(page).locator('b').allTextContents()
  await page.locator('ion-segment-button').last().click()
  await expect.poll(() => rows(page).count()).toBe(3)
  await rows(page).nth(1).getByRole('button').first().click()
  for (const next of [third, first]) {
    await card(page).getByRole('button', { pressed: true }).press('Enter')
    await expect.poll(() => card(page).getAttribute('aria-label')).toBe(next)
  }
  await card(page).getByRole('button', { pressed: true }).press('Enter')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.getByText('No offers to show').waitFor()
})
