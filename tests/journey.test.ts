/*
 * Follows one member through a whole chain in the browser: a completed stamp card becomes a
 * reward, the reward an inquiry by mail, and then an enrolment in the airline's frame. Each stage
 * needs what the one before left behind.
 */
import { expect, test } from 'vitest'
import { arriveAt, button, memberPhone, outbox } from './harness/browser'

test('a member redeems a reward, sends an inquiry with a picture, and enrols with the airline', async () => {
  const { page } = await memberPhone('ana@example.com', '/RiROZAd2/StampsList')
  for (const name of ['Skyline Dash Express', 'OK']) await button(page, name).click()
  await page.getByRole('img', { name: '4 of 4 stops reached' }).waitFor()
  for (const name of ['Claim your miles', 'Redeem']) await button(page, name).click()
  // Read before Done closes the reward, since the mail's subject must carry the same code.
  const code = await page.locator('output').innerText()
  for (const name of ['Done', 'Back']) await button(page, name).click()

  const openReward = async () => {
    await page.locator('ion-segment-button', { hasText: 'Redeemed' }).click()
    await page.getByRole('button', { name: /Express Redeemed/ }).click()
  }
  await openReward()
  await button(page, 'Ask about this reward').click()
  // Repeats seven bytes up to 2,090,000, cutting the last copy after three, so a shortened or
  // altered upload fails the byte comparison.
  const picture = Buffer.alloc(2_090_000, 'two IDs')
  await page.getByLabel('Attachment').setInputFiles({ name: 'ids.png', mimeType: 'image/png', buffer: picture })
  await page.getByRole('checkbox').check()
  for (const name of ['Close', 'Send inquiry', 'OK']) await button(page, name).click()
  const mail = (await outbox()).at(-1)
  expect(mail?.subject).toBe(`Skyline Dash Express ${code}`)
  // Resolves a relative link against the page's address; `page.request` shares the browser's
  // cookies.
  const attachment = await page.request.get(new URL(mail?.link ?? '', page.url()).href)
  expect((await attachment.body()).equals(picture)).toBe(true)

  await openReward()
  await button(page, 'Enroll in Skyward Miles').click()
  const airline = page.frameLocator('iframe')
  await airline.getByLabel('Full name').fill('Ana Reyes')
  await airline.getByLabel('Email address').fill('ana@example.com')
  for (const name of ['Enroll', 'Done']) await airline.getByRole('button', { name }).click()
  await arriveAt(page, 'Home')
  await page.getByText('TAVO Journey').waitFor()
})
