import { expect, test } from 'vitest'
import { atLogin, enter, local, newPhone, tapNotification, withBrowser } from './browser'

withBrowser()

test('a code is asked for, corrected and confirmed with the keyboard alone', async () => {
  const { page, visit } = await newPhone()
  const { keyboard } = page
  const focus = (selector: string) => page.locator(`${selector}:focus`).waitFor()
  await visit('/RiROZAd2/Login')
  await page.getByLabel('Email address').focus()
  await keyboard.type('ana@example.com')
  await keyboard.press('Tab')
  await keyboard.type('Orla-2026')
  await keyboard.press('Enter')
  await page.waitForURL('**/Home')

  await visit('/RiROZAd2/AccountSmsCode?MobileNumber=%2B639175550101')
  await focus('input')
  for (const stop of ['Confirm', 'Send a new code']) {
    await keyboard.press('Tab')
    await focus(`button:text-is("${stop}")`)
  }
  await keyboard.press('Enter')
  await page.getByText('A new code is on its way.').waitFor()
  await keyboard.press('Shift+Tab')
  await keyboard.press('Shift+Tab')
  await focus('input')
  await keyboard.type('00x00 00')
  await keyboard.press('Enter')
  await page.getByText('The OTP you entered is incorrect.').waitFor()
  await keyboard.press('Enter')
  await focus('input')
  const code = (await local<{ code?: string }[]>('outbox')).findLast(message => message.code)?.code ?? ''
  await keyboard.type(code)
  expect(await page.locator('.code-boxes').innerText()).toBe([...code].join('\n'))
  await keyboard.press('Enter')
  await page.waitForURL('**/Home')
})

test('once the session is over, back leads past what only members may open', async () => {
  const phone = await atLogin()
  const { page, context } = phone
  await enter(phone, 'ana@example.com')
  await page.waitForURL('**/Home')
  await page.getByRole('button', { name: 'Skip' }).click()
  await tapNotification(phone, '/RiROZAd2/AccountSmsCode?MobileNumber=%2B639175550101')
  await page.waitForURL('**/AccountSmsCode')
  await context.clearCookies()
  await page.getByRole('button', { name: 'Send a new code' }).click()
  await page.waitForURL('**/Login')
  await page.goBack()
  await page.waitForURL('**/Login')
  await page.goBack()
  await page.waitForURL('**/Home')
})
