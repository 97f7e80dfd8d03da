/*
 * Follows an inquiry from the guest's home screen to the mail that the server would send.
 */
import { expect, test } from 'vitest'
import { arriveAt, button, newPhone, outbox } from './harness/browser'

test('a guest reads the terms and the privacy policy over the inquiry, and sends it', async () => {
  const { page, visit } = await newPhone()
  // Presses the phone's own back key, which the page offers on `window.device`, rather than the
  // browser's back.
  const pressBackKey = () => page.evaluate(() => Reflect.get(window, 'device').back())
  await visit('/RiROZAd2/UnverifiedHome')
  await button(page, 'Contact Us').click()
  expect(await page.getByRole('link', { name: /Call Globe/ }).getAttribute('href')).toBe('tel:09005550111')
  await page.getByLabel('Name').fill('Fe Navarro')
  await page.getByLabel('Email address').fill('fe@example.com')
  await page.getByLabel('Subject').selectOption('Something else')
  // Typed key by key, as a person would. The comma and the question mark are missing from the mail
  // expected below: `Hello, you?` arrives as `Hello you`.
  await page.getByLabel('Message').pressSequentially('Hello, you?')

  for (const [link, heading] of [
    ['Terms & Conditions', 'I. Membership'],
    ['Privacy Policy', 'What we collect'],
  ] as const) {
    await button(page, link).click()
    await page.getByRole('heading', { name: heading, exact: true }).waitFor()
    await pressBackKey()
    // Reading a text and closing it must not count as consent.
    expect(await page.getByRole('checkbox').isChecked()).toBe(false)
  }
  await page.getByRole('checkbox').check()
  for (const name of ['Send inquiry', 'OK']) await button(page, name).click()
  expect(await outbox()).toMatchObject([{ to: 'hello@orla.example', text: 'Reply to: Fe Navarro <fe@example.com>\n\nHello you' }])
  await pressBackKey()
  await arriveAt(page, 'UnverifiedHome')
})
