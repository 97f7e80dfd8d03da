import { arriveAt, button, calls, catalogueStored, cutOff, memberPhone } from '@tests/harness/browser'
import { expect, test } from 'vitest'

test('a perk is redeemed without a connection, outlives a restart, and reaches the server once', async () => {
  const phone = await memberPhone('ben@example.com')
  const { page, context, query } = phone
  await catalogueStored(phone)
  await cutOff(context)
  await button(page, 'Perks').click()

  // The list grows without the server.
  const cards = page.getByRole('tabpanel').getByRole('listitem')
  await cards.nth(19).scrollIntoViewIfNeeded()
  await cards.nth(25).waitFor()

  await page.getByText('By Category').click()
  await page.getByRole('button', { name: 'Your second coffee is free' }).first().click()
  await button(page, 'REDEEM').click()
  await page.getByRole('button', { name: /5888 0001/ }).click()
  await page.getByRole('button', { name: /5888 0100 2026 2015/ }).click()
  await page.getByLabel('Total amount').pressSequentially('125050')
  await page.getByLabel('Merchant code').pressSequentially('kape-tal')
  await button(page, 'REDEEM').dblclick()
  await page.getByText('kept on this phone').waitFor()
  const queue = () => query('SELECT CARD_NUMBER, MERCHANT_CODE, TRANSACTION_AMOUNT FROM LocalPerksTransactions')
  expect(await queue()).toEqual([['5888010020262015', 'KAPE-TAL', 1250.5]])

  await button(page, 'Done').click()
  await page.getByText('You have already redeemed this perk.').waitFor()
  await button(page, 'Close').click()
  await page.getByText('FOOD & DINING').waitFor()

  await page.goto('about:blank')
  await context.unrouteAll()
  await phone.visit('/RiROZAd2/PerksHomepage')
  await cards.filter({ hasText: 'Your second coffee is free' }).getByText('Redeemed', { exact: true }).waitFor()
  await expect.poll(queue).toEqual([])
  expect((await calls()).filter(name => name === 'INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(1)
})

test('screens that were never visited open in a browser that is offline, and a perk can be redeemed there', async () => {
  const phone = await memberPhone('ana@example.com')
  const { page, context } = phone
  await catalogueStored(phone)
  // Chromium has no cache while a test answers requests itself.
  await context.unrouteAll()
  const lastCode = page.waitForResponse(/VCscreenOld\.view/)
  await phone.visit('/RiROZAd2/Coupons')
  await lastCode
  await context.setOffline(true)
  await button(page, 'Account').click()
  await arriveAt(page, 'CardDetails')
  await button(page, 'Perks').click()
  await page.getByText('By Category').click()
  await page.getByRole('button', { name: 'Your second coffee is free' }).first().click()
  await button(page, 'REDEEM').click()
  await page.getByLabel('Total amount').pressSequentially('25000')
  await page.getByLabel('Merchant code').pressSequentially('KAPE-TAL')
  await button(page, 'REDEEM').click()
  await page.getByText('kept on this phone').waitFor()
})
