/*
 * Checks the screen that asks for a code: once with the keyboard alone, and once when the session
 * ends while it is open. Both tests start from a signed-in member at Home.
 */
import { expect, test } from 'vitest'
import { latestCode, memberPhone, tapNotification } from './harness/browser'

test('a code is asked for, corrected and confirmed with the keyboard alone', async () => {
  const { page, visit } = await memberPhone('ana@example.com')
  const { keyboard } = page
  // Waits until the element has the focus, so a key is not pressed too early.
  const focus = (selector: string) => page.locator(`${selector}:focus`).waitFor()
  await page.waitForURL('**/Home')

  await visit('/RiROZAd2/AccountSmsCode')
  await page.getByText('+639175550101').waitFor()
  await focus('input')
  for (const stop of ['Confirm', 'Send a new code']) {
    await keyboard.press('Tab')
    await focus(`button:text-is("${stop}")`)
  }
  await keyboard.press('Enter')
  await page.getByText('A new code is on its way.').waitFor()
  // The focus is still on the second button, so two steps back lead past 'Confirm' to the input.
  await keyboard.press('Shift+Tab')
  await keyboard.press('Shift+Tab')
  await focus('input')
  // Six zeros with a letter and a space among them, typed as a person might slip.
  await keyboard.type('00x00 00')
  await keyboard.press('Enter')
  await page.getByText('The OTP you entered is incorrect.').waitFor()
  await keyboard.press('Enter')
  await focus('input')
  const code = await latestCode()
  await keyboard.type(code)
  // Each character has a box of its own, so a code 1234 would read as four lines. It also shows
  // that nothing of the wrong code is left.
  expect(await page.locator('[class*=boxes]').innerText()).toBe([...code].join('\n'))
  await keyboard.press('Enter')
  await page.waitForURL('**/Home')
})

test('once the session is over, back leads past what only members may open', async () => {
  const phone = await memberPhone('ana@example.com')
  const { page, context } = phone

  await page.waitForURL('**/Home')
  await page.getByRole('heading', { name: 'Picks For You' }).waitFor()
  await tapNotification(phone, '/RiROZAd2/AccountSmsCode')
  await page.waitForURL('**/AccountSmsCode')
  // Ends the session without telling the app, which learns of it from its next request.
  await context.clearCookies()
  await page.getByRole('button', { name: 'Send a new code' }).click()
  await page.waitForURL('**/Login')
  // The entry before Login is the code screen, which now leads to Login again. Going back once
  // more must reach Home, or the person would be caught between the two.
  await page.goBack()
  await page.waitForURL('**/Login')
  await page.goBack()
  await page.waitForURL('**/Home')
})
