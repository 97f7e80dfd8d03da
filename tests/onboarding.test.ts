import { expect, test } from 'vitest'
import { cutOff, newPhone } from './harness/browser'

test('the first screen draws its pictures from the phone, also when no call gets through', async () => {
  const { page, context, query } = await newPhone()
  await page.getByRole('heading', { name: 'Your card, always with you' }).waitFor()
  expect(await query("SELECT COUNT(*) FROM LocalImages WHERE Category = 'onboarding'")).toEqual([[4]])
  await cutOff(context)
  await page.reload()
  const picture = page.locator('.swiper-slide-active img')
  await picture.waitFor()
  expect(await picture.evaluate((image: HTMLImageElement) => image.decode().then(() => image.naturalWidth))).toBe(720)
  await page.getByRole('button', { name: 'Login' }).click()
  await page.waitForURL('**/RiROZAd2/Login')
  await page.goBack()
  await page.getByRole('button', { name: 'Register' }).click()
  await page.waitForURL('**/RiROZAd2/RegStep1')
})

test('without any picture and connection the ways on are there', async () => {
  const { page } = await newPhone(cutOff)
  await page.getByRole('heading', { name: 'Welcome to TAVO' }).waitFor()
  await page.getByText('Skip and look around').click()
  await page.waitForURL('**/RiROZAd2/Home')
})

test('a second window says that the app is open elsewhere, and can take it over', async () => {
  const { page, context } = await newPhone()
  await page.getByRole('button', { name: 'Login' }).waitFor()
  const second = await context.newPage()
  await second.goto(page.url())
  await second.getByRole('button', { name: 'Use it here' }).click()
  await second.getByRole('button', { name: 'Login' }).waitFor()
  await page.getByText('TAVO is open in another window').waitFor()
  await page.getByRole('button', { name: 'Use it here' }).click()
  await page.getByRole('button', { name: 'Login' }).waitFor()
  await second.getByText('TAVO is open in another window').waitFor()
})
